namespace Bravura.Game;

/// <summary>Teaches to drive, until the tank has gone a little way.</summary>
public class MoveTutorialController() : StickTutorialController("Move", "TutorialTouchCenter")
{
    const float DistanceToGo = 5;

    Vector2? lastPlayerPosition;
    float playerDistanceTravelled;

    protected override TouchController? Stick => Gameplay.touchesController.MoveTouchController;

    protected override void Update()
    {
        if (lastPlayerPosition == null && Player is { PlayerActive: true } tank)
        {
            lastPlayerPosition = tank.TankBase.Position2D;
            StartRoutine(Teach(slidersAfter: 0.3f));
        }
        base.Update();
    }

    protected override void CheckLesson(bool stickHeld)
    {
        var now = Player.TankBase.Position2D;
        playerDistanceTravelled += Vector2.Distance(lastPlayerPosition!.Value, now);
        lastPlayerPosition = now;
        tutorialCompleted |= playerDistanceTravelled >= DistanceToGo;
    }

    protected override void Finish() => Stage.First<ShootTutorialController>()?.Activate();

    [Template("Templates/Tutorial/GUI/MoveTutorial")]
    static SceneObject Overlay()
    {
        var panel = TutorialPanels.Panel("TutorialBG", "Move", right: false);
        if (Device.HasKeyboard)
            panel.Add(Looks.Image("MoveTutorialTouch", new("C", 0, -42, 160, 110), KeyLegend.Azerty ? "touch-keys-azerty" : "touch-keys"));
        else
        {
            panel.Add(Looks.Image("TutorialTouchCenter", new("C", 0, -40, 132, 132), "touch-ring"));
            panel.Add(Looks.Image("MoveTutorialTouch", new("C/T", 0, -34, 84, 112), "touch-thumb"));
        }
        return TutorialPanels.Overlay("MoveTutorial", new MoveTutorialController(), panel);
    }
}
