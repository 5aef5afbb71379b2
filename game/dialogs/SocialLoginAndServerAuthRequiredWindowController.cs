namespace Bravura.Game;

// TODO: the window, and signing in
/// <summary>The gate before everything online. Nobody has to sign in, so it stands open.</summary>
public class SocialLoginAndServerAuthRequiredWindowController : Component
{
    public static void Show(Action successCallback) => successCallback();
}
