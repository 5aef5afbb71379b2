namespace Bravura.Game;

/// <summary>Sparks where a finger taps on a menu.</summary>
public class UIClicksAnimator : Component;
