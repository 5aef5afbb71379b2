namespace Bravura.Game;

/// <summary>
/// How much another player may put into this game; anything more is ignored. No honest player gets there: with endless ammunition and
/// 15 clicks a second he has 150 mines lying; in a second he makes 8 mines or rockets, 15 beams, 51 tracers and 24 other effects, and
/// 159 when all his mines go off together. What he does in ten seconds may arrive at once, after a hitch of the line.
/// </summary>
public sealed class PlayerLimits
{
    record Limit(Func<IEnumerable<Component>> All, int MostAlive, Allowance Making);

    /// <summary>A player's tank and what it fires: so many alive; so many made at once, and then in a second.</summary>
    readonly Dictionary<string, Limit> ownThings = new()
    {
        [Templates.playerTankBaseTemplate.TemplatePath] = new(Stage.All<PlayersTankBaseController>, 1, new(1, 0)),
        [Templates.mineTemplate.TemplatePath] = new(Stage.All<Mine>, 200, new(200, 20)),
        [Templates.guidedRocketTemplate.TemplatePath] = new(Stage.All<GuidedRocket>, 4, new(200, 20)),
        [Templates.laserBeamTemplate.TemplatePath] = new(Stage.All<LaserBeam>, 4, new(300, 30)),
        [Templates.shockerBeamTemplate.TemplatePath] = new(Stage.All<ShockerBeam>, 4, new(300, 30)),
    };

    readonly Allowance tracers = new(count: 600, perSecond: 120), effects = new(count: 400, perSecond: 60);

    /// <summary>One of the <see cref="SharedTemplates"/>. Walls, crates, barrels and pickups come from the master alone.</summary>
    /// <param name="whose">None for a thing of the room.</param>
    public bool MayMake(string template, RoomPlayer? whose)
    {
        if (!ownThings.TryGetValue(template, out var limit)) return whose == null || whose.IsMaster;
        return whose != null && limit.Making.Take(whose) && limit.All().Count(it => it.Get<NetView>()?.Player == whose) < limit.MostAlive;
    }

    public bool MayShowTracers(RoomPlayer player, int count) => tracers.Take(player, count);

    /// <summary>Anything else that is only seen or heard.</summary>
    public bool MayShow(RoomPlayer player) => effects.Take(player);
}
