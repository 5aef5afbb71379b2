namespace Bravura.Game;

/// <summary>The coins and counters of the level being played. Gone with the level.</summary>
public class CurrentGameStats
{
    public int MoneyCollected { get; private set; }
    public GameStatistics GameStatistics { get; } = new(isGlobal: false);

    public void PickupMoney(int amount, bool showUIText)
    {
        MoneyCollected += amount;
        if (showUIText) Gameplay.gameplayUIController.ShowProfitText(MoneyCollected);
    }
}
