using System.Diagnostics;
using static Bravura.Game.EditorLevelSelectionSceneController;

namespace Bravura.Tests;

/// <summary>
/// The real window, with the keys and the mouse of its display. It shares its data folder with a <see cref="HeadlessGame"/>, which tells
/// the test where things are on the screen.
/// </summary>
public sealed class RealWindowTests : IDisposable
{
    const int Levels = 12;
    static readonly Vector2 size = new(800, 600);

    readonly HeadlessGame game = new();
    Process? window;
    string id = "";

    static string? Program => Environment.GetEnvironmentVariable("TEST_WINDOW");

    sealed class WithDisplayFact : FactAttribute
    {
        public override string? Skip => Program == null ? "It needs a display and xdotool: .ci/real-keys runs it" : null;
    }

    public void Dispose()
    {
        if (window is { HasExited: false }) window.Kill();
        game.Dispose();
    }

    /// <summary>Pointer, wheel, letters and typing rename the last two of many levels; the very last name is saved by the close alone.</summary>
    [WithDisplayFact]
    public void Mouse_and_keys_reach_the_game_F11_fills_the_screen_and_the_close_saves()
    {
        Screen.Size = size;
        game.Boot();
        for (int i = 1; i <= Levels; i++) AddLevel(new() { Name = $"Level {i}", Date = DateTimeOffset.UnixEpoch.AddDays(-i) });
        game.Load(Scenes.SCENECODE_EDITORLEVELSELECTION);
        game.Run(1);
        Controls.Pointer = size / 2;
        Controls.Wheel = -100;
        game.Run(2);
        var field = Stage.All<TextInput>().Single(input => input.Text == $"Level {Levels - 1}").Owner.Need<Rect>().ScreenPosition;

        Open();
        string overField = $"mousemove --window {id} {field.X:0} {size.Y - field.Y:0}";
        for (int pause = 100; Saved[^2] != "First"; pause *= 2) // milliseconds: a slow machine does in one frame what comes without a pause
        {
            Assert.True(pause < 10_000, $"There are {string.Join(", ", Saved)}");
            foreach (string step in (string[])[$"{overField} click --repeat 50 5", "click 1", "key ctrl+a type First", "key Tab"])
            {
                Do(step);
                Thread.Sleep(pause);
            }
        }
        Do("type Second");
        Do("key F11");
        var screen = Do("getdisplaygeometry").Split(' ');
        WaitFor(() => Do($"getwindowgeometry --shell {id}").Contains($"WIDTH={screen[0]}\nHEIGHT={screen[1]}"), "F11 fills no screen");

        foreach (string signal in (string[])["TERM", "HUP"]) Process.Start("kill", $"-{signal} {window!.Id}").WaitForExit(); // as a logout does
        Assert.True(window!.WaitForExit(60_000));
        Assert.Equal(["First", "Second"], Saved[^2..]);
    }

    static string[] Saved =>
        [.. FileSystemHelper.LoadData<EditorLevelsSaveData>(FileSystemHelper.identificator_editorlevels)!.EditorLevels.Select(level => level.Name!)];

    void Open()
    {
        const string Options = $"--scene {Scenes.SCENECODE_EDITORLEVELSELECTION} --look flat --server 127.0.0.1:9"; // nobody serves there
        window = Start(Program!, $"{Options} --size {size.X}x{size.Y} --data {DataFolder.Path}");
        WaitFor(() => (id = Do("search --onlyvisible --name Bravura")) != "", "No window opens");
        Do($"windowfocus --sync {id}");
    }

    void WaitFor(Func<bool> done, string orElse)
    {
        for (var waited = Stopwatch.StartNew(); !done(); Thread.Sleep(50))
        {
            if (window!.HasExited) Assert.Fail($"The game has ended with {window.ExitCode}: {window.StandardError.ReadToEnd()}");
            Assert.True(waited.Elapsed.TotalSeconds < 60, orElse);
        }
    }

    static string Do(string command)
    {
        using var tool = Start("xdotool", command);
        return tool.StandardOutput.ReadToEnd().Trim();
    }

    static Process Start(string program, string options) =>
        Process.Start(new ProcessStartInfo(program, options) { RedirectStandardOutput = true, RedirectStandardError = true })!;
}
