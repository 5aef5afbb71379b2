namespace Bravura.Game;

/// <summary>Knows the tanks of the other players, and puts a pulsing sign beside those whose connection is bad.</summary>
public class MultiplayerPlayersTracker
{
    const int PooledIndicators = 10;
    const float PulseSpeed = 2, LowestPulse = 0.5f; // alpha a second; alpha

    static readonly Vector3 IndicatorPositionShift = new(0.5f, 0.5f, 0);

    public class TrackedMultiplayerPlayer(PlayersTankBaseController hull)
    {
        public readonly PlayersTankBaseController PlayersTankBaseController = hull;
        public SpriteRenderer? HighPingIndicator;
        public bool IndicatorAlphaGoingUp = true;
    }

    /// <summary>In the order in which they appeared.</summary>
    public readonly List<TrackedMultiplayerPlayer> Players = [];

    readonly ObjectPool<SpriteRenderer> LagIndicators = new(Templates.NetworkPlayerLagIndicator, PooledIndicators);

    [Template("Templates/Gameplay/NetworkPlayerLagIndicator")]
    static SceneObject LagIndicator() => new("NetworkPlayerLagIndicator")
    {
        new SpriteRenderer("icon-signal") { Layer = SortingLayers.UpperHitEffects, Size = new(0.55f, 0.55f) },
    };

    public void TrackNetworkEnemy(PlayersTankBaseController hull) => Players.Add(new(hull));

    IEnumerable<PlayersTankBaseController> Tanks => Players.Select(player => player.PlayersTankBaseController);

    public PlayersTankBaseController? TankOf(RoomPlayer driver) => Tanks.FirstOrDefault(tank => tank.Driver == driver);
    public PlayersTankBaseController? TankNearestTo(Vector2 point) => Tanks.MinBy(tank => Vector2.DistanceSquared(tank.Owner.Position2D, point));

    /// <summary>As <see cref="EnemiesTracker.NearestTank"/>.</summary>
    public SceneObject? NearestTank(Vector2 from, float reach, Predicate<SceneObject> fits) =>
        EnemiesTracker.Nearest(Players, static player => player.PlayersTankBaseController.Owner, from, reach, fits);

    public void Update()
    {
        for (int i = Players.Count - 1; i >= 0; i--)
        {
            var player = Players[i];
            if (!player.PlayersTankBaseController.IsAlive())
            {
                PutIndicatorAway(player);
                Players.RemoveAt(i);
            }
            else if (player.PlayersTankBaseController.MustDisplayHighPingIndicator) Pulse(player);
            else if (player.HighPingIndicator is { Alpha: > 0 } fading) Fade(fading, up: false);
            else PutIndicatorAway(player);
        }
    }

    void Pulse(TrackedMultiplayerPlayer player)
    {
        var place = player.PlayersTankBaseController.Owner.Position + IndicatorPositionShift;
        if (player.HighPingIndicator is not { } sign)
        {
            sign = player.HighPingIndicator = LagIndicators.GetPoolItem(place);
            (sign.Alpha, player.IndicatorAlphaGoingUp) = (0, true);
        }
        sign.Owner.Position = place;
        Fade(sign, player.IndicatorAlphaGoingUp);
        player.IndicatorAlphaGoingUp = sign.Alpha < (player.IndicatorAlphaGoingUp ? 1 : LowestPulse);
    }

    static void Fade(SpriteRenderer sign, bool up) => sign.Alpha = Vectors.Towards(sign.Alpha, up ? 1 : 0, PulseSpeed * Clock.UnscaledDelta);

    void PutIndicatorAway(TrackedMultiplayerPlayer player)
    {
        if (player.HighPingIndicator is { } sign) LagIndicators.ReturnPoolItem(sign);
        player.HighPingIndicator = null;
    }
}
