namespace Bravura.Game;

/// <summary>Shows how the gun aims by itself: a small play that repeats until the first spawner has fallen or no enemy is left.</summary>
public class AutoaimTutorialController : Component
{
    const int Shots = 7;
    const float ShotTime = 0.1f, Recoil = 7, AimTurn = 48, RestTurn = -15;

    Group group = null!;
    SceneObject panel = null!;
    Picture touchCenter = null!, crosshair = null!, tankBase = null!, tankTurret = null!, thumb = null!;
    Foe first = null!, second = null!;
    bool tutorialCompleted, fullyInitialized;

    sealed class Foe(SceneObject panel, string number)
    {
        public readonly Picture Base = panel.Need<Picture>($"AutoaimTutorialEnemyTank{number}Base");
        public readonly Picture Turret = panel.Need<Picture>($"AutoaimTutorialEnemyTank{number}Turret");
        public readonly Picture Explosion = panel.Need<Picture>($"EnemyExplosion{number}");
    }

    protected override void Started()
    {
        if (!StickTutorialController.IsNeeded)
        {
            Owner.Destroy();
            return;
        }
        group = Owner.Need<Group>();
        panel = Owner.Need("AutoaimTutorialBG");
        touchCenter = panel.Need<Picture>("AutoaimTutorialTouchCenter");
        crosshair = panel.Need<Picture>("AutoaimCrosshair");
        tankBase = panel.Need<Picture>("AutoaimTutorialTankBase");
        tankTurret = panel.Need<Picture>("AutoaimTutorialTankTurret");
        thumb = panel.Need<Picture>("ThumbImage");
        (tankBase.Tint, tankTurret.Tint) =
            (PlayersTankController.ColorOf(Profile.PlayersTankBodyColor), PlayersTankController.ColorOf(Profile.PlayersTankTurretColor));
        (first, second) = (new(panel, ""), new(panel, "2"));
        TutorialPanels.Prepare(panel, "Autoaim");
        Gameplay.tutorialController!.autoaimControllerGO = Owner;
        Owner.Active = false;
    }

    /// <summary>Starts the lesson: there is something to aim at now.</summary>
    public void Initialize()
    {
        fullyInitialized = true;
        thumb.Owner.LocalRotation = RestTurn;
        var entrance = new Sequence().Append(TutorialPanels.ShowBackground(panel))
            .Append(panel.Need<Label>("AutoaimTutorialText").FadeTo(1, 0.2f))
            .Append(panel.Need<Label>("AutoaimTutoriaDescriptionlText").FadeTo(1, 0.2f))
            .Append(first.Base.FadeTo(1, 0.2f)).Join(first.Turret.FadeTo(1, 0.2f))
            .Append(second.Base.FadeTo(1, 0.2f)).Join(second.Turret.FadeTo(1, 0.2f))
            .Append(tankBase.FadeTo(1, 0.2f)).Join(tankTurret.FadeTo(1, 0.2f))
            .Append(thumb.FadeTo(1, 0.2f));
        After(0.33f, () => TutorialPanels.ActivateAllBsis(panel), unscaled: true);
        After(entrance.Length + 0.5f, StartAnimation);
    }

