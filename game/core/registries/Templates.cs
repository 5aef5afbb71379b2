namespace Bravura.Game;

/// <summary>One template, or several variants of a thing, of which chance picks one.</summary>
public interface ITemplateSource
{
    TemplateInfo RandomTemplate { get; }
    IEnumerable<string> Paths { get; }
}

/// <summary>An object that the game makes while it runs, known by its path.</summary>
public sealed class TemplateInfo : ITemplateSource
{
    public readonly string TemplatePath;

    TemplateInfo ITemplateSource.RandomTemplate => this;
    IEnumerable<string> ITemplateSource.Paths => [TemplatePath];

    public TemplateInfo(string path)
    {
        TemplatePath = path;
        Templates.AllTemplateInfos.Add(this);
    }

    /// <summary>A new object each time, not yet alive; none if nothing is built under this path.</summary>
    public SceneObject? Template => Blueprints.Build(TemplatePath);

    SceneObject Need() => Template ?? throw new MissingPartException($"Nothing is built under '{TemplatePath}'");

    /// <summary>Brings a new one to life, at its own place under the parent.</summary>
    public SceneObject Spawn(SceneObject? parent = null) => Stage.Spawn(Need(), parent);

    /// <summary>Brings a new one to life at a place in the world.</summary>
    public SceneObject Spawn(Vector3 position, float rotation = 0, SceneObject? parent = null) => Stage.Spawn(Need(), position, rotation, parent);
}

/// <summary>Variants of one thing.</summary>
public sealed class TemplateGroup(params string[] paths) : ITemplateSource
{
    readonly TemplateInfo[] variants = [.. paths.Select(path => new TemplateInfo(path))];

    public TemplateInfo RandomTemplate => Dice.Pick(variants);
    public IEnumerable<string> Paths => variants.Select(variant => variant.TemplatePath);
}

/// <summary>
/// Everything that the game makes while it runs, by name. A name that ends in 2D belongs to the flat look, its twin without to the
/// tilted one. Online, a path is also the name by which all players' games make the same object: paths never change.
/// Some paths are only reserved names: no code asks for them, and nothing is built under them.
/// </summary>
public static class Templates
{
    public static readonly List<TemplateInfo> AllTemplateInfos = []; // first: every entry below adds itself

    /// <summary>Of two twins, the one of the look that is on.</summary>
    public static TemplateInfo ForLook(TemplateInfo flat, TemplateInfo tilted) => TiltedLook ? tilted : flat;

    // Templates/
    public static readonly TemplateInfo flameProjectileTemplate = new("Templates/FlameProjectile");
    public static readonly TemplateInfo spawnerItemsIndicatorTemplate = new("Templates/SpawnerItemsIndicator");
    public static readonly TemplateInfo enemyTurretBaseTemplate = new("Templates/EnemyTurretBase");
    public static readonly TemplateInfo EnemyTurretBase2D = new("Templates/EnemyTurretBase2D");
    public static readonly TemplateInfo simpleBulletTemplate = new("Templates/SimpleBullet");
    public static readonly TemplateInfo tripleBulletTemplate = new("Templates/TripleBullet");
    public static readonly TemplateInfo debugPointTemplate = new("Templates/DebugPoint");
    public static readonly TemplateInfo laserPointerTemplate = new("Templates/LaserPointer");
    public static readonly TemplateInfo enemyTankTemplate = new("Templates/EnemyTank");
    public static readonly TemplateInfo playersTankTemplate = new("Templates/PlayersTank");
    public static readonly TemplateInfo FadeImage = new("Templates/FadeImage");
    public static readonly TemplateInfo cannonBulletTemplate = new("Templates/CannonBullet");
    public static readonly TemplateInfo RicochetBulletTemplate = new("Templates/RicochetBullet");
    public static readonly TemplateInfo homingRocketTemplate = new("Templates/HomingRocket");
    public static readonly TemplateInfo HomingRocket2D = new("Templates/HomingRocket2D");
    public static readonly TemplateInfo EnemyHomingRocketTemplate = new("Templates/EnemyHomingRocket");
    public static readonly TemplateInfo EnemyHomingRocket2D = new("Templates/EnemyHomingRocket2D");
    public static readonly TemplateInfo BulletPathIndicator = new("Templates/BulletPathIndicator");
    public static readonly TemplateInfo laserBeamTemplate = new("Templates/LaserBeam");
    public static readonly TemplateInfo shockerBeamTemplate = new("Templates/ShockerBeam");
    public static readonly TemplateInfo PathIndicator = new("Templates/PathIndicator");
    public static readonly TemplateInfo ShockerBeamGraphics = new("Templates/ShockerBeamGraphics");
    public static readonly TemplateInfo railgunBeamTemplate = new("Templates/RailgunBeam");
    public static readonly TemplateInfo mineTemplate = new("Templates/Mine");
    public static readonly TemplateInfo Mine2D = new("Templates/Mine2D");
    public static readonly TemplateInfo guidedRocketTemplate = new("Templates/GuidedRocket");
    public static readonly TemplateInfo GuidedRocket2D = new("Templates/GuidedRocket2D");
    public static readonly TemplateInfo LaserShooterBeamGraphics = new("Templates/LaserShooterBeamGraphics");
    public static readonly TemplateInfo LaserHazardBeamGraphics = new("Templates/LaserHazardBeamGraphics");
    public static readonly TemplateInfo mainMenuRocket = new("Templates/MainMenuRocket");
    public static readonly TemplateInfo MainMenuRocket2D = new("Templates/MainMenuRocket2D");
    public static readonly TemplateInfo visibilityCoverTemplate = new("Templates/VisibilityCover");
    public static readonly TemplateInfo aimingLineTemplate = new("Templates/AimingLine");
    public static readonly TemplateInfo BushTemplate = new("Templates/Bush");
    public static readonly TemplateInfo Bush2D = new("Templates/Bush2D");
    public static readonly TemplateInfo BushDesertTemplate = new("Templates/BushDesert");
    public static readonly TemplateInfo BushDesert2D = new("Templates/BushDesert2D");
    public static readonly TemplateInfo BushSnowTemplate = new("Templates/BushSnow");
    public static readonly TemplateInfo BushSnow2D = new("Templates/BushSnow2D");
    public static readonly TemplateInfo autoaimPointerTemplate = new("Templates/AutoaimPointer");
    public static readonly TemplateInfo hitEffectTemplate = new("Templates/HitEffect");
    public static readonly TemplateInfo laserHitEffectTemplate = new("Templates/LaserHitEffect");
    public static readonly TemplateInfo explodingBarrelTemplate = new("Templates/ExplodingBarrel");
    public static readonly TemplateInfo ExplodingBarrel2D = new("Templates/ExplodingBarrel2D");
    public static readonly TemplateInfo GameplayButton = new("Templates/GameplayButton");
    public static readonly TemplateInfo LaserHazard = new("Templates/LaserHazard");
    public static readonly TemplateInfo LaserHazard2D = new("Templates/LaserHazard2D");
    public static readonly TemplateInfo GameplayPress = new("Templates/GameplayPress");
    public static readonly TemplateInfo GameplayPress2D = new("Templates/GameplayPress2D");
    public static readonly TemplateInfo LaserShooter = new("Templates/LaserShooter");
    public static readonly TemplateInfo LaserShooter2D = new("Templates/LaserShooter2D");
    public static readonly TemplateInfo bonusCrateTemplate = new("Templates/BonusCrate");
    public static readonly TemplateInfo BonusCrate2D = new("Templates/BonusCrate2D");
    public static readonly TemplateInfo Boulder = new("Templates/Boulder");
    public static readonly TemplateInfo Boulder2D = new("Templates/Boulder2D");
    public static readonly TemplateInfo LevelGoal = new("Templates/LevelGoal");
    public static readonly TemplateInfo LevelGoal2D = new("Templates/LevelGoal2D");
    public static readonly TemplateInfo BonusFlyoffImageTemplate = new("Templates/BonusFlyoffImage");
    public static readonly TemplateInfo grassTileTemplate = new("Templates/GrassTile");
    public static readonly TemplateInfo explosionDecalTemplate = new("Templates/ExplosionDecal");

