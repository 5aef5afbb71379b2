using System.Globalization;
using System.Reflection;
using System.Runtime.InteropServices;

namespace Bravura.Game;

/// <summary>What the game knows about the machine that it runs on. The window plays a phone.</summary>
public static class Device
{
    /// <summary>Version of the game: "major.minor.build".</summary>
    public static string Version { get; } = typeof(Device).Assembly.GetName().Version!.ToString(3);
    public static string Model { get; } = RuntimeInformation.OSDescription;
    public static int MemoryMegabytes { get; set; } = (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);
    /// <summary>Without one, the level is played with keys alone.</summary>
    public static bool HasTouchScreen { get; set; } = true;
    /// <summary>A computer: mouse and keys play the thumbs.</summary>
    public static bool HasKeyboard { get; set; } = true;
    /// <summary>The store that brought the game here; none did.</summary>
    public const string Installer = "";

    /// <summary>The window offers it. False if no program opens it. Only <see cref="Addresses"/> calls it, which refuses what is unsafe.</summary>
    public static Func<string, bool>? OpenAddress { get; set; }

    /// <summary>The language of the system, replaceable in tests.</summary>
    public static SystemLanguage Language { get; set; } = LanguageHelper.FromIsoCode(CultureInfo.CurrentUICulture.TwoLetterISOLanguageName);
}
