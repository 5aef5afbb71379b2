using Xunit.Abstractions;

namespace Bravura.Tests;

/// <summary>For a long run: "MONKEY_MINUTES=600 MONKEY_SEED=5 ./test MonkeyTests".</summary>
public sealed class MonkeyTests(ITestOutputHelper output)
{
    const float LongestStay = 30 * 60; // seconds in one scene, after which it counts as stuck

    readonly Queue<string> lastSteps = [];

    static int Setting(string name, int usually) => int.TryParse(Environment.GetEnvironmentVariable(name), out int value) ? value : usually;
    static int Frames => (int)(Setting("MONKEY_MINUTES", 6) * 60 / Clock.FrameLength);
    static int Seed => Setting("MONKEY_SEED", 1);

    /// <summary>What only grows, unless the player brings back a cloud copy or deletes a level.</summary>
    static int[] Progress =>
    [
        Profile.LevelsCompleted, Profile.WeaponsLevels.Sum(), Profile.TankArmorLevel, Profile.TankSpeedLevel,
        EditorLevelSelectionSceneController.editorLevelsSaveData.EditorLevels.Count,
    ];

    static bool MayLoseProgress => Stage.First<GamesCloudMenuController>() != null || Stage.First<EditorLevelSelectionSceneController>() != null;

    [Theory, InlineData(0, false), InlineData(24, true)]
    public void A_monkey_breaks_nothing_never_gets_stuck_and_keeps_its_progress(int levelsCompleted, bool tilted)
    {
        using var server = new TestServer(withStarterLevels: true);
        using var party = new Party(1, server.Address);
        var game = party.Game;
        var dice = new Random(Seed);
        var monkey = new Monkey(game, Seed + levelsCompleted);
        game.Boot();
        (Profile.LevelsCompleted, Profile.tutorialCompleted, Profile.PerspectiveModeEnabled) = (levelsCompleted, levelsCompleted > 0, tilted);
        Upgrades.GiveUsual(levelsCompleted + 1);
        App.SaveGame(); // the monkey may leave the game at once

        int frames = 0, starts = 1;
        var minutesIn = new SortedDictionary<string, float>();
        game.AfterFrame += () =>
        {
            string place = Stage.SceneName == Scenes.SCENECODE_GAMEPLAY ? $"{Mode}" : Stage.SceneName;
            minutesIn[place] = minutesIn.GetValueOrDefault(place) + Clock.FrameLength / 60;
            if (++frames % (60 * 3600) == 0) output.WriteLine($"Another hour; {GC.GetTotalMemory(forceFullCollection: true) >> 20} MB");
        };
        var (scene, since) = (Camera.Main, 0);
        while (frames < Frames)
        {
            var (before, mayLose) = (Progress, MayLoseProgress);
            Remember(monkey.Act());
            if (Camera.Main != scene) (scene, since) = (Camera.Main, frames);
            if (dice.Next(60) == 0) BeLucky(game);

            // Only soon after a change of scene: a restart that frees a stuck monkey would hide that a screen has no way out.
            if (GameLoop.Quitting || frames - since < 600 && dice.Next(500) == 0)
            {
                GameLoop.TellClosing();
                int money = Profile.Money;
                game.Restart(++starts, untilMenu: false);
                Remember("starts again");
                Check(Profile.Money == money, $"{money} coins became {Profile.Money}");
            }
            Check(game.Errors.Count == 0, string.Join('\n', game.Errors.Take(3)));
            Check((frames - since) * Clock.FrameLength < LongestStay, "It is stuck");
            Check(mayLose || MayLoseProgress || Progress.Zip(before).All(it => it.First >= it.Second), "Progress was lost");
            game.Requests.Clear();
        }
        output.WriteLine($"{starts} starts; minutes in: {string.Join(", ", minutesIn.Select(it => $"{it.Key} {it.Value:0.#}"))}");
    }

    [Fact]
    public void Monkeys_in_a_match_break_nothing()
    {
        using var party = new Party(3, othersTilted: true);
        party.StartMatch(seconds: 60);
        for (int step = 0; step < Frames / 200; step++)
        {
            int seed = Seed * 1_000_000 + step;
            party.Do(step % 3, game => new Monkey(game, seed).Act());
        }
    }

    /// <summary>Wins the level: a monkey alone never would, and so never see what comes after.</summary>
    void BeLucky(HeadlessGame game)
    {
        if (Stage.SceneName != Scenes.SCENECODE_GAMEPLAY || !Gameplay.LevelFullyInitialized || Mode == GameplayMode.SkirmishLevel) return;
        Remember("is lucky");
        if (Mode == GameplayMode.TutorialLevel) // the lesson has no other way out
            Gameplay.levelGoalTransform ??= Stage.Spawn(new SceneObject("Goal"), Player.TankBase.Position);
        if (Gameplay.levelGoalTransform is { } goal) Player.TankBase.Position2D = goal.Position2D;
        foreach (var foe in (IHurtable[])[.. Stage.All<EnemySpawnerController>(), .. Stage.All<EnemyTankController>()])
            foe.ApplyDamage(1e9f, DamageTypes.bulletDamage);
        game.Frames(1);
    }

    void Remember(string step)
    {
        lastSteps.Enqueue($"{step}, then in {Stage.SceneName}");
        if (lastSteps.Count > 12) lastSteps.Dequeue();
    }

    void Check(bool fine, string fault)
    {
        if (fine) return;
        string picture = Path.Combine(Path.GetTempPath(), $"monkey-{Seed}.png");
        FilmStrip.Save([Painter.Shot()], picture);
        Assert.Fail($"{fault}\nSee {picture}. Before that it\n{string.Join('\n', lastSteps)}");
    }
}