    // Templates/Bonuses/
    public static readonly TemplateInfo FlamethrowerAmmoBonus = new("Templates/Bonuses/FlamethrowerAmmoBonus");
    public static readonly TemplateInfo FlamethrowerAmmoBonus2D = new("Templates/Bonuses/FlamethrowerAmmoBonus2D");
    public static readonly TemplateInfo coinBonusTemplate = new("Templates/Bonuses/CoinBonus");
    public static readonly TemplateInfo freezeBonusTemplate = new("Templates/Bonuses/FreezeBonus");
    public static readonly TemplateInfo FreezeBonus2D = new("Templates/Bonuses/FreezeBonus2D");
    public static readonly TemplateInfo revealMapBonusTemplate = new("Templates/Bonuses/RevealMapBonus");
    public static readonly TemplateInfo RevealMapBonus2D = new("Templates/Bonuses/RevealMapBonus2D");
    public static readonly TemplateInfo invisibilityBonusTemplate = new("Templates/Bonuses/InvisibilityBonus");
    public static readonly TemplateInfo InvisibilityBonus2D = new("Templates/Bonuses/InvisibilityBonus2D");
    public static readonly TemplateInfo doubleDamageBonusTemplate = new("Templates/Bonuses/DoubleDamageBonus");
    public static readonly TemplateInfo DoubleDamageBonus2D = new("Templates/Bonuses/DoubleDamageBonus2D");
    public static readonly TemplateInfo healthBonusTemplate = new("Templates/Bonuses/HealthBonus");
    public static readonly TemplateInfo HealthBonus2D = new("Templates/Bonuses/HealthBonus2D");
    public static readonly TemplateInfo bombBonusTemplate = new("Templates/Bonuses/BombBonus");
    public static readonly TemplateInfo BombBonus2D = new("Templates/Bonuses/BombBonus2D");
    public static readonly TemplateInfo shotgunAmmoBonus = new("Templates/Bonuses/ShotgunAmmoBonus");
    public static readonly TemplateInfo ShotgunAmmoBonus2D = new("Templates/Bonuses/ShotgunAmmoBonus2D");
    public static readonly TemplateInfo minigunAmmoBonus = new("Templates/Bonuses/MinigunAmmoBonus");
    public static readonly TemplateInfo MinigunAmmoBonus2D = new("Templates/Bonuses/MinigunAmmoBonus2D");
    public static readonly TemplateInfo cannonAmmoBonus = new("Templates/Bonuses/CannonAmmoBonus");
    public static readonly TemplateInfo CannonAmmoBonus2D = new("Templates/Bonuses/CannonAmmoBonus2D");
    public static readonly TemplateInfo homingRocketAmmoBonus = new("Templates/Bonuses/HomingRocketAmmoBonus");
    public static readonly TemplateInfo HomingRocketAmmoBonus2D = new("Templates/Bonuses/HomingRocketAmmoBonus2D");
    public static readonly TemplateInfo laserAmmoBonus = new("Templates/Bonuses/LaserAmmoBonus");
    public static readonly TemplateInfo LaserAmmoBonus2D = new("Templates/Bonuses/LaserAmmoBonus2D");
    public static readonly TemplateInfo guidedRocketAmmoBonus = new("Templates/Bonuses/GuidedRocketAmmoBonus");
    public static readonly TemplateInfo GuidedRocketAmmoBonus2D = new("Templates/Bonuses/GuidedRocketAmmoBonus2D");
    public static readonly TemplateInfo railgunAmmoBonus = new("Templates/Bonuses/RailgunAmmoBonus");
    public static readonly TemplateInfo RailgunAmmoBonus2D = new("Templates/Bonuses/RailgunAmmoBonus2D");
    public static readonly TemplateInfo minesAmmoBonus = new("Templates/Bonuses/MineAmmoBonus");
    public static readonly TemplateInfo MineAmmoBonus2D = new("Templates/Bonuses/MineAmmoBonus2D");
    public static readonly TemplateInfo RicochetAmmoBonus = new("Templates/Bonuses/RicochetAmmoBonus");
    public static readonly TemplateInfo RicochetAmmoBonus2D = new("Templates/Bonuses/RicochetAmmoBonus2D");
    public static readonly TemplateInfo ShockAmmoBonus = new("Templates/Bonuses/ShockAmmoBonus");
    public static readonly TemplateInfo ShockAmmoBonus2D = new("Templates/Bonuses/ShockAmmoBonus2D");
    public static readonly TemplateInfo TripleAmmoBonus = new("Templates/Bonuses/TripleAmmoBonus");
    public static readonly TemplateInfo TripleAmmoBonus2D = new("Templates/Bonuses/TripleAmmoBonus2D");
    public static readonly TemplateInfo WeaponBonus = new("Templates/Bonuses/WeaponBonus");
    public static readonly TemplateInfo shotgunWeaponBonus = new("Templates/Bonuses/ShotgunWeaponBonus");
    public static readonly TemplateInfo machinegunWeaponBonus = new("Templates/Bonuses/MachinegunWeaponBonus");
    public static readonly TemplateInfo minigunWeaponBonus = new("Templates/Bonuses/MinigunWeaponBonus");
    public static readonly TemplateInfo cannonWeaponBonus = new("Templates/Bonuses/CannonWeaponBonus");
    public static readonly TemplateInfo homingRocketWeaponBonus = new("Templates/Bonuses/HomingRocketWeaponBonus");
    public static readonly TemplateInfo laserWeaponBonus = new("Templates/Bonuses/LaserWeaponBonus");
    public static readonly TemplateInfo guidedRocketWeaponBonus = new("Templates/Bonuses/GuidedRocketWeaponBonus");
    public static readonly TemplateInfo railgunWeaponBonus = new("Templates/Bonuses/RailgunWeaponBonus");
    public static readonly TemplateInfo minesWeaponBonus = new("Templates/Bonuses/MineWeaponBonus");
    public static readonly TemplateInfo RicochetWeaponBonus = new("Templates/Bonuses/RicochetWeaponBonus");
    public static readonly TemplateInfo ShockWeaponBonus = new("Templates/Bonuses/ShockWeaponBonus");
    public static readonly TemplateInfo TripleWeaponBonus = new("Templates/Bonuses/TripleWeaponBonus");
    public static readonly TemplateInfo flamethrowerWeaponBonus = new("Templates/Bonuses/flamethrowerWeaponBonus");
    public static readonly TemplateInfo SkirmishSpeedBonus = new("Templates/Bonuses/SkirmishSpeedBonus");
    public static readonly TemplateInfo SkirmishArmorBonus = new("Templates/Bonuses/SkirmishArmorBonus");

    // Templates/Effects/
    public static readonly TemplateInfo enemyFreezeTemplate = new("Templates/Effects/EnemyIce");
    public static readonly TemplateInfo BeamHitPoint = new("Templates/Effects/BeamHitPoint");
    public static readonly TemplateInfo MenuVertexSpotlight = new("Templates/Effects/MenuVertexSpotlight");
    public static readonly TemplateInfo BeamHitPointTemplate = new("Templates/Effects/LaserHitPoint");
    public static readonly TemplateInfo PrizeCoin = new("Templates/Effects/PrizeCoin");
    public static readonly TemplateInfo PrizeParticle = new("Templates/Effects/PrizeParticle");
    public static readonly TemplateInfo spawnFlashEffectTemplate = new("Templates/Effects/SpawnFlashEffect");
    public static readonly TemplateInfo bulletDisappearEffectTemplate = new("Templates/Effects/BulletDisappear");

    // Templates/Effects/Particles/
    public static readonly TemplateInfo smokeParticleTemplate = new("Templates/Effects/Particles/SmokeParticle");
    public static readonly TemplateInfo explosionSmokeParticleTemplate = new("Templates/Effects/Particles/ExplosionSmoke");
    public static readonly TemplateInfo wallShardTemplate = new("Templates/Effects/Particles/WallShard");
    public static readonly TemplateInfo stillWallShardTemplate = new("Templates/Effects/Particles/StillWallShard");
    public static readonly TemplateInfo sparkEffectParticleTemplate = new("Templates/Effects/Particles/SparkEffectParticle");
    public static readonly TemplateInfo explosionSpark1Template = new("Templates/Effects/Particles/ExplosionSpark1");
    public static readonly TemplateInfo tracksDirtTemplate = new("Templates/Effects/Particles/TracksDirt");

