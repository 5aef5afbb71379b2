namespace Bravura.Game;

/// <summary>Takes all taps of a dialog that fades away, or of a scene that is about to change, and ends with it.</summary>
public class FadeOutLockerController : Component
{
    public static SceneObject AddLocker(SceneObject parent) => Templates.FadeOutLocker.Spawn(parent);

    [Template("Templates/UI/FadeOutLocker")]
    static SceneObject FadeOutLocker() => new("FadeOutLocker") { new Rect("all"), new FadeOutLockerController(), new Picture { Tint = Color.Clear } };
}
