namespace Bravura.Game;

/// <summary>Takes all taps while a request is under way. Whoever spawns it must also end it.</summary>
public class InputLockerController : Component
{
    public static InputLockerController SpawnLocker(float coverAlpha = 0, bool showSpinner = false)
    {
        var locker = Templates.InputLocker.Spawn(Screens.Root);
        locker.Need<Picture>("CoverImage").Alpha = coverAlpha;
        if (showSpinner) LoadingSpinnerController.InstantiateNewSpinner(locker).Show();
        return locker.Need<InputLockerController>();
    }

    public void DestroyLocker() => Owner.Destroy();

    [Template("Templates/UI/InputLocker")]
    static SceneObject InputLocker() => new("InputLocker") { new Rect("all"), new InputLockerController(), Looks.Dim("CoverImage", 0) };
}