    // Templates/EnemyTank/
    public static readonly TemplateInfo enemyTurretTemplate = new("Templates/EnemyTank/EnemyTankTurret");
    public static readonly TemplateInfo enemyTankBaseTemplate = new("Templates/EnemyTank/EnemyTankBase");
    public static readonly TemplateInfo EnemyTankBase2D = new("Templates/EnemyTank/EnemyTankBase2D");

    // Templates/Gameplay/
    public static readonly TemplateInfo NetworkPlayerLagIndicator = new("Templates/Gameplay/NetworkPlayerLagIndicator");
    public static readonly TemplateInfo LaserShooterTarget = new("Templates/Gameplay/LaserShooterTarget");
    public static readonly TemplateInfo RoundLaserShooterTarget = new("Templates/Gameplay/RoundLaserShooterTarget");
    public static readonly TemplateInfo RoundLaserShooterTarget2D = new("Templates/Gameplay/RoundLaserShooterTarget2D");
    public static readonly TemplateInfo FullSquareLaserShooterTarget = new("Templates/Gameplay/FullSquareLaserShooterTarget");
    public static readonly TemplateInfo FullSquareLaserShooterTarget2D = new("Templates/Gameplay/FullSquareLaserShooterTarget2D");
    public static readonly TemplateInfo PitfallTile = new("Templates/Gameplay/PitfallTile");
    public static readonly TemplateInfo ControlledGates = new("Templates/Gameplay/ControlledGates");
    public static readonly TemplateInfo ControlledGates2D = new("Templates/Gameplay/ControlledGates2D");
    public static readonly TemplateInfo BomberPlane = new("Templates/Gameplay/BomberPlane");
    public static readonly TemplateInfo BomberPlane2D = new("Templates/Gameplay/BomberPlane2D");
    public static readonly TemplateInfo BomberPlaneBomb = new("Templates/Gameplay/BomberPlaneBomb");
    public static readonly TemplateInfo ControlledBomb = new("Templates/Gameplay/ControlledBomb");
    public static readonly TemplateInfo ControlledBomb2D = new("Templates/Gameplay/ControlledBomb2D");
    public static readonly TemplateInfo MeshCombiner = new("Templates/Gameplay/MeshCombiner");
    public static readonly TemplateInfo GameplayPortal = new("Templates/Gameplay/GameplayPortal");
    public static readonly TemplateInfo DoubleDamageIndicator = new("Templates/Gameplay/DoubleDamageIndicator");
    public static readonly TemplateInfo PathArrow = new("Templates/Gameplay/PathArrow");
    public static readonly TemplateInfo TouchSelectorCursor = new("Templates/Gameplay/TouchSelectorCursor");
    public static readonly TemplateInfo FieldOfView = new("Templates/Gameplay/FieldOfView");
    public static readonly TemplateInfo PlayerAimCone = new("Templates/Gameplay/PlayerAimCone");

    // Templates/Lights/
    public static readonly TemplateInfo bonusLight = new("Templates/Lights/BonusLight");
    public static readonly TemplateInfo globalDirectionalLight = new("Templates/Lights/GlobalDirectionalLight");
    public static readonly TemplateInfo generalPurposeLight = new("Templates/Lights/GeneralPurposeLight");
    public static readonly TemplateInfo playerLight = new("Templates/Lights/PlayerLight");
    public static readonly TemplateInfo flareLight = new("Templates/Lights/FlareLight");

    // Templates/Multiplayer/
    public static readonly TemplateInfo MultiplayerSpecificItemSpawner = new("Templates/Multiplayer/MultiplayerSpecificItemSpawner");

    // Templates/ParticleSystemEffects/
    public static readonly TemplateInfo RainDropParticleSystemEffect = new("Templates/ParticleSystemEffects/RainDropParticleSystemEffect");
    public static readonly TemplateInfo RainFallParticleSystemEffect = new("Templates/ParticleSystemEffects/RainFallParticleSystemEffect");
    public static readonly TemplateInfo UIFlareParticleSystemEffect = new("Templates/ParticleSystemEffects/UIFlareParticleSystem");
    public static readonly TemplateInfo SnowParticleSystemEffect = new("Templates/ParticleSystemEffects/SnowParticleSystemEffect");
    public static readonly TemplateInfo BulletSleevesMachinegunParticleSystemEffect =
        new("Templates/ParticleSystemEffects/BulletSleevesMachinegunParticleSystemEffect");
    public static readonly TemplateInfo BulletSleevesMinigunParticleSystemEffect =
        new("Templates/ParticleSystemEffects/BulletSleevesMinigunParticleSystemEffect");
    public static readonly TemplateInfo BulletSleevesShotgunParticleSystemEffect =
        new("Templates/ParticleSystemEffects/BulletSleevesShotgunParticleSystemEffect");
    public static readonly TemplateInfo BulletSleevesCannonParticleSystemEffect =
        new("Templates/ParticleSystemEffects/BulletSleevesCannonParticleSystemEffect");
    public static readonly TemplateInfo BulletSleevesBlasterParticleSystemEffect =
        new("Templates/ParticleSystemEffects/BulletSleevesBlasterParticleSystemEffect");
    public static readonly TemplateInfo PrizeCoinPickupParticleSystemEffect = new("Templates/ParticleSystemEffects/PrizeCoinPickupParticleSystemEffect");
    public static readonly TemplateInfo LevelCompleteFireworksFlare = new("Templates/ParticleSystemEffects/LevelCompleteFireworksFlare");
    public static readonly TemplateInfo smileyParticleSystemEffect = new("Templates/ParticleSystemEffects/SmileyParticleSystemEffect");
    public static readonly TemplateInfo BulletHitSparksParticleSystemEffect = new("Templates/ParticleSystemEffects/BulletHitSparksParticleSystemEffect");
    public static readonly TemplateInfo CoinFlyoffParticleSystemGold = new("Templates/ParticleSystemEffects/CoinFlyoffParticleSystemGold");
    public static readonly TemplateInfo CoinFlyoffParticleSystemPlatinum = new("Templates/ParticleSystemEffects/CoinFlyoffParticleSystemPlatinum");
    public static readonly TemplateInfo CoinFlyoffParticleSystemBronze = new("Templates/ParticleSystemEffects/CoinFlyoffParticleSystemBronze");
    public static readonly TemplateInfo overUICoinFlyoffParticleSystem = new("Templates/ParticleSystemEffects/OverUICoinFlyoffParticleSystem");
    public static readonly TemplateInfo PurchaseParticleSystemEffect = new("Templates/ParticleSystemEffects/PurchaseParticleSystemEffect");
    public static readonly TemplateInfo UpgradesSparkFlare = new("Templates/ParticleSystemEffects/UpgradesSparkFlare");
    public static readonly TemplateInfo MissileLaunchSmokeParticleSystemEffect = new("Templates/ParticleSystemEffects/MissileLaunchSmokeParticleSystemEffect");
    public static readonly TemplateInfo BushLeaveParticleSystemEffect = new("Templates/ParticleSystemEffects/BushLeaveParticleSystemEffect");
    public static readonly TemplateInfo BushLeaveParticleSystemEffect3D = new("Templates/ParticleSystemEffects/BushLeaveParticleSystemEffect3D");
    public static readonly TemplateInfo BushLeaveParticleSystemEffectDesert = new("Templates/ParticleSystemEffects/BushLeaveParticleSystemEffectDesert");
    public static readonly TemplateInfo BushLeaveParticleSystemEffectWinter = new("Templates/ParticleSystemEffects/BushLeaveParticleSystemEffectWinter");
    public static readonly TemplateInfo UpgradeAvailableFalloffParticleSystemEffect =
        new("Templates/ParticleSystemEffects/UpgradeAvailableFalloffParticleSystemEffect");
    public static readonly TemplateInfo explodedTankEffectPS1 = new("Templates/ParticleSystemEffects/ExplodedTankParticleSystemEffect1");
    public static readonly TemplateInfo exclamationParticleSystemEffect = new("Templates/ParticleSystemEffects/ExclamationParticleSystemEffect");
    public static readonly TemplateInfo questionParticleSystemEffect = new("Templates/ParticleSystemEffects/QuestionMarkParticleSystemEffect");
    public static readonly TemplateInfo threedotsParticleSystemEffect = new("Templates/ParticleSystemEffects/ThreeDotsParticleSystemEffect");
    public static readonly TemplateInfo crateShardEffectPS = new("Templates/ParticleSystemEffects/CrateShardParticleSystemEffect");
    public static readonly TemplateInfo torchFlamePS = new("Templates/ParticleSystemEffects/TorchFlameParticleSystemEffect");
    public static readonly TemplateInfo fireHitPS = new("Templates/ParticleSystemEffects/FireHitParticleSystemEffect");
    public static readonly TemplateInfo WireSparkParticleSystemEffect = new("Templates/ParticleSystemEffects/WireSparkParticleSystemEffect");
    public static readonly TemplateInfo railgunBeamEffectPS = new("Templates/ParticleSystemEffects/RailgunBeamParticleSystemEffect");
    public static readonly TemplateInfo LevelCompleteFireworks = new("Templates/ParticleSystemEffects/LevelCompleteFireworks");
    public static readonly TemplateInfo ExplodedSpawnerParticleSystemEffect = new("Templates/ParticleSystemEffects/ExplodedSpawnerParticleSystemEffect");
    public static readonly TemplateInfo OverUIAmmoBarFlyoffParticleSystemEffect = new("Templates/ParticleSystemEffects/OverUIAmmoBarFlyoffParticleSystem");
    public static readonly TemplateInfo OverUIHPBarFlyoffParticleSystemEffect = new("Templates/ParticleSystemEffects/OverUIHPBarFlyoffParticleSystem");
    public static readonly TemplateInfo shotFlareEffectPS = new("Templates/ParticleSystemEffects/ShotFlareParticleSystemEffect");
    public static readonly TemplateInfo tracksDirtEffectPS = new("Templates/ParticleSystemEffects/TracksDirtParticleSystemEffect");
    public static readonly TemplateInfo bulletDisappearEffectPS = new("Templates/ParticleSystemEffects/BulletDisappearParticleSystemEffect");
    public static readonly TemplateInfo hitEffectPS = new("Templates/ParticleSystemEffects/HitParticleSystemEffect");
    public static readonly TemplateInfo wallShardEffectPS = new("Templates/ParticleSystemEffects/WallShardParticleSystemEffect");
    public static readonly TemplateInfo harderWallShardEffectPS = new("Templates/ParticleSystemEffects/HarderWallShardParticleSystemEffect");
    public static readonly TemplateInfo specialWallShardEffectPS = new("Templates/ParticleSystemEffects/SpecialWallShardParticleSystemEffect");
    public static readonly TemplateInfo darkSmokeEffectPS = new("Templates/ParticleSystemEffects/DarkSmokeParticleSystemEffect");
    public static readonly TemplateInfo smokeEffectPS = new("Templates/ParticleSystemEffects/SmokeParticleSystemEffect");
    public static readonly TemplateInfo SpawnerSpawnEffect_Flash = new("Templates/ParticleSystemEffects/SpawnerSpawnEffect_Flash");
    public static readonly TemplateInfo SpawnerSpawnEffect_Sparks = new("Templates/ParticleSystemEffects/SpawnerSpawnEffect_Sparks");
    public static readonly TemplateInfo ExplosionEffect_DarkSmoke = new("Templates/ParticleSystemEffects/ExplosionEffect_DarkSmoke");
    public static readonly TemplateInfo ExplosionEffect_Flash = new("Templates/ParticleSystemEffects/ExplosionEffect_Flash");
    public static readonly TemplateInfo ExplosionEffect_Sparks = new("Templates/ParticleSystemEffects/ExplosionEffect_Sparks");

