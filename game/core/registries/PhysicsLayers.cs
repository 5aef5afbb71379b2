namespace Bravura.Game;

/// <summary>The number of a physics layer, -1 for an unknown name.</summary>
public sealed class PhysicsLayerInfo(string name)
{
    public readonly int LayerId = Layers.Index(name);
}

/// <summary>The physics layers that the rules ask for. Objects name theirs: <c>new("Mine2D", layer: "Mines")</c>.</summary>
public static class PhysicsLayers
{
    public static PhysicsLayerInfo PlayersTankBase = null!;
    public static PhysicsLayerInfo EnemyTankBase = null!;           // tanks and towers
    public static PhysicsLayerInfo PlayerBullets = null!;
    public static PhysicsLayerInfo EnemyBullets = null!;
    public static PhysicsLayerInfo Obstacles = null!;               // nothing breaks these
    public static PhysicsLayerInfo DestructableObstacles = null!;   // walls, crates, barrels
    public static PhysicsLayerInfo EnemiesSpawner = null!;
    public static PhysicsLayerInfo HitPlayerOnly = null!;           // pickups that fly to the player after victory
    public static PhysicsLayerInfo PlayerBulletsNoSpawners = null!; // homing rockets locked on a tank
    public static PhysicsLayerInfo Mines = null!;
    public static PhysicsLayerInfo NetworkMine = null!;             // of other players
    public static PhysicsLayerInfo Portals = null!;
    public static PhysicsLayerInfo NetworkTankBase = null!;         // other players
    public static PhysicsLayerInfo PitfallTile = null!;

    public static int[] enemiesBlockingSightLayers = [];
    public static int[] obstaclesBlockingSightLayers = [];

    /// <summary>Tells the engine all layers and which of them meet. Once, before any object exists.</summary>
    public static void Define()
    {
        string[] all =
        [
            "Default", "PlayersTankBase", "EnemyTankBase", "NetworkTankBase", "EnemiesSpawner", "Obstacles", "DestructableObstacles",
            "PlayerBullets", "PlayerBulletsNoSpawners", "EnemyBullets", "Mines", "NetworkMine", "HitPlayerOnly", "Bonuses", "Portals", "PitfallTile",
        ];
        Layers.Define(all);
        for (int a = 0; a < all.Length; a++)
            for (int b = a; b < all.Length; b++) Layers.SetMeeting(a, b, false);

        string[] solid = ["PlayersTankBase", "EnemyTankBase", "NetworkTankBase", "EnemiesSpawner", "Obstacles", "DestructableObstacles"];
        foreach (var layer in solid) Meet(layer, solid);
        Layers.SetMeeting(Layers.Index("EnemyTankBase"), Layers.Index("EnemiesSpawner"), false); // tanks roll out of their spawner, and may hide in it
        Meet("Default", [.. solid, "Default"]); // switches, gates, presses
        Meet("PlayerBullets", "EnemyTankBase", "NetworkTankBase", "EnemiesSpawner", "DestructableObstacles", "Obstacles");
        Meet("PlayerBulletsNoSpawners", "EnemyTankBase", "NetworkTankBase", "DestructableObstacles", "Obstacles");
        Meet("EnemyBullets", "PlayersTankBase", "DestructableObstacles", "Obstacles");
        Meet("Mines", "EnemyTankBase", "NetworkTankBase", "DestructableObstacles");
        Meet("NetworkMine", "PlayersTankBase");
        Meet("HitPlayerOnly", "PlayersTankBase");
        Meet("Bonuses", "PlayersTankBase", "Obstacles", "DestructableObstacles");
        // Portals and pits meet nothing: the game asks for what stands on them.

        static void Meet(string layer, params string[] others)
        {
            foreach (var other in others) Layers.SetMeeting(Layers.Index(layer), Layers.Index(other), true);
        }
    }

    public static void InitializePhysicsLayers()
    {
        PlayersTankBase = new("PlayersTankBase");
        EnemyTankBase = new("EnemyTankBase");
        PlayerBullets = new("PlayerBullets");
        EnemyBullets = new("EnemyBullets");
        Obstacles = new("Obstacles");
        DestructableObstacles = new("DestructableObstacles");
        Portals = new("Portals");
        EnemiesSpawner = new("EnemiesSpawner");
        HitPlayerOnly = new("HitPlayerOnly");
        PlayerBulletsNoSpawners = new("PlayerBulletsNoSpawners");
        Mines = new("Mines");
        NetworkTankBase = new("NetworkTankBase");
        PitfallTile = new("PitfallTile");
        NetworkMine = new("NetworkMine");
        enemiesBlockingSightLayers = [EnemyTankBase.LayerId];
        obstaclesBlockingSightLayers = [Obstacles.LayerId, DestructableObstacles.LayerId];
    }
}