    void StartAnimation()
    {
        float size = crosshair.Owner.Scale;
        var play = new Sequence().Append(thumb.Owner.TurnTo(0, 0.5f))
            .Append(crosshair.Owner.ScaleTo(size * 1.2f, 0)).Join(crosshair.Rect.MoveTo(tankBase.Rect.Position, 0))
            .Append(touchCenter.FadeTo(1, 0.2f)).Join(crosshair.FadeTo(1, 0.2f)).Join(crosshair.Owner.ScaleTo(size, 0.2f));

        AimAt(first, AimTurn);
        Fire(first, recoil: new(Recoil, -Recoil));
        play.Append(first.Explosion.FadeTo(0, 0.25f)).Join(crosshair.Rect.MoveTo(second.Base.Rect.Position, 1).Ease(Ease.InOutCubic))
            .Join(tankTurret.Owner.TurnTo(-AimTurn, 1));
        Fire(second, recoil: new(-Recoil, -Recoil));
        play.Append(second.Explosion.FadeTo(0, 1)).Join(crosshair.FadeTo(0, 0.5f)).Join(tankTurret.Owner.TurnTo(0, 1))
            .Join(thumb.Owner.TurnTo(RestTurn, 0.5f)).Join(touchCenter.FadeTo(0, 0.3f))
            .Pause(0.5f);
        float back = play.Length;
        foreach (var part in (ReadOnlySpan<Picture>)[first.Base, first.Turret, second.Base, second.Turret]) play.Insert(back, part.FadeTo(1, 1));
        After(play.Length + 0.1f, StartAnimation);

        void AimAt(Foe foe, float turn) =>
            play.Append(crosshair.Rect.MoveTo(foe.Base.Rect.Position, 1).Ease(Ease.InOutCubic)).Join(tankTurret.Owner.TurnTo(turn, 1));

        void Fire(Foe foe, Vector2 recoil)
        {
            var home = tankTurret.Rect.Position;
            for (int shot = 0; shot < Shots; shot++)
                play.Append(tankTurret.Rect.MoveTo(home + recoil, 0))
                    .Append(tankTurret.Rect.MoveTo(home, ShotTime)).Join(foe.Base.Rect.Shake(ShotTime, 10)).Join(foe.Turret.Rect.Shake(ShotTime, 10));
            play.Append(foe.Base.FadeTo(0, 0)).Join(foe.Turret.FadeTo(0, 0)).Join(foe.Explosion.FadeTo(1, 0));
        }
    }

    protected override void Update()
    {
        if (!fullyInitialized) return;
        tutorialCompleted |= Gameplay.levelStateController.GameplayStopped || Gameplay.enemiesTracker.AllEnemies.Count == 0;
        bool held = Gameplay.touchesController.ShootTouchController is { ShowAutoaimCursor: true };
        if (TutorialPanels.Fade(group, held, tutorialCompleted)) Gameplay.gameplayUIController.ShowBinocularsButton();
    }

    [Template("Templates/Tutorial/GUI/AutoaimTutorial")]
    static SceneObject Overlay()
    {
        var panel = TutorialPanels.Panel("AutoaimTutorialBG", "Autoaim", right: true);
        float scale = Device.HasKeyboard ? 0.6f : 1; // a small card beside the battle needs a small picture, which nobody takes for the real one
        Vector2 tank = new(0, -70), foe = tank + new Vector2(-100, 90) * scale, foe2 = tank + new Vector2(100, 90) * scale;
        Tank("AutoaimTutorialEnemyTank", foe, "enemy-hull-machinegun", "enemy-turret-machinegun");
        Tank("AutoaimTutorialEnemyTank2", foe2, "enemy-hull-machinegun", "enemy-turret-machinegun");
        Tank("AutoaimTutorialTank", tank, "player-hull-1/player", "player-turret-machinegun/player");
        Add("EnemyExplosion", foe, 110, "flash-explosion");
        Add("EnemyExplosion2", foe2, 110, "flash-explosion");
        Add("AutoaimCrosshair", tank, 84, "crosshair");
        if (Device.HasKeyboard) // the mouse presses on the tank, a thumb anywhere
        {
            Add("AutoaimTutorialTouchCenter", tank, 130, "touch-ring");
            panel.Add(Looks.Image("ThumbImage", new("C/T", 62, -52, 39, 52), "touch-mouse"));
        }
        else
        {
            Add("AutoaimTutorialTouchCenter", new(110, -120), 84, "touch-ring");
            panel.Add(Looks.Image("ThumbImage", new("C/T", 110, -112, 66, 88), "touch-thumb"));
        }
        panel.Add(new SceneObject("AutoaimTutorialTouch") { new Rect("C"), new Picture("touch-thumb") { Alpha = 0, TakesTaps = false } });
        return TutorialPanels.Overlay("AutoaimTutorial", new AutoaimTutorialController(), panel);

        void Add(string name, Vector2 at, float size, string picture) =>
            panel.Add(Looks.Image(name, new("C", at.X, at.Y, size * scale, size * scale), picture));

        void Tank(string name, Vector2 at, string hull, string turret)
        {
            Add($"{name}Base", at, 78, hull);
            Add($"{name}Turret", at, 78, turret);
        }
    }
}