    // Templates/ParticleSystemEffects/New/
    public static readonly TemplateInfo ExplosionRoundFire = new("Templates/ParticleSystemEffects/New/ExplosionRoundFire");
    public static readonly TemplateInfo SpikyExplosionFire = new("Templates/ParticleSystemEffects/New/SpikyExplosionFire");
    public static readonly TemplateInfo SmokeExplosionWhite = new("Templates/ParticleSystemEffects/New/SmokeExplosionWhite");
    public static readonly TemplateInfo GoldCoinBlast = new("Templates/ParticleSystemEffects/New/GoldCoinBlast");
    public static readonly TemplateInfo MetalExplosionBig = new("Templates/ParticleSystemEffects/New/MetalExplosionBig");
    public static readonly TemplateInfo PowerupActivateYellow = new("Templates/ParticleSystemEffects/New/PowerupActivateYellow");
    public static readonly TemplateInfo SwordHitMagicYellow = new("Templates/ParticleSystemEffects/New/SwordHitMagicYellow");
    public static readonly TemplateInfo SmallExplosionFire = new("Templates/ParticleSystemEffects/New/SmallExplosionFire");
    public static readonly TemplateInfo SmokeBurstWhite = new("Templates/ParticleSystemEffects/New/SmokeBurstWhite1");
    public static readonly TemplateInfo NewSpawnerExplosionEffect = new("Templates/ParticleSystemEffects/New/NewSpawnerExplosionEffect");
    public static readonly TemplateInfo HealOnce = new("Templates/ParticleSystemEffects/New/HealOnce");
    public static readonly TemplateInfo RicochetBounceEffect = new("Templates/ParticleSystemEffects/New/RicochetBounceEffect");
    public static readonly TemplateInfo BossDeathEffect = new("Templates/ParticleSystemEffects/New/BossDeathEffect");
    public static readonly TemplateInfo NewSpawnerSpawnEffect = new("Templates/ParticleSystemEffects/New/NewSpawnerSpawnEffect");

    // Templates/ParticleSystemEffects/New/Confetti/
    public static readonly TemplateInfo ConfettiBlastBlue = new("Templates/ParticleSystemEffects/New/Confetti/ConfettiBlastBlue");
    public static readonly TemplateInfo ConfettiBlastGreenYellow = new("Templates/ParticleSystemEffects/New/Confetti/ConfettiBlastGreenYellow");
    public static readonly TemplateInfo ConfettiBlastOrangeGreen = new("Templates/ParticleSystemEffects/New/Confetti/ConfettiBlastOrangeGreen");
    public static readonly TemplateInfo ConfettiBlastOrangePurple = new("Templates/ParticleSystemEffects/New/Confetti/ConfettiBlastOrangePurple");
    public static readonly TemplateInfo ConfettiBlastRainbow = new("Templates/ParticleSystemEffects/New/Confetti/ConfettiBlastRainbow");
    public static readonly TemplateInfo ConfettiBlastRed = new("Templates/ParticleSystemEffects/New/Confetti/ConfettiBlastRed");

