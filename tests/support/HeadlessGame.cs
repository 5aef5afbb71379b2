using System.Numerics;
using SkiaSharp;

namespace Bravura.Tests;

/// <summary>The whole game without a window. Starts from nothing, and fails the test on any logged error that was not expected.</summary>
public sealed class HeadlessGame : IDisposable
{
    readonly List<string> errors = [], expected = [];
    readonly string realLevels = LevelFiles.Folder;

    public HeadlessGame(int seed = 1, bool tilted = false)
    {
        Launch(seed, DateTimeOffset.UnixEpoch.AddYears(50), keepFiles: false);
        TankGame.TiltedAtStart = tilted;
    }

    /// <summary>The program is killed and started again. Only its files, its window and the time of day are left.</summary>
    public void Restart(int seed = 1, bool untilMenu = true, Action? beforeStart = null)
    {
        var (dial, window) = (Netplay.Dial, Screen.Size);
        Launch(seed, Clock.Wall.GetUtcNow(), keepFiles: true);
        (Netplay.Dial, Screen.Size) = (dial, window);
        beforeStart?.Invoke();
        if (untilMenu) Boot();
        else Load(Scenes.SCENECODE_GAMELOADING);
    }

    void Launch(int seed, DateTimeOffset now, bool keepFiles)
    {
        StopListening();
        GameLoop.Reset(seed, keepFiles);
        FirstValues.PutBack();
        Clock.Wall = new FrameTime(now);
        TankGame.Prepare();
        Blueprints.Read(typeof(HeadlessGame).Assembly);
        PhysicsLayers.InitializePhysicsLayers();
        LayerMasks.InitializeLayerMasks();
        Device.MemoryMegabytes = 2048; // ads and effects depend on it
        LevelBuilder.SecretRoomChance = 0;
        Log.Written += Hear;
        Web.Started += Notice;
    }

    void StopListening()
    {
        Log.Written -= Hear;
        Web.Started -= Notice;
    }

    /// <summary>All that were logged so far.</summary>
    public IReadOnlyList<string> Errors => errors;

    void Hear(bool isError, string text)
    {
        if (isError) errors.Add(text);
    }

    public void Frames(int count)
    {
        for (int i = 0; i < count; i++)
        {
            OwnFrame();
            AfterFrame?.Invoke();
        }
    }

    /// <summary>Simulated seconds pass too fast to wait in, so a frame begins only when all web requests have their answers.</summary>
    public void OwnFrame()
    {
        while (answersUnderWay.TryDequeue(out var answer)) answer.Wait();
        GameLoop.Frame();
        if (film != null && --framesToNextPicture <= 0) TakePicture();
    }

    // --- online ---

    readonly Queue<Task> answersUnderWay = [];

    /// <summary>All web requests so far, answered or not.</summary>
    public List<WebCall> Requests { get; } = [];
    /// <summary>Called after each frame. Through it, a <see cref="Party"/> lets its network and its other games keep step.</summary>
    public Action? AfterFrame { get; set; }

    void Notice(WebCall request, Task answer)
    {
        Requests.Add(request);
        answersUnderWay.Enqueue(answer);
    }

    /// <summary>As if started with "--server". Without this, requests and connections fail at once.</summary>
    public void UseServer(string address)
    {
        HomeServer.Choose(HomeServer.Parse(address)!);
        AsyncRestCaller.Defaults();
    }

    /// <summary>The answers to such requests do not reach the game until this is called again.</summary>
    public void HoldBackAnswers(Predicate<WebCall>? which) => Web.HoldBack = which;

    // --- film ---

    readonly List<SKBitmap> pictures = [];
    string? film;
    int framesBetweenPictures, framesToNextPicture, mostPictures;

    /// <summary>From now on keeps a picture every so many seconds. The next film or the test's end saves them side by side in this PNG file.</summary>
    /// <param name="atMost">With more pictures than this, every second one is dropped, and new ones come half as often.</param>
    public void Film(string? file, float every = 1, int atMost = int.MaxValue)
    {
        if (film != null && pictures.Count > 0) FilmStrip.Save(pictures, film);
        pictures.Clear();
        (film, framesBetweenPictures, framesToNextPicture) = (file, (int)(every / Clock.FrameLength), 0);
        mostPictures = atMost;
    }

    void TakePicture()
    {
        pictures.Add(Painter.Shot());
        if (pictures.Count > mostPictures)
        {
            for (int i = 1; i < pictures.Count; i++) pictures.RemoveAt(i);
            framesBetweenPictures *= 2;
        }
        framesToNextPicture = framesBetweenPictures;
    }

    public void Run(float seconds) => Frames((int)MathF.Round(seconds / Clock.FrameLength));

    /// <summary>Runs until it is so; fails after too long a time.</summary>
    public void RunUntil(Func<bool> done, float atMost = 10)
    {
        for (float time = 0; !done(); time += Clock.FrameLength)
        {
            Assert.True(time < atMost, $"It did not happen within {atMost} s");
            Frames(1);
        }
    }

