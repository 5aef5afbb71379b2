namespace Bravura.Game;

/// <summary>The gameplay camera: follows the tank, shakes, zooms out.</summary>
public class CameraController : Component
{
    public static float SHAKE_FACTOR_DEPLETIONRATE = 30, SHAKE_ORTO_MOD = 0.04f, SHAKE_ROTATION_MOD = 0.22f;

    public bool zoomOut;
    public float initialCameraOrtoSize = 5;

    public static void ProcessInit() { }
    public static float GetDPI() => Screen.Dpi;
    public static float ScreenSizeInInches => Screen.Size.Length() / GetDPI();
    public static float GetOrthoSize() => 5;

    public void ShakeCamera(float amount, Vector3? onlyIfOnScreen = null) { }
    public void SetZoomState(bool zoomOut) => this.zoomOut = zoomOut;
    public void ToggleZoomState() => SetZoomState(!zoomOut);
    public void SetOnPlayerImmediately()
    {
        if (GameplayCommons.Instance.playersTankController?.tankBase is { } tank) Owner.Position2D = tank.Position2D;
    }

    protected override void LateUpdate() => SetOnPlayerImmediately();

    public void ResetCameraRotationAfterRevival() { }
    public float GetCameraScaleCoefficient() => 1;
    public float GetCameraDefaultScaleCoefficient() => 1;
}