    // Templates/ParticleSystemEffects/New/Emoji/
    public static readonly TemplateInfo EmojiAngry = new("Templates/ParticleSystemEffects/New/Emoji/EmojiAngry");
    public static readonly TemplateInfo EmojiAngry2 = new("Templates/ParticleSystemEffects/New/Emoji/EmojiAngry2");
    public static readonly TemplateInfo EmojiPleading = new("Templates/ParticleSystemEffects/New/Emoji/EmojiPleading");
    public static readonly TemplateInfo EmojiOwOEyebrow = new("Templates/ParticleSystemEffects/New/Emoji/EmojiOwOEyebrow");
    public static readonly TemplateInfo EmojiOwO = new("Templates/ParticleSystemEffects/New/Emoji/EmojiOwO");
    public static readonly TemplateInfo EmojiNervous = new("Templates/ParticleSystemEffects/New/Emoji/EmojiNervous");
    public static readonly TemplateInfo EmojiMad = new("Templates/ParticleSystemEffects/New/Emoji/EmojiMad");
    public static readonly TemplateInfo EmojiLaughCry = new("Templates/ParticleSystemEffects/New/Emoji/EmojiLaughCry");
    public static readonly TemplateInfo EmojiInjured = new("Templates/ParticleSystemEffects/New/Emoji/EmojiInjured");
    public static readonly TemplateInfo EmojiHappy = new("Templates/ParticleSystemEffects/New/Emoji/EmojiHappy");
    public static readonly TemplateInfo EmojiEvilLaugh = new("Templates/ParticleSystemEffects/New/Emoji/EmojiEvilLaugh");
    public static readonly TemplateInfo EmojiDisappointed = new("Templates/ParticleSystemEffects/New/Emoji/EmojiDisappointed");
    public static readonly TemplateInfo EmojiDerpGasp = new("Templates/ParticleSystemEffects/New/Emoji/EmojiDerpGasp");
    public static readonly TemplateInfo EmojiDerp = new("Templates/ParticleSystemEffects/New/Emoji/EmojiDerp");
    public static readonly TemplateInfo EmojiDead = new("Templates/ParticleSystemEffects/New/Emoji/EmojiDead");
    public static readonly TemplateInfo EmojiCool = new("Templates/ParticleSystemEffects/New/Emoji/EmojiCool");
    public static readonly TemplateInfo EmojiClenchTeeth = new("Templates/ParticleSystemEffects/New/Emoji/EmojiClenchTeeth");
    public static readonly TemplateInfo EmojiBlush = new("Templates/ParticleSystemEffects/New/Emoji/EmojiBlush");
    public static readonly TemplateInfo EmojiSad = new("Templates/ParticleSystemEffects/New/Emoji/EmojiSad");
    public static readonly TemplateInfo EmojiShocked = new("Templates/ParticleSystemEffects/New/Emoji/EmojiShocked");
    public static readonly TemplateInfo EmojiSilly = new("Templates/ParticleSystemEffects/New/Emoji/EmojiSilly");
    public static readonly TemplateInfo EmojiSillyHappy = new("Templates/ParticleSystemEffects/New/Emoji/EmojiSillyHappy");
    public static readonly TemplateInfo EmojiSillySmile = new("Templates/ParticleSystemEffects/New/Emoji/EmojiSillySmile");
    public static readonly TemplateInfo EmojiSillyWink = new("Templates/ParticleSystemEffects/New/Emoji/EmojiSillyWink");
    public static readonly TemplateInfo EmojiSinister = new("Templates/ParticleSystemEffects/New/Emoji/EmojiSinister");
    public static readonly TemplateInfo EmojiSleep = new("Templates/ParticleSystemEffects/New/Emoji/EmojiSleep");
    public static readonly TemplateInfo EmojiSmile = new("Templates/ParticleSystemEffects/New/Emoji/EmojiSmile");
    public static readonly TemplateInfo EmojiXD = new("Templates/ParticleSystemEffects/New/Emoji/EmojiXD");
    public static readonly TemplateInfo EmojiUwU = new("Templates/ParticleSystemEffects/New/Emoji/EmojiUwU");

    // Templates/ParticleSystemEffects/New/Fireworks/
    public static readonly TemplateInfo FireworkBlue = new("Templates/ParticleSystemEffects/New/Fireworks/FireworkBlue");
    public static readonly TemplateInfo FireworkGreen = new("Templates/ParticleSystemEffects/New/Fireworks/FireworkGreen");
    public static readonly TemplateInfo FireworkPurple = new("Templates/ParticleSystemEffects/New/Fireworks/FireworkPurple");
    public static readonly TemplateInfo FireworkRed = new("Templates/ParticleSystemEffects/New/Fireworks/FireworkRed");
    public static readonly TemplateInfo FireworkYellow = new("Templates/ParticleSystemEffects/New/Fireworks/FireworkYellow");

    // Templates/ParticleSystemEffects/New/For3D/
    public static readonly TemplateInfo Smoke3DWhitePS = new("Templates/ParticleSystemEffects/New/For3D/Smoke3DWhitePS");
    public static readonly TemplateInfo TracksSmoke3DWhitePS = new("Templates/ParticleSystemEffects/New/For3D/TracksSmoke3DWhitePS");
    public static readonly TemplateInfo CoinFountainPS = new("Templates/ParticleSystemEffects/New/For3D/CoinFountainPS");
    public static readonly TemplateInfo SleevesBlasterPS = new("Templates/ParticleSystemEffects/New/For3D/SleevesBlasterPS");
    public static readonly TemplateInfo SleevesCannonPS = new("Templates/ParticleSystemEffects/New/For3D/SleevesCannonPS");
    public static readonly TemplateInfo SleevesMachinegunPS = new("Templates/ParticleSystemEffects/New/For3D/SleevesMachinegunPS");
    public static readonly TemplateInfo SleevesMinigunPS = new("Templates/ParticleSystemEffects/New/For3D/SleevesMinigunPS");
    public static readonly TemplateInfo SleevesShotgunPS = new("Templates/ParticleSystemEffects/New/For3D/SleevesShotgunPS");

    // Templates/ParticleSystemEffects/New/For3D/Weather/
    public static readonly TemplateInfo RainHard = new("Templates/ParticleSystemEffects/New/For3D/Weather/RainHard");
    public static readonly TemplateInfo SnowHard = new("Templates/ParticleSystemEffects/New/For3D/Weather/SnowHard");

    // Templates/ParticleSystemEffects/New/Weather/
    public static readonly TemplateInfo WindlinesStormy = new("Templates/ParticleSystemEffects/New/Weather/WindlinesStormy");
    public static readonly TemplateInfo WindlinesStormyAutumn = new("Templates/ParticleSystemEffects/New/Weather/WindlinesStormyAutumn");
    public static readonly TemplateInfo WindlinesStormyNoLeaves = new("Templates/ParticleSystemEffects/New/Weather/WindlinesStormyNoLeaves");
    public static readonly TemplateInfo WindlinesSimple = new("Templates/ParticleSystemEffects/New/Weather/WindlinesSimple");
    public static readonly TemplateInfo CloudsStormy = new("Templates/ParticleSystemEffects/New/Weather/CloudsStormy");

    // Templates/PlayerTank/
    public static readonly TemplateInfo playerTurretTemplate = new("Templates/PlayerTank/PlayerTankTurret");
    public static readonly TemplateInfo playerTankBaseTemplate = new("Templates/PlayerTank/PlayerTankBase");
    public static readonly TemplateInfo PlayerTankBase2D = new("Templates/PlayerTank/PlayerTankBase2D");

    // Templates/Spawners/
    public static readonly TemplateInfo enemiesSpawnerTemplate = new("Templates/Spawners/EnemiesSpawner");
    public static readonly TemplateInfo EnemiesSpawner2D = new("Templates/Spawners/EnemiesSpawner2D");

    // Templates/Tutorial/
    public static readonly TemplateInfo TutorialBarrelSprite = new("Templates/Tutorial/TutorialBarrelSprite");
    public static readonly TemplateInfo TutorialBlocksSprite = new("Templates/Tutorial/TutorialBlocksSprite");
    public static readonly TemplateInfo TutorialBonuses = new("Templates/Tutorial/TutorialBonuses");
    public static readonly TemplateInfo TutorialCoins = new("Templates/Tutorial/TutorialCoins");
    public static readonly TemplateInfo TutorialCrateSprite = new("Templates/Tutorial/TutorialCrateSprite");
    public static readonly TemplateInfo TutorialSpawnerSprite = new("Templates/Tutorial/TutorialSpawnerSprite");

    // Templates/Tutorial/GUI/
    public static readonly TemplateInfo AutoaimTutorial = new("Templates/Tutorial/GUI/AutoaimTutorial");
    public static readonly TemplateInfo MoveTutorial = new("Templates/Tutorial/GUI/MoveTutorial");
    public static readonly TemplateInfo ShootTutorial = new("Templates/Tutorial/GUI/ShootTutorial");
    public static readonly TemplateInfo SimpleControlsTutorial = new("Templates/Tutorial/GUI/SimpleControlsTutorial");
    public static readonly TemplateInfo WeaponSelectionTutorialImage = new("Templates/Tutorial/GUI/WeaponSelectionTutorialImage");