    public SceneObject Spawn(string path, Vector2 at = default, float rotation = 0)
    {
        var tree = Blueprints.Build(path);
        Assert.True(tree != null, $"There is no template '{path}'");
        return Stage.Spawn(tree!, at.AtZ(0), rotation);
    }

    public SceneObject Spawn(SceneObject tree) => Stage.Spawn(tree);
    public SceneObject Spawn(SceneObject tree, Vector2 at, float rotation = 0) => Stage.Spawn(tree, at.AtZ(0), rotation);

    /// <summary>Starts the app as a player does, up to the main menu.</summary>
    public void Boot()
    {
        Load(Scenes.SCENECODE_GAMELOADING);
        this.WaitForScene(Scenes.SCENECODE_MAINMENU);
        Run(0.2f); // fades in
    }

    /// <summary>Changes the scene and starts it.</summary>
    public void Load(string scene)
    {
        Stage.Load(scene);
        Frames(2);
    }

    /// <summary>
    /// Boots the game and starts a campaign level, up to the moment in which everything stands and the player may drive. It hides no secret
    /// room, and skips the perks.
    /// </summary>
    public void StartLevel(int number = 1, GameplayMode mode = GameplayMode.RegularLevel, bool untilBuilt = true)
    {
        if (!GlobalCommons.instance.IsAlive()) Boot();
        (App.gameplayMode, App.SelectedLevel) = (mode, number);
        Load(Scenes.SCENECODE_GAMEPLAY);
        if (!untilBuilt) return;
        RunUntil(() => Gameplay.LevelFullyInitialized);
        SkipPerks();
    }

    /// <summary>Gets past the choice of a perk, if it is open.</summary>
    public void SkipPerks()
    {
        Stage.First<PerkSelectionDialogController>()?.Owner.Need<Button>("SkipButton").Click();
        RunUntil(() => !PerkSelectionDialogController.DialogIsOpen);
    }

    /// <summary>The same with a level of the test's own, in place of level 1: the top row first, as in assets/levels.
    /// Without foes it would be won at once, so it has a goal out of reach. Take that away to let it be won.</summary>
    public void StartLevel(params string[] rows)
    {
        if (!GlobalCommons.instance.IsAlive()) Boot();
        App.levelsContainer.oldAllLevels.allLevels[0] = [.. rows.Reverse()];
        StartLevel();
        Gameplay.levelGoalTransform ??= new("Goal", x: -1000);
    }

    /// <summary>Until the test ends, the game finds these in place of assets/levels.</summary>
    public void UseOnlyLevelFiles(params (string Name, string Text)[] files)
    {
        LevelFiles.Folder = Path.Combine(DataFolder.Path, "own-levels");
        Directory.CreateDirectory(Path.Combine(LevelFiles.Folder, "switches"));
        foreach (var (name, text) in files) File.WriteAllText(Path.Combine(LevelFiles.Folder, name), text);
    }

    /// <summary>Taps the active button of that name where it stands; fails if something else takes the tap.</summary>
    public void Click(string name)
    {
        var button = Stage.Find<Button>(name);
        Assert.True(button != null, $"There is no active button '{name}', only: {string.Join(", ", Stage.All<Button>().Select(b => b.Owner.Name))}");
        bool clicked = false;
        void Notice() => clicked = true;
        button!.Clicked += Notice;
        var at = button.Owner.Need<Rect>().ScreenPosition;
        Tap(at);
        button.Clicked -= Notice;
        if (clicked) return;
        var hit = new List<Widget>();
        Taps.At(at, hit);
        Assert.Fail($"'{name}' took no click at {at}. There, top first: {string.Join(", ", hit.Select(widget => widget.Owner.Path))}");
    }

    /// <summary>A finger goes down and up at a point of the screen, in pixels from the lower left corner.</summary>
    public void Tap(Vector2 point, int finger = 1)
    {
        Controls.SetTouch(finger, point, down: true);
        Frames(1);
        Controls.SetTouch(finger, point, down: false);
        Frames(1);
    }

    public void Press(Key key)
    {
        Controls.SetKey(key, down: true);
        Frames(1);
        Controls.SetKey(key, down: false);
        Frames(1);
    }

    /// <summary>An error with this text must be logged before the test ends.</summary>
    public void Expect(string partOfError) => expected.Add(partOfError);

    public void Dispose()
    {
        Film(null);
        GameLoop.Reset(); // what ends now may log errors too
        StopListening();
        LevelFiles.Folder = realLevels;
        foreach (var part in expected) Assert.True(errors.RemoveAll(error => error.Contains(part)) > 0, $"No error was logged with '{part}'");
        Assert.True(errors.Count == 0, string.Join("\n", errors));
    }
}
