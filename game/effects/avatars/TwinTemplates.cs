namespace Bravura.Game;

/// <summary>The templates of the tilted look. Each is its flat twin (the path given, with "2D" added), wearing a model.</summary>
static class TwinTemplates
{
    static SceneObject Flat(string path) => Blueprints.Build($"Templates/{path}2D") ?? throw new MissingPartException($"'{path}' has no flat twin");

    [Template("Templates/Walls/BrickWall", "Walls/BrickWall", "wall-brick")]
    [Template("Templates/Walls/BrickWall2", "Walls/BrickWall", "wall-brick")]
    [Template("Templates/Walls/HarderBrickWall", "Walls/HarderBrickWall", "wall-hard")]
    [Template("Templates/Walls/HarderBrickWall2", "Walls/HarderBrickWall", "wall-hard")]
    [Template("Templates/Walls/SpecialWall", "Walls/SpecialWall", "wall-special")]
    [Template("Templates/Walls/WoodenWall", "Walls/WoodenWall", "wall-wood")]
    [Template("Templates/Walls/CrackedIndestructibleWall", "Walls/CrackedIndestructibleWall", "wall-steel-cracked")]
    [Template("Templates/BonusCrate", "BonusCrate", "crate")]
    [Template("Templates/ExplodingBarrel", "ExplodingBarrel", "barrel")]
    [Template("Templates/Boulder", "Boulder", "boulder")]
    [Template("Templates/LevelGoal", "LevelGoal", "level-goal")]
    [Template("Templates/Bonuses/BombBonus", "Bonuses/BombBonus", "pickup-bomb")]
    [Template("Templates/Mine", "Mine", "mine")]
    [Template("Templates/PlayerTank/PlayerTankBase", "PlayerTank/PlayerTankBase", "player-hull")]
    [Template("Templates/EnemyTurretBase", "EnemyTurretBase", "enemy-tower-base")]
    [Template("Templates/Walls/LaserMirror", "Walls/LaserMirror", "laser-mirror")]
    [Template("Templates/Walls/LaserMirrorRound", "Walls/LaserMirrorRound", "laser-mirror-round")]
    [Template("Templates/Walls/LaserMirrorSquare", "Walls/LaserMirrorSquare", "laser-mirror-square")]
    static SceneObject Plain(string flat, string model) => Flat(flat).Wearing(model);

    [Template("Templates/Walls/CornerTopRight", "Walls/CornerTopRight", "wall-brick-corner", 0)]
    [Template("Templates/Walls/CornerTopRight2", "Walls/CornerTopRight", "wall-brick-corner", 0)]
    [Template("Templates/Walls/CornerTopLeft", "Walls/CornerTopLeft", "wall-brick-corner", 90)]
    [Template("Templates/Walls/CornerTopLeft2", "Walls/CornerTopLeft", "wall-brick-corner", 90)]
    [Template("Templates/Walls/CornerBottomLeft", "Walls/CornerBottomLeft", "wall-brick-corner", 180)]
    [Template("Templates/Walls/CornerBottomLeft2", "Walls/CornerBottomLeft", "wall-brick-corner", 180)]
    [Template("Templates/Walls/CornerBottomRight", "Walls/CornerBottomRight", "wall-brick-corner", 270)]
    [Template("Templates/Walls/CornerBottomRight2", "Walls/CornerBottomRight", "wall-brick-corner", 270)]
    static SceneObject Turned(string flat, string model, int degrees)
    {
        var wall = Plain(flat, model);
        wall.Need(Avatars.Usual).LocalRotation = degrees;
        return wall;
    }

    [Template("Templates/Walls/IndestructableWall")]
    static SceneObject SteelWall() => Steel("Walls/IndestructableWall", Dice.Chance(0.5f) ? "wall-steel" : "wall-steel-2", 0);

    [Template("Templates/Walls/IndestructibleCornerTopRight", "Walls/IndestructibleCornerTopRight", "wall-steel-corner", 0)]
    [Template("Templates/Walls/IndestructibleCornerTopLeft", "Walls/IndestructibleCornerTopLeft", "wall-steel-corner", 90)]
    [Template("Templates/Walls/IndestructibleCornerBottomLeft", "Walls/IndestructibleCornerBottomLeft", "wall-steel-corner", 180)]
    [Template("Templates/Walls/IndestructibleCornerBottomRight", "Walls/IndestructibleCornerBottomRight", "wall-steel-corner", 270)]
    static SceneObject Steel(string flat, string model, int degrees)
    {
        var wall = Flat(flat);
        var picture = wall.Need("Picture").Wearing(model);
        picture.Need(Avatars.Usual).LocalRotation = degrees;
        picture.Need<TileFlyIn>().LeaveAfterTilemapCreation = TiltedLook; // the level's mesh is only ground there
        return wall;
    }