    // Templates/UI/
    public static readonly TemplateInfo GUIInputLocker = new("Templates/UI/GUIInputLocker");
    public static readonly TemplateInfo InputLocker = new("Templates/UI/InputLocker");
    public static readonly TemplateInfo CommunityHelpDialog = new("Templates/UI/CommunityHelpDialog");
    public static readonly TemplateInfo enemyHPBarTemplate = new("Templates/UI/EnemyHPBar");
    public static readonly TemplateInfo AdCard = new("Templates/UI/AdCard");
    public static readonly TemplateInfo ConsentSheet = new("Templates/UI/ConsentSheet");
    public static readonly TemplateInfo StoreSheet = new("Templates/UI/StoreSheet");
    public static readonly TemplateInfo ReviveForRewadDialog = new("Templates/UI/ReviveForRewadDialog");
    public static readonly TemplateInfo SocialLoginAndServerAuthRequiredWindow = new("Templates/UI/SocialLoginAndServerAuthRequiredWindow");
    public static readonly TemplateInfo enemyHPBarUnderlyingTemplate = new("Templates/UI/EnemyHPBarUnderlying");
    public static readonly TemplateInfo ConfirmationWindow = new("Templates/UI/ConfirmationWindow");
    public static readonly TemplateInfo tankMovePointerTemplate = new("Templates/UI/TankMovePointer");
    public static readonly TemplateInfo TankMoveBoundsIndicator = new("Templates/UI/TankMoveBoundsIndicator");
    public static readonly TemplateInfo LoadingSpinnerTemplate = new("Templates/UI/LoadingSpinner");
    public static readonly TemplateInfo tankShootPointerTemplate = new("Templates/UI/TankShootPointer");
    public static readonly TemplateInfo AgeSelectionItem = new("Templates/UI/AgeSelectionItem");
    public static readonly TemplateInfo LevelResultsController = new("Templates/UI/LevelResultsController");
    public static readonly TemplateInfo AgeSelectionDialog = new("Templates/UI/AgeSelectionDialog");
    public static readonly TemplateInfo PrivacySettingsDialog = new("Templates/UI/PrivacySettingsDialog");
    public static readonly TemplateInfo PrivacyNotice = new("Templates/UI/PrivacyNotice");
    public static readonly TemplateInfo SuccessfulCloudAutosaveAnimation = new("Templates/UI/SuccessfulCloudAutosaveAnimation");
    public static readonly TemplateInfo levelSelectButtonTemplate = new("Templates/UI/LevelSelectButton");
    public static readonly TemplateInfo levelSelectButtonNewTemplate = new("Templates/UI/LevelSelectButtonNew");
    public static readonly TemplateInfo levelSelectButtonNumberTemplate = new("Templates/UI/LevelSelectButtonNumber");
    public static readonly TemplateInfo levelLockedIconTemplate = new("Templates/UI/LevelLockedIcon");
    public static readonly TemplateInfo analogueCenterTemplate = new("Templates/UI/AnalogueCenter");
    public static readonly TemplateInfo x1Image = new("Templates/UI/x1Image");
    public static readonly TemplateInfo x2Image = new("Templates/UI/x2Image");
    public static readonly TemplateInfo CloudSaveIndicator = new("Templates/UI/CloudSaveIndicator");
    public static readonly TemplateInfo VisibleAreaCover = new("Templates/UI/VisibleAreaCover");
    public static readonly TemplateInfo WeaponGiftMessage = new("Templates/UI/WeaponGiftMessage");
    public static readonly TemplateInfo analoguePointerTemplate = new("Templates/UI/AnaloguePointer");
    public static readonly TemplateInfo CountdownNumeral = new("Templates/UI/CountdownNumeral");
    public static readonly TemplateInfo AnalogPadTop = new("Templates/UI/AnalogPadTop");
    public static readonly TemplateInfo AnalogPadCenter = new("Templates/UI/AnalogPadCenter");
    public static readonly TemplateInfo AnalogPadMoving = new("Templates/UI/AnalogPadMoving");
    public static readonly TemplateInfo AnalogPadAiming = new("Templates/UI/AnalogPadAiming");
    public static readonly TemplateInfo weaponItemCoverTemplate = new("Templates/UI/WeaponItemCover");
    public static readonly TemplateInfo GDPRDialog = new("Templates/UI/GDPRDialog");
    public static readonly TemplateInfo FloatingCash = new("Templates/UI/FloatingCash");
    public static readonly TemplateInfo FadeOutLocker = new("Templates/UI/FadeOutLocker");
    public static readonly TemplateInfo UnavailableWeaponItemCover = new("Templates/UI/UnavailableWeaponItemCover");
    public static readonly TemplateInfo weaponItemNoAmmoCoverTemplate = new("Templates/UI/WeaponItemNoAmmoCover");

    // Templates/UI/Achievements/
    public static readonly TemplateInfo achievementItem = new("Templates/UI/Achievements/AchievementItem");
    public static readonly TemplateInfo ahcievementLevelIndicator = new("Templates/UI/Achievements/AhcievementLevelIndicator");

    // Templates/UI/CustomLevelLoad/
    public static readonly TemplateInfo LevelsListItem = new("Templates/UI/CustomLevelLoad/LevelsListItem");
    public static readonly TemplateInfo LevelsListLoadingSign = new("Templates/UI/CustomLevelLoad/LevelsListLoadingSign");

    // Templates/UI/Editor/
    public static readonly TemplateInfo EditorItemSelectionMenu = new("Templates/UI/Editor/EditorItemSelectionMenu");
    public static readonly TemplateInfo EditorResizeMenu = new("Templates/UI/Editor/EditorResizeMenu");
    public static readonly TemplateInfo EditorItemMovableRotatableSection = new("Templates/UI/Editor/EditorItemMovableRotatableSection");
    public static readonly TemplateInfo EditorItemActiveAtStartSection = new("Templates/UI/Editor/EditorItemActiveAtStartSection");
    public static readonly TemplateInfo EditorItemButtonTypeSection = new("Templates/UI/Editor/EditorItemButtonTypeSection");
    public static readonly TemplateInfo EditorItemLaserTargetTypeSection = new("Templates/UI/Editor/EditorItemLaserTargetTypeSection");
    public static readonly TemplateInfo EditorLevelCompletedMenu = new("Templates/UI/Editor/EditorLevelCompletedMenu");
    public static readonly TemplateInfo LevelEditorSeasonMenu = new("Templates/UI/Editor/LevelEditorSeasonMenu");
    public static readonly TemplateInfo LevelItemTargetTracerDot = new("Templates/UI/Editor/LevelItemTargetTracerDot");
    public static readonly TemplateInfo UploadingProgressMenu = new("Templates/UI/Editor/UploadingProgressMenu");
    public static readonly TemplateInfo EditorItemFacingDirectionSection = new("Templates/UI/Editor/EditorItemFacingDirectionSection");
    public static readonly TemplateInfo EditorItemColorSelectorSection = new("Templates/UI/Editor/EditorItemColorSelectorSection");
    public static readonly TemplateInfo EditorItemDamageSettingsSection = new("Templates/UI/Editor/EditorItemDamageSettingsSection");
    public static readonly TemplateInfo EditorItemSetupDialog = new("Templates/UI/Editor/EditorItemSetupDialog");
    public static readonly TemplateInfo EditorItemTargetSelectionSection = new("Templates/UI/Editor/EditorItemTargetSelectionSection");
    public static readonly TemplateInfo EditorItemHorizontalTargetSelectionSection = new("Templates/UI/Editor/EditorItemHorizontalTargetSelectionSection");
    public static readonly TemplateInfo EditorItemPressSettingsSection = new("Templates/UI/Editor/EditorItemPressSettingsSection");
    public static readonly TemplateInfo EditorItemLaserHazardSettingsSection = new("Templates/UI/Editor/EditorItemLaserHazardSettingsSection");
    public static readonly TemplateInfo EditorItemControlledBombSettingsSection = new("Templates/UI/Editor/EditorItemControlledBombSettingsSection");
    public static readonly TemplateInfo levelEditorItemTemplate = new("Templates/UI/Editor/LevelEditorItem");

