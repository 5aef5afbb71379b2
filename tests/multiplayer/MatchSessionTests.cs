namespace Bravura.Tests;

public class MatchSessionTests
{
    [Fact]
    public void All_agree_on_map_and_weather_and_start_apart()
    {
        using var party = new Party(3, othersTilted: true);
        party.StartMatch();
        party.Game.Run(1);

        Assert.Single(party.AskAll(_ => string.Concat(Gameplay.currentLevel) + Gameplay._tilesType).Distinct());
        Assert.Single(party.AskAll(_ => Gameplay.enemiesTracker.AllDestObstacles.Count).Distinct());
        Assert.Equal(3, party.AskAll(_ => Player.TankBase.Position).Distinct().Count());
    }
}