    [Template("Templates/Bush", "Bush", "leaf-summer")]
    [Template("Templates/BushSnow", "BushSnow", "leaf-winter")]
    [Template("Templates/BushDesert", "BushDesert", "leaf-desert")]
    static SceneObject Bush(string flat, string paint)
    {
        var bush = Flat(flat).Wearing("bush", paint);
        bush.GetBelow<ThreeDimensionalAvatarController>()!.randomizeRotation = true;
        return bush;
    }

    [Template("Templates/HomingRocket", "HomingRocket", "green", 0.9f)]
    [Template("Templates/EnemyHomingRocket", "EnemyHomingRocket", "red", 0.9f)]
    [Template("Templates/MainMenuRocket", "MainMenuRocket", "red", 0.9f)]
    [Template("Templates/GuidedRocket", "GuidedRocket", "orange", 1.3f)]
    static SceneObject Rocket(string flat, string paint, float scale)
    {
        var rocket = Flat(flat).Wearing("rocket", paint);
        rocket.Need(Avatars.Usual).LocalPosition = new(0, 0, Tilt.Air);
        rocket.GetBelow<ThreeDimensionalAvatarController>()!.scaleFactor = scale;
        return rocket;
    }

    [Template("Templates/Gameplay/BomberPlane")]
    static SceneObject Bomber() => Flat("Gameplay/BomberPlane").Wearing("plane").Lifted(BomberPlaneController.Altitude);

    [Template("Templates/Bonuses/HealthBonus", "Bonuses/HealthBonus")]
    [Template("Templates/Bonuses/FreezeBonus", "Bonuses/FreezeBonus")]
    [Template("Templates/Bonuses/RevealMapBonus", "Bonuses/RevealMapBonus")]
    [Template("Templates/Bonuses/DoubleDamageBonus", "Bonuses/DoubleDamageBonus")]
    [Template("Templates/Bonuses/InvisibilityBonus", "Bonuses/InvisibilityBonus")]
    [Template("Templates/Bonuses/ShotgunAmmoBonus", "Bonuses/ShotgunAmmoBonus")]
    [Template("Templates/Bonuses/MinigunAmmoBonus", "Bonuses/MinigunAmmoBonus")]
    [Template("Templates/Bonuses/CannonAmmoBonus", "Bonuses/CannonAmmoBonus")]
    [Template("Templates/Bonuses/HomingRocketAmmoBonus", "Bonuses/HomingRocketAmmoBonus")]
    [Template("Templates/Bonuses/LaserAmmoBonus", "Bonuses/LaserAmmoBonus")]
    [Template("Templates/Bonuses/GuidedRocketAmmoBonus", "Bonuses/GuidedRocketAmmoBonus")]
    [Template("Templates/Bonuses/RailgunAmmoBonus", "Bonuses/RailgunAmmoBonus")]
    [Template("Templates/Bonuses/MineAmmoBonus", "Bonuses/MineAmmoBonus")]
    [Template("Templates/Bonuses/RicochetAmmoBonus", "Bonuses/RicochetAmmoBonus")]
    [Template("Templates/Bonuses/ShockAmmoBonus", "Bonuses/ShockAmmoBonus")]
    [Template("Templates/Bonuses/TripleAmmoBonus", "Bonuses/TripleAmmoBonus")]
    [Template("Templates/Bonuses/FlamethrowerAmmoBonus", "Bonuses/FlamethrowerAmmoBonus")]
    static SceneObject Token(string flat) => Token(Flat(flat));

    /// <summary>It floats, and shows the face of the pickup's picture.</summary>
    public static SceneObject Token(SceneObject pickup)
    {
        var avatar = pickup.Wearing("pickup").Need(Avatars.Usual);
        avatar.Need<ModelRenderer>().Face = pickup.Need<SpriteRenderer>().Sprite;
        avatar.Need<ThreeDimensionalAvatarController>().floating = true;
        return pickup;
    }

    // --- switches and what they move ---

    [Template("Templates/LaserShooter", "LaserShooter", "laser-shooter", "UpperLayer")]
    [Template("Templates/LaserHazard", "LaserHazard", "laser-emitter", "UpperLayer")]
    [Template("Templates/Gameplay/RoundLaserShooterTarget",
        "Gameplay/RoundLaserShooterTarget", "laser-target-round", "UpperLayerSprite")]
    [Template("Templates/Gameplay/FullSquareLaserShooterTarget",
        "Gameplay/FullSquareLaserShooterTarget", "laser-target-square", "UpperLayerSprite")]
    static SceneObject Linked(string flat, string model, string coloredPart)
    {
        var thing = Plain(flat, model);
        return thing.DyedLike(thing.Need<SpriteRenderer>(coloredPart));
    }

