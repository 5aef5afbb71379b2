using System.Diagnostics;
using Bravura.Game;
using nkast.Aether.Physics2D.Dynamics;
using Raylib_cs;

namespace Bravura.Desktop;

/// <summary>Measures the game's speed in its fullest state, and our own layers against the bare libraries. Prints one "name value" per line.</summary>
sealed class Bench(GameWindow window, int? level)
{
    const int Frames = 600, Enemies = 60;

    public void Run()
    {
        Print("startup_ms", UntilMenu());

        Battle(tilted: false).Print("");
        Print("peak_mb", Process.GetCurrentProcess().PeakWorkingSet64 / 1e6);
        Print("quads_ratio", QuadsRatio());
        Stage.Load("BenchField");
        for (int i = 0; i < 60; i++) GameLoop.Frame();
        Print("bodies_ratio", BodiesRatio());

        GlobalCommons._newParticleEffectsEnabled = true; // in the flat look too, to compare like with like: the tilted one always has them
        Times[] turns = [Battle(tilted: false), Battle(tilted: true), Battle(tilted: false), Battle(tilted: true)];
        turns[^1].Print("tilted_");
        Print("tilted_ratio", Math.Min(turns[1].Frame, turns[3].Frame) / Math.Min(turns[0].Frame, turns[2].Frame));
        Print("tilted_processor_ratio", (turns[1].Processor + turns[3].Processor) / (turns[0].Processor + turns[2].Processor));
    }

    /// <summary>Means for one frame, times in milliseconds. Only Frame is a median: that of update, recording and drawing together.</summary>
    /// <param name="Processor">Of all cores together; other programs disturb it least.</param>
    record Times(double Update, double Record, double Draw, double Frame, double Processor, long Bytes)
    {
        public void Print(string look)
        {
            Bench.Print(look + "sim_speed", Clock.FrameLength / (Update / 1000));
            Bench.Print(look + "update_ms", Update);
            Bench.Print(look + "record_ms", Record);
            Bench.Print(look + "draw_ms", Draw);
            Bench.Print(look + "processor_ms", Processor);
            Bench.Print(look + "alloc_bytes_frame", Bytes);
        }
    }

