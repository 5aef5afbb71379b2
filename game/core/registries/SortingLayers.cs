namespace Bravura.Game;

/// <summary>The drawing layers, from the ground up.</summary>
public static class SortingLayers
{
    public const string Floor = "Floor";
    public const string ShardDecals = "ShardDecals";
    public const string Shadows = "Shadows";
    public const string Pits = "Pits";
    public const string Default = "Default"; // switches and whatever else lies on the ground
    public const string Bonuses = "Bonuses";
    public const string TankMovePointer = "TankMovePointer"; // wrecks too
    public const string Tanks = "Tanks";
    public const string Walls = "Walls";
    public const string PlayerAimingLine = "PlayerAimingLine";
    public const string BulletSleeves = "BulletSleeves";
    public const string Bullets = "Bullets";
    public const string LaserRailgunBeams = "LaserRailgunBeams";
    public const string Effects = "Effects";
    public const string UpperHitEffects = "UpperHitEffects"; // texts in the world too
    public const string BigParticles = "BigParticles";
    public const string Bushes = "Bushes";
    public const string Fog = "Fog";
    public const string TankShootPointer = "TankShootPointer";
    public const string Downpour = "Downpour"; // rain, snow, the mark of a tap; in the tilted look each has a height of its own
    public const string TutorialText = "TutorialText";
    public const string Interface = "Interface"; // the engine's canvases; effects over them are of order 1

    /// <summary>Tells the engine their order. Once, before any object exists.</summary>
    public static void Define()
    {
        DrawingLayers.Define(
            Floor, ShardDecals, Shadows, Pits, Default, Bonuses, TankMovePointer, Tanks, Walls, PlayerAimingLine, BulletSleeves, Bullets,
            LaserRailgunBeams, Effects, UpperHitEffects, BigParticles, Bushes, Fog, TankShootPointer, Downpour, TutorialText, Interface);

        // The heights at which the tilted look draws them
        DrawingLayers.Raise(Walls, Storey.Air);
        DrawingLayers.Raise(Downpour, Storey.Free);
        DrawingLayers.Raise(TutorialText, Storey.Air);
        DrawingLayers.Raise(Interface, Storey.Screen);
    }
}
