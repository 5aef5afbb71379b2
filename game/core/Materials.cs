namespace Bravura.Game;

/// <summary>Ways of drawing that many things share.</summary>
public static class Materials
{
    /// <summary>The cones of what enemies see; each season has its colour.</summary>
    public static readonly Material FieldOfViewMaterial = new("FieldOfView");
    /// <summary>The cone before the player's turret.</summary>
    public static readonly Material PlayerAimMaterial = new("PlayerAim") { Tint = Color.Cream.WithAlpha(InitialPlayerAimMaterialAlpha) };
    public const float InitialPlayerAimMaterialAlpha = 0.26f;
}
