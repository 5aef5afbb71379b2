namespace Bravura.Game;

/// <summary>Versions as single numbers that can be compared.</summary>
public static class VersionExtensions
{
    /// <summary>"1.12.3" is 1012003; a text that is no version is 0.</summary>
    public static int ToInt(string version) => Version.TryParse(version, out var parsed) ? ToInt(parsed) : 0;

    public static int ToInt(this Version version) => version.Major * 1000000 + version.Minor * 1000 + version.Build; // a missing build counts as -1
}
