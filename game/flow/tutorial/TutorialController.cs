using static Bravura.Game.DestructableObstacleTypes;

namespace Bravura.Game;

/// <summary>Leads a new player through the first level. Each gate that falls brings a weapon, and opens what comes next.</summary>
public partial class TutorialController
{
    const float showHideTime = 0.33f; // seconds
    const int BarrelsToExplode = 4;

    /// <summary>Not yet in the first lesson, which only teaches to drive.</summary>
    public bool ShootingEnabled;
    /// <summary>The lesson about auto-aim, inactive until its turn comes.</summary>
    public SceneObject? autoaimControllerGO;

    readonly Group crateHint, barrelHint, blocksHint, bonusesHint, coinsHint, spawnerHint;
    SceneObject? tutorialCrate, tutorialBarrel; // what their hints follow
    int specialGatesCrashedCount;
    bool shownDestroyBlocksTutorial, shownBarrelsTutor, spawnedEnemies;

    public TutorialController()
    {
        crateHint = Hint(Templates.TutorialCrateSprite);
        barrelHint = Hint(Templates.TutorialBarrelSprite);
        blocksHint = Hint(Templates.TutorialBlocksSprite);
        bonusesHint = Hint(Templates.TutorialBonuses);
        coinsHint = Hint(Templates.TutorialCoins);
        spawnerHint = Hint(Templates.TutorialSpawnerSprite);

        var screen = Screens.Root;
        foreach (var overlay in (ReadOnlySpan<TemplateInfo>)[Templates.AutoaimTutorial, Templates.MoveTutorial,
            Templates.ShootTutorial, Templates.SimpleControlsTutorial])
            overlay.Spawn(screen); // each stays only if the player needs it
    }

    static Group Hint(TemplateInfo template)
    {
        var hint = template.Spawn().Need<Group>();
        hint.Alpha = 0;
        return hint;
    }

    static void Show(Group hint, bool shown = true, float delay = 0)
    {
        Tween.KillAll(hint);
        hint.FadeTo(shown ? 1 : 0, showHideTime).Delay(delay);
    }

    static void Hide(Group hint, float delay = 0) => Show(hint, shown: false, delay);

    public void Update()
    {
        if (!spawnedEnemies)
        {
            spawnedEnemies = true;
            SpawnTank(17, 5);
            SpawnTank(26, 6);
        }
        if (tutorialCrate.IsAlive()) crateHint.Owner.Position2D = tutorialCrate.Position2D + new Vector2(0.65f, 1.8f);
        if (tutorialBarrel.IsAlive()) barrelHint.Owner.Position2D = tutorialBarrel.Position2D - new Vector2(0.75f, 1.6f);
    }

    static void SpawnTank(float x, float y) =>
        Templates.enemyTankTemplate.Spawn(new Vector3(x, y, 0)).Need<EnemyTankController>()
            .InitializeEnemy(EnemyTankController.EnemyTypes.tank, WeaponTypes.machinegun, isBoss: false);

    /// <summary>One wall of a gate has fallen. The first three gates are three wide.</summary>
    public void IncreaseSpecialGatesCrashed()
    {
        specialGatesCrashedCount++;
        Stage.First<SimpleControlsTutorialController>()?.ProcessGatesCrashed();
        switch (specialGatesCrashedCount)
        {
            case 3:
                Hide(blocksHint);
                ShowCrateTutorialMessages();
                Gameplay.weaponsController.GiveTutorialWeapon(WeaponTypes.shotgun);
                break;
            case 6:
                ShowBarrelTutorialMessage();
                Gameplay.weaponsController.GiveTutorialWeapon(WeaponTypes.cannon);
                break;
            case 9:
                ShowDestroySpawnerTutorial();
                Gameplay.weaponsController.GiveTutorialWeapon(WeaponTypes.flamethrower);
                break;
            case 10:
                Gameplay.weaponsController.GiveTutorialWeapon(WeaponTypes.triple);
                break;
        }
    }

    /// <summary>For the end of the shooting lesson.</summary>
    public void ShowDestroyBlocksTutorial()
    {
        if (shownDestroyBlocksTutorial || specialGatesCrashedCount > 0) return;
        shownDestroyBlocksTutorial = true;
        Show(blocksHint);
    }

    void ShowCrateTutorialMessages()
    {
        Gameplay.visibilityController!.UncoverPortion(9.81f, 20.71f, 2.18f, 6.54f); // the corridor
        tutorialCrate = Leftmost(bonusCrate);
        if (tutorialCrate != null) Show(crateHint);
        Show(bonusesHint);
        Show(coinsHint);
    }

    void ShowBarrelTutorialMessage()
    {
        shownBarrelsTutor = true;
        Gameplay.visibilityController!.UncoverPortion(21.8f, 30.52f, 0, 8.72f); // the room in the east
        tutorialBarrel = Leftmost(explosiveBarrel, below: 8);
        if (tutorialBarrel != null) Show(barrelHint);
    }

    static SceneObject? Leftmost(DestructableObstacleTypes type, float below = float.MaxValue) =>
        Gameplay.enemiesTracker.AllDestObstacles.Where(it => it.destructableObstacleType == type && it.Owner.Position.Y < below)
            .MinBy(it => it.Owner.Position.X)?.Owner;

    void ShowDestroySpawnerTutorial()
    {
        Show(spawnerHint);
        if (!autoaimControllerGO.IsAlive()) return;
        autoaimControllerGO.Active = true;
        autoaimControllerGO.Need<AutoaimTutorialController>().Initialize();
    }

    public void HideCrateTutorialMessages() => Hide(crateHint, delay: 0.25f);
    public void HideBarrelTutorialMessage() => Hide(barrelHint);
    public void HideDestoySpawnerTutorial() => Hide(spawnerHint);

    /// <summary>A player who has destroyed a spawner needs no lesson in aiming.</summary>
    public void IncreaseSpawnersCrushed()
    {
        if (autoaimControllerGO.IsAlive()) autoaimControllerGO.Destroy();
    }

    /// <summary>The third gate holds until the barrels before it have exploded.</summary>
    public bool CheckDamageAllowed(DestructableObstacleTypes obstacleType) =>
        obstacleType != specialWall || !shownBarrelsTutor
        || Gameplay.levelStateController.currentGameStats.GameStatistics.GetStat(GameStatistics.Stat.BarrelsExploded) >= BarrelsToExplode;
}
