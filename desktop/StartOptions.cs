using System.Globalization;
using Bravura.Game;

namespace Bravura.Desktop;

/// <summary>What the player, or somebody who develops the game, asks for at the start.</summary>
sealed class StartOptions
{
    public const string Help = """
        ./play                      starts the game
          --scene NAME              in this scene
          --level N                 in this level; 0 is the first lesson
          --switches                with the versions of levels that have switches, lasers and presses
          --look flat|tilted        in this look, from now on
          --language xx             in this language (en, de, ja ...), this time
          --fullscreen              fills the screen; F11 does it too
          --size 1280x720           pixels of the window or picture
          --data FOLDER             keeps saved games there; each window needs its own
          --server HOST[:PORT]      plays online on a friend's server, not on this machine's own
          --dev                     with the tools of developers
          --seed N                  the same chances each time

          --shot FILE.png           makes a picture and ends; the saved game stays as it is
          --seconds T               after so much play
          --film N                  as N moments of that time, side by side
          --headless                without any window or display
          --bench                   measures speed and ends; with --level N in that level

          --audit FIRST-LAST        checks these community levels, and disables those that cannot be played (needs an admin)
          --audit-folder FOLDER     leaves the report there, not beside the saved games
        """;

    public string? Scene, Shot, Data, Language;
    public Uri? Server;
    public (int First, int Last)? Audit;
    public string? AuditFolder;
    public int? Level, Seed;
    public bool? Tilted;
    public float Seconds = 1;
    public int Film = 1;
    public bool Headless, Dev, Bench, FullScreen, Switches, ShowHelp;
    public Vector2? Size;

    /// <summary>Pictures and measurements save nothing and wake no server.</summary>
    public bool IsPlayed => Shot == null && !Bench;

    public static StartOptions Parse(string[] arguments)
    {
        var options = new StartOptions();
        for (int i = 0; i < arguments.Length; i++)
        {
            string name = arguments[i];
            string Next() => i + 1 < arguments.Length ? arguments[++i] : throw new FormatException($"{name} needs a value");
            float Number() => float.TryParse(Next(), CultureInfo.InvariantCulture, out float value)
                ? value
                : throw new FormatException($"{name} needs a number");
            switch (name)
            {
                case "--scene": options.Scene = Next(); break;
                case "--level": options.Level = (int)Number(); break;
                case "--look": options.Tilted = ParseLook(Next()); break;
                case "--seed": options.Seed = (int)Number(); break;
                case "--seconds": options.Seconds = Number(); break;
                case "--shot": options.Shot = Next(); break;
                case "--film": options.Film = Math.Clamp((int)Number(), 1, 100); break;
                case "--size": options.Size = ParseSize(Next()); break;
                case "--data": options.Data = Next() is { Length: > 0 } folder ? folder : throw new FormatException("--data needs a folder"); break;
                case "--server": options.Server = HomeServer.Parse(Next()) ?? throw new FormatException("--server needs HOST or HOST:PORT"); break;
                case "--language": options.Language = Next(); break;
                case "--headless": options.Headless = true; break;
                case "--switches": options.Switches = true; break;
                case "--audit": options.Audit = ParseRange(Next()); break;
                case "--audit-folder": options.AuditFolder = Next(); break;
                case "--dev": options.Dev = true; break;
                case "--bench": options.Bench = true; break;
                case "--fullscreen": options.FullScreen = true; break;
                case "--help" or "-h": options.ShowHelp = true; break;
                default: throw new FormatException($"Unknown option {name}. ./play --help lists them all");
            }
        }
        if (options.Level is < 0 or > LevelsContainer.LevelsCount) throw new FormatException($"--level needs a number from 0 to {LevelsContainer.LevelsCount}");
        if (options.Headless && options.Shot == null) throw new FormatException("--headless needs --shot FILE.png");
        return options;
    }

    static bool ParseLook(string look) => look is "flat" or "tilted" ? look == "tilted" : throw new FormatException("--look needs flat or tilted");

    static (int, int) ParseRange(string text) =>
        text.Split('-') is [var from, var to] && int.TryParse(from, out int first) && int.TryParse(to, out int last) && first <= last
            ? (first, last)
            : throw new FormatException("--audit needs two ids such as 1-200");

    static Vector2 ParseSize(string text)
    {
        var sides = text.Split('x');
        if (sides.Length == 2 && int.TryParse(sides[0], out int width) && int.TryParse(sides[1], out int height)
            && width is >= 160 and <= 8000 && height is >= 120 and <= 8000) return new(width, height);
        throw new FormatException("--size needs two numbers such as 1280x720");
    }
}
