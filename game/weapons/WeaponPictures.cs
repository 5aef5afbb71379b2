namespace Bravura.Game;

public static class WeaponPictures
{
    /// <summary>How the names of pictures write a weapon: "homing-rocket".</summary>
    public static string PictureName(this WeaponTypes weapon) =>
        string.Concat(weapon.ToString().Select(c => char.IsUpper(c) ? $"-{char.ToLowerInvariant(c)}" : $"{c}"));
}
