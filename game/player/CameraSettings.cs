namespace Bravura.Game;

/// <summary>Where the eye of the tilted look stands against its target, and how wide it opens. Angles are degrees.</summary>
public sealed record CameraSettings(float cameraRotation, float positionYMod, float positionY, float fov, float zoomOutFov, float playerDeadFov);
