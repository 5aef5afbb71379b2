using System.Diagnostics;
using Bravura.Game;

namespace Bravura.Desktop;

static class Program
{
    /// <summary>Not the start of the process: that begins as ./play, which may build for a while before it becomes the game.</summary>
    public static long Started { get; private set; }

    static int Main(string[] arguments)
    {
        Started = Stopwatch.GetTimestamp();
        StartOptions options;
        try
        {
            options = StartOptions.Parse(arguments);
        }
        catch (FormatException wrong)
        {
            Refusal.Tell(wrong.Message);
            return 2;
        }
        if (options.ShowHelp)
        {
            Console.WriteLine(StartOptions.Help);
            return 0;
        }

        if (options.Data is { } folder) DataFolder.Path = folder;
        DataFolder.LeaveUntouched = !options.IsPlayed;
        if (options.IsPlayed && !FolderLock.Take())
        {
            Refusal.Tell($"The game is already running with the data folder {Path.GetFullPath(DataFolder.Path)}, "
                + "perhaps for another user or on another computer. A second window needs a folder of its own: --data FOLDER");
            return 1;
        }

        if (options.IsPlayed) ErrorFile.Begin();
        TankGame.WarmUp();
        if (options.Size is { } size) Screen.Size = size;
        if (options.Seed is { } seed)
        {
            Dice.Seed(seed);
            Clock.Wall = new FrameTime(DateTimeOffset.Now);
        }
        var shooting = options.Shot == null ? null : new Shooting(options);
        if (options.Headless)
        {
            Begin(options);
            while (!shooting!.Complete)
            {
                GameLoop.Frame();
                if (shooting.Due()) shooting.Keep(Painter.Shot());
            }
        }
        else
        {
            using var window = new GameWindow(options);
            Begin(options);
            if (options.Bench) new Bench(window, options.Level).Run();
            else window.Run(shooting);
        }
        shooting?.Save();
        return 0;
    }

    static void Begin(StartOptions options)
    {
        if (options.Server is { } server) HomeServer.Choose(server);
        else if (options.IsPlayed) LocalServer.MakeHome();
        if (options.Language is { } code) Device.Language = LanguageHelper.FromIsoCode(code);
        TankGame.LanguageIsGiven = options.Language != null;
        GlobalCommons.StartedInDevMode = options.Dev;
        if (!options.Bench) TankGame.LevelToStart = options.Level;
        TankGame.StartsWithSwitches = options.Switches;
        TankGame.TiltedAtStart = options.Bench ? false : options.Tilted;
        TankGame.Start();
        if (options.Audit is var (first, last)) DBTraverseHelper.Start(first, last, options.AuditFolder ?? DataFolder.Path);
        if (options.Bench || options.Scene == null && options.Level == null) return;
        do GameLoop.Frame(); // until the app is there
        while (Stage.SceneName is "" or Scenes.SCENECODE_GAMELOADING);
        if (options.Scene is not { } scene) return;
        try
        {
            Stage.Load(scene);
        }
        catch (MissingPartException wrong) // it lists those that exist
        {
            Console.Error.WriteLine(wrong.Message);
            Environment.Exit(2);
        }
        GameLoop.Frame();
    }
}
