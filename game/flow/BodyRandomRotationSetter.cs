namespace Bravura.Game;

/// <summary>Turns its object to any side at the start.</summary>
public class BodyRandomRotationSetter : Component
{
    public static void RandomlyRotate(SceneObject it) => it.Rotation = Dice.Range(0f, 360f);
    protected override void Started() => RandomlyRotate(Owner);
}
