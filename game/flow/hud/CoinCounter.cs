namespace Bravura.Game;

/// <summary>Counts coins up on a label, in about a second and a half. Each step ticks and throws a coin off.</summary>
public class CoinCounter
{
    const float Duration = 1.5f;

    readonly Label text;
    readonly int target, perSecond;
    readonly float coinsWidth, coinsShift;
    int shown;

    /// <summary>The coins scatter over coinsWidth times the usual width, around a point coinsShift units to the right of the text's middle.</summary>
    public CoinCounter(Label text, int target, float coinsWidth, float coinsShift = 0)
    {
        this.text = text;
        this.target = target;
        this.coinsWidth = coinsWidth;
        this.coinsShift = coinsShift;
        perSecond = Math.Max(1, (int)(target / Duration));
        text.Text = "0";
    }

    /// <summary>Outside a level, the scene's own effects.</summary>
    public EffectsSpawner? Spawner { get; init; }
    /// <summary>With blanks between the thousands.</summary>
    public bool Grouped { get; init; }

    public bool IsDone => shown >= target;

    /// <summary>One frame. True when it has just reached the last coin.</summary>
    public bool Count()
    {
        if (IsDone) return false;
        Sound.PlayCoinCountSound();
        (Spawner ?? Effects).SpawnOverUICoinFlyoffEffect(text.Owner.Position + new Vector3(coinsShift, 0, 0), coinsWidth);
        shown = Math.Min(target, shown + Math.Max(1, (int)(Clock.Delta * perSecond)));
        text.Text = Grouped ? ShopMenuController.ConvertIntToCoinsString(shown) : $"{shown}";
        return IsDone;
    }
}
