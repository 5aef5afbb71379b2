namespace Bravura.Game;

/// <summary>The goal of a level that has one: it turns and beats until the player is there.</summary>
public class LevelGoalController : Component
{
    const float rotationSpeed = -150; // degrees per second

    protected override void Started() => Owner.ScaleTo(Owner.LocalScale * 1.2f, 0.5f).Ease(Ease.InOutSine).Loop(-1, yoyo: true);

    protected override void Update() => Owner.Rotation += rotationSpeed * Clock.Delta;

    public void OnGoalReached()
    {
        Sound.StopMusic();
        Owner.Active = false;
        Sound.playGameplaySound(Sounds.LevelGoalReached);
    }

    [Template("Templates/LevelGoal2D")]
    static SceneObject Goal() => new("LevelGoal2D") { new SpriteRenderer("level-goal") { Layer = SortingLayers.Bonuses }, new LevelGoalController() };
}