    // Templates/UI/EditorLevelsScene/
    public static readonly TemplateInfo EditorLevelsListItem = new("Templates/UI/EditorLevelsScene/EditorLevelsListItem");

    // Templates/UI/Gameplay/
    public static readonly TemplateInfo PerkSelectionDialog = new("Templates/UI/Gameplay/PerkSelectionDialog");

    // Templates/UI/Ingame/
    public static readonly TemplateInfo FightSign = new("Templates/UI/Ingame/FightSign");
    public static readonly TemplateInfo GameplayTextMessage = new("Templates/UI/Ingame/GameplayTextMessage");
    public static readonly TemplateInfo TankoBankDialog = new("Templates/UI/Ingame/TankoBankDialog");
    public static readonly TemplateInfo CurrentTargetController = new("Templates/UI/Ingame/CurrentTargetController");
    public static readonly TemplateInfo NewAchievementPlate = new("Templates/UI/Ingame/NewAchievementPlate");

    // Templates/UI/LevelEditor/
    public static readonly TemplateInfo EditorSelectTargetText = new("Templates/UI/LevelEditor/EditorSelectTargetText");

    // Templates/UI/LevelSelection/
    public static readonly TemplateInfo levelPageIcon = new("Templates/UI/LevelSelection/LevelPageIcon");
    public static readonly TemplateInfo LoadLevelMenu = new("Templates/UI/LevelSelection/LoadLevelMenu");
    public static readonly TemplateInfo CommentBlock = new("Templates/UI/LevelSelection/CommentBlock");
    public static readonly TemplateInfo LoadUserLevelMenu = new("Templates/UI/LevelSelection/LoadUserLevelMenu");
    public static readonly TemplateInfo KeyboardSheet = new("Templates/UI/KeyboardSheet");

    // Templates/UI/ListSelector/
    public static readonly TemplateInfo ListSelector = new("Templates/UI/ListSelector/ListSelector");
    public static readonly TemplateInfo SelectorListItem = new("Templates/UI/ListSelector/SelectorListItem");

    // Templates/UI/MainMenu/
    public static readonly TemplateInfo mainMenuTank = new("Templates/UI/MainMenu/MainMenuTank");
    public static readonly TemplateInfo CreditsMenu = new("Templates/UI/MainMenu/CreditsMenu");
    public static readonly TemplateInfo SettingsMenu = new("Templates/UI/MainMenu/SettingsMenu");
    public static readonly TemplateInfo ControlsSettingsMenu = new("Templates/UI/MainMenu/ControlsSettingsMenu");
    public static readonly TemplateInfo ControlsTypeSelectionMenu = new("Templates/UI/MainMenu/ControlsTypeSelectionMenu");
    public static readonly TemplateInfo StaticControlsCentersSettingsMenu = new("Templates/UI/MainMenu/StaticControlsCentersSettingsMenu");
    public static readonly TemplateInfo FeedbackMenu = new("Templates/UI/MainMenu/FeedbackMenu");
    public static readonly TemplateInfo MultiplayerSettingsDialog = new("Templates/UI/MainMenu/MultiplayerSettingsDialog");
    public static readonly TemplateInfo ICloudMenu = new("Templates/UI/MainMenu/ICloudMenu");
    public static readonly TemplateInfo ICloudLoadConfirmation = new("Templates/UI/MainMenu/ICloudLoadConfirmation");
    public static readonly TemplateInfo FontLicense1 = new("Templates/UI/MainMenu/FontLicense1");
    public static readonly TemplateInfo FontLicense2 = new("Templates/UI/MainMenu/FontLicense2");
    public static readonly TemplateInfo DebugMenu = new("Templates/UI/MainMenu/DebugMenu");

    // Templates/UI/Messages/
    public static readonly TemplateInfo SurvivalModeLockedMessage = new("Templates/UI/Messages/SurvivalModeLockedMessage");
    public static readonly TemplateInfo ArenaModeLockedMessage = new("Templates/UI/Messages/ArenaModeLockedMessage");
    public static readonly TemplateInfo SurvivalModeUnlockedMessage = new("Templates/UI/Messages/SurvivalModeUnlockedMessage");
    public static readonly TemplateInfo ArenaModeUnlockedMessage = new("Templates/UI/Messages/ArenaModeUnlockedMessage");
    public static readonly TemplateInfo NewUserLevelMenuNotification = new("Templates/UI/Messages/NewUserLevelMenuNotification");
    public static readonly TemplateInfo ThankYouMessage = new("Templates/UI/Messages/ThankYouMessage");
    public static readonly TemplateInfo SimpleUIMessage = new("Templates/UI/Messages/SimpleUIMessage");
    public static readonly TemplateInfo PurchaseFailedMessage = new("Templates/UI/Messages/PurchaseFailedMessage");

    // Templates/UI/Multiplayer/
    public static readonly TemplateInfo MultiplayerPlayerSettingsDialog = new("Templates/UI/Multiplayer/MultiplayerPlayerSettingsDialog");
    public static readonly TemplateInfo MultiplayerLobbyMenu = new("Templates/UI/Multiplayer/MultiplayerLobbyMenu");
    public static readonly TemplateInfo MultiplayerPlayersListItem = new("Templates/UI/Multiplayer/MultiplayerPlayersListItem");
    public static readonly TemplateInfo MultiplayerFreeForAllLobby = new("Templates/UI/Multiplayer/MultiplayerFreeForAllLobby");
    public static readonly TemplateInfo MultiplayerPlayersList = new("Templates/UI/Multiplayer/MultiplayerPlayersList");
    public static readonly TemplateInfo MultiplayerScoreboardPlayersListItem = new("Templates/UI/Multiplayer/MultiplayerScoreboardPlayersListItem");
    public static readonly TemplateInfo MatchResultsScoreboard = new("Templates/UI/Multiplayer/MatchResultsScoreboard");
    public static readonly TemplateInfo MultiplayerPrivateGameLobby = new("Templates/UI/Multiplayer/MultiplayerPrivateGameLobby");
    public static readonly TemplateInfo MultiplayerChat = new("Templates/UI/Multiplayer/MultiplayerChat");
    public static readonly TemplateInfo MultiplayerRewardDialog = new("Templates/UI/Multiplayer/MultiplayerRewardDialog");

    // Templates/UI/Promo/
    public static readonly TemplateInfo PromoDialog = new("Templates/UI/Promo/PromoDialog");

    // Templates/UI/Shop/
    public static readonly TemplateInfo ShopItemBtn = new("Templates/UI/Shop/ShopItemBtn");
    public static readonly TemplateInfo ShopItemBtnNew = new("Templates/UI/Shop/ShopItemBtnNew");

    // Templates/UI/UpgradesMenu/
    public static readonly TemplateInfo PurchaseConfirmDialog = new("Templates/UI/UpgradesMenu/PurchaseConfirmDialog");
    public static readonly TemplateInfo WeaponLevelIndicator = new("Templates/UI/UpgradesMenu/WeaponLevelIndicator");
    public static readonly TemplateInfo TankLevelIndicator = new("Templates/UI/UpgradesMenu/TankLevelIndicator");
    public static readonly TemplateInfo TankColorsMenu = new("Templates/UI/UpgradesMenu/TankColorsMenu");
    public static readonly TemplateInfo WeaponLevelIndicatorInactive = new("Templates/UI/UpgradesMenu/WeaponLevelIndicatorInactive");
    public static readonly TemplateInfo TankLevelIndicatorInactive = new("Templates/UI/UpgradesMenu/TankLevelIndicatorInactive");
    public static readonly TemplateInfo ItemPurchaseAvailableIndicator = new("Templates/UI/UpgradesMenu/ItemPurchaseAvailableIndicator");
    public static readonly TemplateInfo WeaponItemCostText = new("Templates/UI/UpgradesMenu/WeaponItemCostText");
    public static readonly TemplateInfo UnpurchasedWeaponCover = new("Templates/UI/UpgradesMenu/UnpurchasedWeaponCover");
    public static readonly TemplateInfo UnpurchasedWeaponCoverNew = new("Templates/UI/UpgradesMenu/UnpurchasedWeaponCoverNew");
    public static readonly TemplateInfo UpgradeWeaponItem = new("Templates/UI/UpgradesMenu/UpgradeWeaponItem");
    public static readonly TemplateInfo UpgradeWeaponItemImage = new("Templates/UI/UpgradesMenu/UpgradeWeaponItemImage");

