using System.Globalization;
using System.Reflection;
using System.Runtime.InteropServices;

namespace Bravura.Game;

/// <summary>The machine that the game runs on. The game was made for phones: on a computer, the window stands in for one.</summary>
public static class Device
{
    /// <summary>Version of the game: "major.minor.build".</summary>
    public static string Version { get; } = typeof(Device).Assembly.GetName().Version!.ToString(3);
    public static string Model { get; } = RuntimeInformation.OSDescription;
    public static int MemoryMegabytes { get; set; } = (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);
    /// <summary>True on a computer too, where mouse and keys act as fingers. Without a touch screen, levels are played with keys alone.</summary>
    public static bool HasTouchScreen { get; set; } = true;
    /// <summary>True on a computer: lessons and menus then explain mouse and keys.</summary>
    public static bool HasKeyboard { get; set; } = true;
    /// <summary>Name of the store that installed the game; empty, since none did.</summary>
    public const string Installer = "";

    /// <summary>Set by the window. False if no program opens the address. Call <see cref="Addresses.Open"/> instead, which refuses unsafe ones.</summary>
    public static Func<string, bool>? OpenAddress { get; set; }

    /// <summary>The language of the system, replaceable in tests.</summary>
    public static SystemLanguage Language { get; set; } = LanguageHelper.FromIsoCode(CultureInfo.CurrentUICulture.TwoLetterISOLanguageName);
}