    [Template("Templates/Gameplay/ControlledGates")]
    static SceneObject Gates()
    {
        var gates = Plain("Gameplay/ControlledGates", "gate");
        return gates.DyedLike(gates.Need<SpriteRenderer>());
    }

    [Template("Templates/Gameplay/ControlledBomb")]
    static SceneObject Bomb()
    {
        var bomb = Flat("Gameplay/ControlledBomb");
        bomb.Need("Picture").Wearing("controlled-bomb").DyedLike(bomb.Need<SpriteRenderer>("UpperLayer"));
        return bomb;
    }

    [Template("Templates/GameplayPress")]
    static SceneObject Press()
    {
        var press = Flat("GameplayPress");
        var stripe = press.Need<SpriteRenderer>("UpperLayer");
        press.Need("Base").Wearing("press").DyedLike(stripe);
        press.Need("Head").Wearing("press-plate").DyedLike(stripe);
        press.Need("PressRodSprite").Wearing("press-rod");
        return press;
    }

    // --- foes ---

    [Template("Templates/EnemyTank/EnemyTankBase")]
    static SceneObject EnemyHull()
    {
        var hull = Plain("EnemyTank/EnemyTankBase", "enemy-hull-machinegun").Wearing("boss-hull-machinegun", child: Avatars.OfBoss);
        hull.Need(Avatars.OfBoss).Scale = 1 / EnemyTankController.BossScale;
        return hull;
    }

    [Template("Templates/3DTankTurrets/EnemyTurret_Mine", "player-turret-mines")]
    [Template("Templates/3DTankTurrets/EnemyTurret_Rocket", "player-turret-guided-rocket")]
    public static SceneObject Turret(string model) => Avatars.Showing(Model.Need(model), model);

    [Template("Templates/Spawners/EnemiesSpawner")]
    static SceneObject Spawner()
    {
        var spawner = Flat("Spawners/EnemiesSpawner").Wearing("spawner-plate", child: "3DAvatarPanel");
        spawner.Add(new SceneObject("3DAvatarTop") { new Non3DModeObjectsRemover(), new SpawnerTop3DAvatarController() });
        return spawner;
    }

    [Template("Templates/SpawnerTops/SpawnTop1", "spawner", "machinegun")]
    [Template("Templates/SpawnerTops/SpawnTop2", "spawner", "shotgun")]
    [Template("Templates/SpawnerTops/SpawnTop3", "spawner", "minigun")]
    [Template("Templates/SpawnerTops/SpawnTop4", "spawner", "cannon")]
    [Template("Templates/SpawnerTops/SpawnTop5", "spawner", "homing-rocket")]
    [Template("Templates/SpawnerTops/SpawnTop6", "spawner", "laser")]
    [Template("Templates/SpawnerTops/SpawnTop7", "spawner", "railgun")]
    [Template("Templates/SpawnerTops/SpawnTop8", "spawner", "ricochet")]
    [Template("Templates/SpawnerTops/SpawnTop9", "spawner", "triple")]
    [Template("Templates/SpawnerTops/SpawnTop10", "spawner", "shocker")]
    [Template("Templates/SpawnerTops/SpawnTop11", "spawner", "flamethrower")]
    [Template("Templates/SpawnerTops/SpawnTopBroken1", "spawner-damaged", "machinegun")]
    [Template("Templates/SpawnerTops/SpawnTopBroken2", "spawner-damaged", "shotgun")]
    [Template("Templates/SpawnerTops/SpawnTopBroken3", "spawner-damaged", "minigun")]
    [Template("Templates/SpawnerTops/SpawnTopBroken4", "spawner-damaged", "cannon")]
    [Template("Templates/SpawnerTops/SpawnTopBroken5", "spawner-damaged", "homing-rocket")]
    [Template("Templates/SpawnerTops/SpawnTopBroken6", "spawner-damaged", "laser")]
    [Template("Templates/SpawnerTops/SpawnTopBroken7", "spawner-damaged", "railgun")]
    [Template("Templates/SpawnerTops/SpawnTopBroken8", "spawner-damaged", "ricochet")]
    [Template("Templates/SpawnerTops/SpawnTopBroken9", "spawner-damaged", "triple")]
    [Template("Templates/SpawnerTops/SpawnTopBroken10", "spawner-damaged", "shocker")]
    [Template("Templates/SpawnerTops/SpawnTopBroken11", "spawner-damaged", "flamethrower")]
    static SceneObject SpawnerTop(string model, string paint) => Avatars.Showing(Model.Need(model), model, paint);
}
