using System.Numerics;
using static Bravura.Game.GlobalCommons;

namespace Bravura.Tests;

public sealed class TutorialTests : IDisposable
{
    public enum Scheme { MouseAndKeys, Thumbs, FixedSticks, Taps, TapsWithMouse }

    readonly HeadlessGame game = new();

    public void Dispose() => game.Dispose();

    static Vector2 Tank => Player.TankBase.Position2D;

    /// <summary>Gates, barrels and spawners in the order in which a player meets them, by column and row.</summary>
    static readonly Vector2[] theWay =
    [
        new(8, 4), new(20, 4), new(23, 4), new(24, 3), new(25, 4), new(24, 5), new(24, 9), new(24, 23), new(13, 17), new(3, 16), new(3, 21),
    ];

    /// <summary>From the first lesson to the results, with nothing but fingers, mouse and keys.</summary>
    [Theory]
    [InlineData(Scheme.MouseAndKeys), InlineData(Scheme.Thumbs), InlineData(Scheme.FixedSticks), InlineData(Scheme.Taps)]
    [InlineData(Scheme.MouseAndKeys, true), InlineData(Scheme.Taps, true)]
    public void A_new_player_gets_through_the_tutorial_with_any_controls(Scheme scheme, bool tilted = false)
    {
        TankGame.TiltedAtStart = tilted;
        Device.HasKeyboard = scheme == Scheme.MouseAndKeys;
        game.Boot();
        (Profile.UseStaticControls, Profile.SimpleControlsChosen) = (scheme == Scheme.FixedSticks, scheme == Scheme.Taps);
        game.StartLevel(mode: GameplayMode.TutorialLevel);
        PlayThrough(game, scheme);
        Assert.Equal(1, Player.HPPercentage); // in the tutorial, hits cost no health
        Assert.Equal(WeaponTypes.triple, Gameplay.weaponsController.selectedWeapon);
        game.Run(0.1f);
        Assert.True(Profile.TutorialCompleted);
        Assert.True(Profile.Money >= PlayerBalance.WeaponsUpgradesCost[(int)WeaponTypes.machinegun][1]);
    }

    /// <summary>Until the results are shown.</summary>
    internal static void PlayThrough(HeadlessGame game, Scheme scheme)
    {
        for (int frame = 0; !Gameplay.levelStateController.GameplayStopped; frame++)
        {
            Assert.True(frame < 60 * 200,
                $"Stuck at {Tank / GRID_SIZE} on the way to {NextTarget()?.Path} {NextTarget()?.Position2D / GRID_SIZE}, "
                + $"{Gameplay.enemiesTracker.AllEnemies.Count} enemies left");
            Play(scheme, frame);
            game.Frames(1);
        }
        Controls.ReleaseAll();
    }

    static SceneObject? NextTarget()
    {
        var tracker = Gameplay.enemiesTracker;
        var foes = tracker.AllEnemies.Select(it => it.TankBase).OrderBy(it => Vector2.Distance(it.Position2D, Tank)).ToList();
        if (foes.Find(CanBeShot) is { } foe) return foe;
        var things = tracker.AllDestObstacles.Select(it => it.Owner).Concat(tracker.AllSpawners.Select(it => it.Owner))
            .Where(it => it.IsAlive()).ToList();
        if (Mode != GameplayMode.TutorialLevel) // whatever is nearest
            return things.Concat(foes).OrderByDescending(CanBeShot).ThenBy(it => Vector2.Distance(it.Position2D, Tank)).FirstOrDefault();
        var next = theWay.Select(cell => things.Find(it => Vector2.Distance(it.Position2D / GRID_SIZE, cell) < 0.3f))
            .FirstOrDefault(it => it != null) ?? foes.FirstOrDefault();
        if (next == null || CanBeShot(next) || StepTowards(next) != null) return next;
        // A blast has thrown a crate in the way
        return things.Where(it => StepTowards(it) != null).MinBy(it => Vector2.Distance(it.Position2D, next.Position2D));
    }

    static Vector2? StepTowards(SceneObject it) => Gameplay.PathController.GetPath(Tank.AtZ(0), it.Position, true, true, false, 1000, false)?[0];

    static bool CanBeShot(SceneObject it) => Vector2.Distance(it.Position2D, Tank) < 4.5f && AutoAimHelper.CheckTargetPositionEligible(it.Position, it);

    static void Play(Scheme scheme, int frame)
    {
        var target = NextTarget();
        Vector2? shoot = null, drive = null;
        if (Gameplay.tutorialController is { ShootingEnabled: false }) drive = new Vector2(4, frame / 60 % 2 == 0 ? 6 : 3) * GRID_SIZE; // the first lesson
        else if (target != null && CanBeShot(target)) shoot = target.Position2D;
        else if (target != null) drive = StepTowards(target);

        switch (scheme)
        {
            case Scheme.MouseAndKeys:
                var way = drive - Tank ?? default;
                foreach (var (key, held) in (ReadOnlySpan<(Key, bool)>)[(Key.A, way.X < -0.1f),
                    (Key.D, way.X > 0.1f), (Key.S, way.Y < -0.1f), (Key.W, way.Y > 0.1f)]) Controls.SetKey(key, held);
                Controls.SetPointer(Camera.Main!.WorldToScreen((shoot ?? Tank).AtZ(0)), shoot != null);
                break;
            case Scheme.Taps or Scheme.TapsWithMouse:
                bool down = frame % 30 < 3;
                int finger = scheme == Scheme.Taps ? 1 : Controls.MouseFinger;
                if ((shoot ?? drive) is { } point) Controls.SetTouch(finger, Camera.Main!.WorldToScreen(point.AtZ(0)), down);
                break;
            default:
                Push(1, Gameplay.touchesController.MoveTouchController!, new(0.15f, 0.35f), drive);
                Push(2, Gameplay.touchesController.ShootTouchController!, new(0.85f, 0.35f), shoot);
                break;
        }
    }

    /// <summary>A thumb lands on its stick, pushes it towards a point of the level, and leaves when there is none.</summary>
    static void Push(int thumb, TouchController stick, Vector2 place, Vector2? towards)
    {
        var center = (stick as StationeryAnalogTouchController)?.Center ?? place * Screen.Size;
        bool held = stick.TouchID == thumb;
        Controls.SetTouch(thumb, center + (held && towards is { } point ? (point - Tank).Unit() * App.AnalogMax : default), towards != null);
    }

    [Fact]
    public void The_third_gate_holds_until_four_barrels_have_burst()
    {
        game.StartLevel(mode: GameplayMode.TutorialLevel);
        for (int walls = 0; walls < 6; walls++) Gameplay.tutorialController!.IncreaseSpecialGatesCrashed();
        var gate = Gameplay.enemiesTracker.AllDestObstacles.First(it => it.destructableObstacleType == DestructableObstacleTypes.specialWall);
        for (int barrels = 0; barrels <= 4; barrels++)
        {
            gate.ApplyDamage(1e6f, DamageTypes.bulletDamage);
            game.Frames(2);
            Assert.Equal(barrels < 4, gate.IsAlive());
            Profile.GameStatistics.IncreaseStat(GameStatistics.Stat.BarrelsExploded);
        }
    }
}