    // Templates/Walls/
    public static readonly TemplateInfo BrickWall2D = new("Templates/Walls/BrickWall2D");
    public static readonly TemplateGroup brickWall = new("Templates/Walls/BrickWall", "Templates/Walls/BrickWall2");
    public static readonly TemplateInfo HarderBrickWall2D = new("Templates/Walls/HarderBrickWall2D");
    public static readonly TemplateGroup harderBrickWall = new("Templates/Walls/HarderBrickWall", "Templates/Walls/HarderBrickWall2");
    public static readonly TemplateInfo IndestructableWall2D = new("Templates/Walls/IndestructableWall2D");
    public static readonly TemplateInfo indestructableWall = new("Templates/Walls/IndestructableWall");
    public static readonly TemplateInfo crackedIndestructableWall = new("Templates/Walls/CrackedIndestructibleWall");
    public static readonly TemplateInfo CrackedIndestructibleWall2D = new("Templates/Walls/CrackedIndestructibleWall2D");
    public static readonly TemplateInfo CornerTopRight2D = new("Templates/Walls/CornerTopRight2D");
    public static readonly TemplateGroup cornerTopRight = new("Templates/Walls/CornerTopRight", "Templates/Walls/CornerTopRight2");
    public static readonly TemplateInfo CornerBottomRight2D = new("Templates/Walls/CornerBottomRight2D");
    public static readonly TemplateGroup cornerBottomRight = new("Templates/Walls/CornerBottomRight", "Templates/Walls/CornerBottomRight2");
    public static readonly TemplateInfo CornerTopLeft2D = new("Templates/Walls/CornerTopLeft2D");
    public static readonly TemplateGroup cornerTopLeft = new("Templates/Walls/CornerTopLeft", "Templates/Walls/CornerTopLeft2");
    public static readonly TemplateInfo CornerBottomLeft2D = new("Templates/Walls/CornerBottomLeft2D");
    public static readonly TemplateGroup cornerBottomLeft = new("Templates/Walls/CornerBottomLeft", "Templates/Walls/CornerBottomLeft2");
    public static readonly TemplateInfo LaserMirror = new("Templates/Walls/LaserMirror");
    public static readonly TemplateInfo LaserMirror2D = new("Templates/Walls/LaserMirror2D");
    public static readonly TemplateInfo LaserMirrorRound = new("Templates/Walls/LaserMirrorRound");
    public static readonly TemplateInfo LaserMirrorRound2D = new("Templates/Walls/LaserMirrorRound2D");
    public static readonly TemplateInfo LaserMirrorSquare = new("Templates/Walls/LaserMirrorSquare");
    public static readonly TemplateInfo LaserMirrorSquare2D = new("Templates/Walls/LaserMirrorSquare2D");
    public static readonly TemplateInfo specialWall = new("Templates/Walls/SpecialWall");
    public static readonly TemplateInfo SpecialWall2D = new("Templates/Walls/SpecialWall2D");
    public static readonly TemplateInfo woodenWall = new("Templates/Walls/WoodenWall");
    public static readonly TemplateInfo WoodenWall2D = new("Templates/Walls/WoodenWall2D");
    public static readonly TemplateInfo indestructibleCornerTopRight = new("Templates/Walls/IndestructibleCornerTopRight");
    public static readonly TemplateInfo IndestructibleCornerTopRight2D = new("Templates/Walls/IndestructibleCornerTopRight2D");
    public static readonly TemplateInfo indestructibleCornerBottomRight = new("Templates/Walls/IndestructibleCornerBottomRight");
    public static readonly TemplateInfo IndestructibleCornerBottomRight2D = new("Templates/Walls/IndestructibleCornerBottomRight2D");
    public static readonly TemplateInfo indestructibleCornerTopLeft = new("Templates/Walls/IndestructibleCornerTopLeft");
    public static readonly TemplateInfo IndestructibleCornerTopLeft2D = new("Templates/Walls/IndestructibleCornerTopLeft2D");
    public static readonly TemplateInfo indestructibleCornerBottomLeft = new("Templates/Walls/IndestructibleCornerBottomLeft");
    public static readonly TemplateInfo IndestructibleCornerBottomLeft2D = new("Templates/Walls/IndestructibleCornerBottomLeft2D");

    // Spawner of kind 1 to 11 in the tilted look
    public static readonly TemplateInfo[] AllSpawners = [.. Enumerable.Range(1, 11).Select(kind => new TemplateInfo($"Templates/SpawnerTops/SpawnTop{kind}"))];
    public static readonly TemplateInfo[] AllBrokenSpawners =
        [.. Enumerable.Range(1, 11).Select(kind => new TemplateInfo($"Templates/SpawnerTops/SpawnTopBroken{kind}"))];

    // Turrets in the tilted look; a boss has its own if there is a model of it
    public static readonly Dictionary<WeaponTypes, TemplateInfo> tankTurretTemplates3D = new(EnemyTurrets(boss: false))
    {
        [WeaponTypes.mines] = new("Templates/3DTankTurrets/EnemyTurret_Mine"), // no enemy carries these two: they are for the player
        [WeaponTypes.guidedRocket] = new("Templates/3DTankTurrets/EnemyTurret_Rocket"),
    };
    public static readonly Dictionary<WeaponTypes, TemplateInfo> bossTankTurretTemplates3D = EnemyTurrets(boss: true);

    static Dictionary<WeaponTypes, TemplateInfo> EnemyTurrets(bool boss)
    {
        var turrets = new Dictionary<WeaponTypes, TemplateInfo>();
        foreach (var weapon in EnemyWeapons.Rows.Keys)
        {
            string model = $"{(boss ? "boss" : "enemy")}-turret-{weapon.PictureName()}";
            if (boss && !Model.Exists(model)) continue;
            string path = $"Templates/3DTankTurrets/EnemyTurret{(boss ? "Boss" : "")}_{TurretName(weapon)}";
            Blueprints.Add(path, () => TwinTemplates.Turret(model));
            turrets[weapon] = new(path);
        }
        return turrets;
    }

    static string TurretName(WeaponTypes weapon) => weapon switch
    {
        WeaponTypes.machinegun => "Minigun", // these two names are swapped, and paths never change
        WeaponTypes.minigun => "Machinegun",
        WeaponTypes.gold => "Gloden",
        WeaponTypes.triple => "Blaster",
        WeaponTypes.shocker => "Prismelectro",
        WeaponTypes.flamethrower => "FlameThrower",
        _ => $"{weapon}"[..1].ToUpperInvariant() + $"{weapon}"[1..],
    };

    /// <summary>Path of the pickup that gives a weapon; empty for weapons that nobody can pick up.</summary>
    public static string GetWeaponTemplatePath(WeaponTypes weapon) => weapon switch
    {
        WeaponTypes.machinegun => machinegunWeaponBonus.TemplatePath,
        WeaponTypes.shotgun => shotgunWeaponBonus.TemplatePath,
        WeaponTypes.minigun => minigunWeaponBonus.TemplatePath,
        WeaponTypes.cannon => cannonWeaponBonus.TemplatePath,
        WeaponTypes.homingRocket => homingRocketWeaponBonus.TemplatePath,
        WeaponTypes.mines => minesWeaponBonus.TemplatePath,
        WeaponTypes.guidedRocket => guidedRocketWeaponBonus.TemplatePath,
        WeaponTypes.laser => laserWeaponBonus.TemplatePath,
        WeaponTypes.railgun => railgunWeaponBonus.TemplatePath,
        WeaponTypes.ricochet => RicochetWeaponBonus.TemplatePath,
        WeaponTypes.triple => TripleWeaponBonus.TemplatePath,
        WeaponTypes.shocker => ShockWeaponBonus.TemplatePath,
        WeaponTypes.flamethrower => flamethrowerWeaponBonus.TemplatePath,
        _ => "",
    };
}
