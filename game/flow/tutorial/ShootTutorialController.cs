namespace Bravura.Game;

/// <summary>Teaches to shoot, until the player has done so for a moment. Before this lesson the tank does not fire.</summary>
public class ShootTutorialController() : StickTutorialController("Shoot", "ShootTutorialTouchCenter")
{
    const float TimeToShoot = 1.33f; // seconds

    float totalShootingTime;

    protected override TouchController? Stick => Gameplay.touchesController.ShootTouchController;

    protected override void Started()
    {
        base.Started();
        if (!IsNeeded) Gameplay.tutorialController?.ShootingEnabled = true;
    }

    /// <summary>Starts the lesson, when the player has learned to drive.</summary>
    public void Activate() => StartRoutine(Teach(slidersAfter: 0));

    protected override void BackgroundShown() => Gameplay.tutorialController!.ShootingEnabled = true;

    protected override void CheckLesson(bool stickHeld)
    {
        if (stickHeld) totalShootingTime += Clock.Delta;
        tutorialCompleted |= totalShootingTime > TimeToShoot || !Device.HasTouchScreen;
    }

    protected override void Finish()
    {
        Gameplay.tutorialController!.ShowDestroyBlocksTutorial();
        Gameplay.gameplayUIController.ShowBinocularsButton();
    }

    [Template("Templates/Tutorial/GUI/ShootTutorial")]
    static SceneObject Overlay()
    {
        var panel = TutorialPanels.Panel("ShootTutorialBG", "Shoot", right: true);
        bool fixedSticks = GlobalCommons.instance.IsAlive() && Profile.UseStaticControls; // they show where to press
        if (Device.HasKeyboard)
        {
            panel.Add(Looks.Image("ShootTutorialTouchCenter", new("C", 0, -44, 116, 116), "touch-ring"));
            panel.Add(Looks.Image("ShootTutorialTouch", new("C", 0, -44, 51, 68), "touch-mouse"));
        }
        else if (!fixedSticks)
        {
            panel.Add(Looks.Image("ShootTutorialTouchCenter", new("C", 0, -40, 132, 132), "touch-ring"));
            panel.Add(Looks.Image("ShootTutorialTouch", new("C/T", 0, -34, 84, 112), "touch-thumb"));
        }
        return TutorialPanels.Overlay("ShootTutorial", new ShootTutorialController(), panel);
    }
}
