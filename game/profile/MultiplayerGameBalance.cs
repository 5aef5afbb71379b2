namespace Bravura.Game;

/// <summary>How online matches are tuned. It arrives as JSON with the remote configuration; what that leaves out keeps these values.</summary>
public class MultiplayerGameBalance
{
    public float Speed = 5;
    public int Armor = 200;
    /// <summary>A health pickup restores the full hit points divided by this.</summary>
    public float HPBonusFraction = 3;
    /// <summary>Stands for the level number.</summary>
    public int LevelBalanceFactor = 35;

    /// <summary>Weapon damage, by <see cref="WeaponTypes"/>.</summary>
    public List<double> WDC = [3, 1.55, 1, 1.35, 1, 1, 2, 0.77, 0.55, 1, 1, 1, 1, 0.77, 0.74, 1];
    /// <summary>Ammunition, by <see cref="WeaponTypes"/>.</summary>
    public List<double> WAC = [.. Enumerable.Repeat(1.0, 16)];

    /// <summary>Seconds until an item spawner brings its first item, by kind of spawner.</summary>
    public List<int> IBST = [10, 3, 1, 1, 2, 5, 2, 3, 3, 3, 5, 4, 4, 1, 1, 2, 5, 2, 3, 3, 3, 5, 4, 4, 4];
    /// <summary>Seconds from a pickup to the next item, by kind of spawner.</summary>
    public List<int> BRT = [20, .. Enumerable.Repeat(15, 23)];

    // Lists that came too short count 1 for what they lack.
    public float DamageFactor(WeaponTypes weapon) => (int)weapon < WDC.Count ? (float)WDC[(int)weapon] : 1;
    public float AmmoFactor(WeaponTypes weapon) => (int)weapon < WAC.Count ? (float)WAC[(int)weapon] : 1;
}
