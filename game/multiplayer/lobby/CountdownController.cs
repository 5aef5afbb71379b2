namespace Bravura.Game;

/// <summary>Waits a second, shows 5 to 1 a second apart, and is over a second after the last.</summary>
public class CountdownController
{
    readonly TimeSpan InitTimestamp = Clock.Elapsed;
    int CurrentCountdownIndex = 1, CountdownFrom = 5;

    public bool IsCompleted => CountdownFrom == -1;

    public void Update()
    {
        if (IsCompleted || (Clock.Elapsed - InitTimestamp).TotalSeconds <= CurrentCountdownIndex) return;
        if (CountdownFrom > 0) CountdownNumeralController.SpawnNumeral(CountdownFrom);
        CurrentCountdownIndex++;
        CountdownFrom--;
    }
}
