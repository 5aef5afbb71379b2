namespace Bravura.Game;

using static LittleTarget.TargetTypes;
using static GameStatistics.Stat;

/// <summary>
/// Small objectives that run on across levels, one at a time. Each pays a bonus; after seven kinds they come again, larger.
/// </summary>
public class LittleTargetsTracker
{
    const int FIRST_TARGET_BONUS = 50;

    // The first cycle asks for this many, every later one for as many more.
    static readonly (LittleTarget.TargetTypes Kind, GameStatistics.Stat Counted, int Needed)[] Cycle =
    [
        (CollectCoins, CoinsCollected, 30),
        (DestroySpawners, SpawnersDestroyed, 1),
        (DestroyTanks, TanksDestroyed, 6),
        (DestroyCrates, BonusCratesPopped, 6),
        (DestroyBricks, WallsDestroyed, 1),
        (ExplodeBarrels, BarrelsExploded, 2),
        (DestroyTowers, TowersDestroyed, 1),
    ];

    public int CurrentTargetIndex;
    /// <summary>How much of the current target is done.</summary>
    public int CurrentTargetValue;
    public int CurrentLittleTargetCoinsBonus = FIRST_TARGET_BONUS;
    /// <summary>What the target reached last has paid.</summary>
    public int PrevLittleTargetCoinsBonus { get; private set; }

    public LittleTarget CurrentTarget => GetLittleTargetForIndex(CurrentTargetIndex);
    public LittleTarget PreviousTarget => GetLittleTargetForIndex(CurrentTargetIndex - 1);

    public LittleTarget GetLittleTargetForIndex(int index)
    {
        var (kind, _, needed) = Cycle[index % Cycle.Length];
        return new(kind, needed * (1 + index / Cycle.Length));
    }

    /// <summary>Counts the level just played; true if it has reached the target.</summary>
    public bool ProcessAfterLevelCheck()
    {
        if (Mode is GameplayMode.TutorialLevel
            or GameplayMode.CustomLevel or GameplayMode.EditorLevel) return false;

        var counted = Cycle[CurrentTargetIndex % Cycle.Length].Counted;
        CurrentTargetValue += Gameplay.levelStateController.currentGameStats!.GameStatistics.GetStat(counted);
        if (CurrentTargetValue < CurrentTarget.valueNeeded) return false;

        PrevLittleTargetCoinsBonus = CurrentLittleTargetCoinsBonus;
        Profile.IncreaseMoney(PrevLittleTargetCoinsBonus);
        CurrentTargetValue = 0;
        CurrentTargetIndex++;
        int nextBonus = (int)MathF.Ceiling(Dice.Range(1.33f, 1.66f) * Profile.MaxLevelIncome);
        CurrentLittleTargetCoinsBonus = Math.Max(CurrentLittleTargetCoinsBonus, nextBonus);
        return true;
    }
}
