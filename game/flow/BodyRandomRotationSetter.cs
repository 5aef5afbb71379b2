namespace Bravura.Game;

public static class BodyRandomRotationSetter
{
    /// <summary>Turns a tank to any side at the start.</summary>
    public static void RandomlyRotate(SceneObject it) => it.Rotation = Dice.Range(0f, 360f);
}