    Times Battle(bool tilted)
    {
        Profile.PerspectiveModeEnabled = tilted;
        StartFullLevel();
        double update = 0, record = 0, draw = 0;
        var whole = new double[Frames];
        var worked = Environment.CpuUsage.TotalTime;
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < Frames; i++)
        {
            Controls.SetPointer(Screen.Size / 2 + Angles.Direction(i) * 200, down: true); // fires all around
            Show(out double a, out double b, out double c);
            update += a;
            record += b;
            draw += c;
            whole[i] = a + b + c;
        }
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        worked = Environment.CpuUsage.TotalTime - worked;
        Controls.SetPointer(Controls.Pointer, down: false);
        Array.Sort(whole);
        return new(update / Frames, record / Frames, draw / Frames, whole[Frames / 2], worked.TotalMilliseconds / Frames, bytes / Frames);
    }

    /// <summary>The largest level, or the one asked for, with an enemy on every few cells and a player who lasts.</summary>
    void StartFullLevel()
    {
        Dice.Seed(1); // the same battle each time
        PlayerBalance.HP_COEFFICIENT = 1000;
        PerksState.LevelsCompletedRequiredForPerks = int.MaxValue;
        (App.gameplayMode, App.SelectedLevel) = level is { } number ? (GameplayMode.RegularLevel, number) : (GameplayMode.SurvivalLevel, 1);
        Stage.Load(Scenes.SCENECODE_GAMEPLAY);
        do
        {
            Show(out _, out _, out _);
            Stage.First<SurvivalModeController>()?.Remove(); // it would add enemies of its own
        }
        while (GameplayCommons.instance is not { LevelFullyInitialized: true });

        var rows = Gameplay.currentLevel;
        var free = new List<Vector3>();
        for (int y = 0; y < rows.Count; y++)
            for (int x = 0; x < rows[y].Length; x++)
                if (rows[y][x] == EditorCharsHolder.ClearChar) free.Add(new Vector3(x, y, 0) * GlobalCommons.GRID_SIZE);
        Dice.Shuffle(free);
        foreach (var place in free.Take(Enemies))
            Templates.enemyTankTemplate.Spawn(place).Need<EnemyTankController>()
                .InitializeEnemy(EnemyTankController.EnemyTypes.tank, WeaponTypes.random, isBoss: false);
        for (int i = 0; i < 1200; i++) // what is seen for the first time is painted now
        {
            GameLoop.Frame();
            Drawing.Record();
        }
    }

    static void Print(string name, double value) => Console.WriteLine(FormattableString.Invariant($"{name} {value:0.###}"));

    /// <summary>From the start of the program until the menu can be seen, at the game's own pace.</summary>
    double UntilMenu()
    {
        while (Stage.SceneName != Scenes.SCENECODE_MAINMENU)
        {
            long start = Stopwatch.GetTimestamp();
            Show(out _, out _, out _);
            double left = Clock.FrameLength - Stopwatch.GetElapsedTime(start).TotalSeconds;
            if (left > 0) Thread.Sleep(TimeSpan.FromSeconds(left));
        }
        Show(out _, out _, out _);
        return Stopwatch.GetElapsedTime(Program.Started).TotalMilliseconds;
    }

    void Show(out double update, out double record, out double draw)
    {
        update = Time(GameLoop.Frame);
        long start = Stopwatch.GetTimestamp();
        var pass = Drawing.Record();
        record = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        start = Stopwatch.GetTimestamp();
        window.Gpu.Draw(pass);
        Raylib.EndDrawing();
        draw = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    static double Time(Action action)
    {
        long start = Stopwatch.GetTimestamp();
        action();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    /// <summary>The time that the field's bodies take in our physics, divided by that of the same bodies in the bare library.</summary>
    static double BodiesRatio()
    {
        var bare = new World(new nkast.Aether.Physics2D.Common.Vector2());
        var driven = new List<nkast.Aether.Physics2D.Dynamics.Body>();
        foreach (var collider in Stage.All<Collider>())
        {
            var at = new nkast.Aether.Physics2D.Common.Vector2(collider.Owner.Position2D.X, collider.Owner.Position2D.Y);
            var body = bare.CreateBody(at, 0, collider.Body == null ? BodyType.Static : BodyType.Dynamic);
            var (from, to) = collider.Bounds;
            var fixture = collider is CircleCollider
                ? body.CreateCircle((to.X - from.X) / 2, 1)
                : body.CreateRectangle(to.X - from.X, to.Y - from.Y, 1, default);
            if (collider.Body == null) continue;
            (body.FixedRotation, body.LinearDamping, body.IsBullet, body.Mass) =
                (collider.Body.Freeze != Freeze.None, collider.Body.Drag, collider.Body.Continuous, collider.Body.Mass);
            fixture.Restitution = collider.Bounce;
            fixture.CollisionCategories = collider is CircleCollider ? Category.Cat2 : Category.Cat1; // shells do not meet each other
            fixture.CollidesWith = collider is CircleCollider ? Category.Cat1 : Category.All;
            driven.Add(body);
        }
        var ways = driven.ConvertAll(_ => Dice.InsideCircle());
        double theirs = 0, ours = 0;
        for (int step = 0; step < 600; step++)
        {
            theirs += Time(() =>
            {
                for (int i = 0; i < driven.Count; i++)
                {
                    if (step % 60 == i % 60) ways[i] = Angles.Direction(Dice.Range(0f, 360f));
                    float force = driven[i].IsBullet ? 0.05f : 12;
                    driven[i].ApplyForce(new nkast.Aether.Physics2D.Common.Vector2(ways[i].X * force, ways[i].Y * force));
                }
                bare.Step(Clock.PhysicsStep);
            });
            ours += Time(() => Physics.Advance(Clock.PhysicsStep));
        }
        return ours / theirs;
    }

    /// <summary>The time of 10,000 small sprites through our recording, divided by that of the same through the bare library.</summary>
    double QuadsRatio()
    {
        const int count = 10_000, size = 8;
        var sprite = Sprite.Need("coin");
        var pass = Drawing.Record();
        var (from, unit) = (pass.SeenFrom, 1 / pass.PixelsPerUnit);
        var places = new Vector2[count];
        for (int i = 0; i < count; i++) places[i] = new(Dice.Range(0f, Screen.Width), Dice.Range(0f, Screen.Height));

        var area = sprite.Area(size);
        var sheet = new Texture2D
        {
            Id = window.Gpu.TextureId(area.Texture), Width = Atlas.PageSize, Height = Atlas.PageSize,
            Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8,
        };
        var source = new Raylib_cs.Rectangle(area.U0 * Atlas.PageSize, area.V0 * Atlas.PageSize,
            (area.U1 - area.U0) * Atlas.PageSize, (area.V1 - area.V0) * Atlas.PageSize);
        double theirs = 0, ours = 0;
        for (int frame = 0; frame < 120; frame++)
        {
            ours += Time(() =>
            {
                pass.Clear();
                var look = new Look(0, 0, Engine.Color.White);
                foreach (var place in places)
                    pass.Draw(sprite, look, Matrix4x4.CreateTranslation((from + place * unit).AtZ(0)), 0, 0, size * unit, size * unit);
                window.Gpu.Draw(pass);
                Raylib.EndDrawing();
            });
            theirs += Time(() =>
            {
                Raylib.BeginDrawing();
                Raylib.ClearBackground(Raylib_cs.Color.Black);
                foreach (var place in places) Raylib.DrawTexturePro(sheet, source, new(place.X, place.Y, size, size), default, 0, Raylib_cs.Color.White);
                Raylib.EndDrawing();
            });
        }
        return ours / theirs;
    }
}
