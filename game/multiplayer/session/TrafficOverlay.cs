namespace Bravura.Game;

/// <summary>For developers: how the line to the room is doing, counted over the last second.</summary>
public class TrafficOverlay : Component
{
    const float Interval = 1; // seconds

    public required Label Figures;

    Traffic sent = Netplay.Sent, received = Netplay.Received;
    double nextCount;

    public static void Show()
    {
        var figures = new Label("", 15, TextWeight.Bold) { AlignX = -1, Wrap = false, TakesTaps = false };
        var plate = Looks.Plate();
        plate.TakesTaps = false;
        Screens.Root.Add(new SceneObject("TrafficOverlay")
        {
            new Rect("L/L", 6, 90, 220, 96), plate, new TrafficOverlay { Figures = figures },
            new SceneObject("Figures") { new Rect("all", 0, 0, -28, -16), figures },
        });
    }

    protected override void Update()
    {
        if (Clock.UnscaledTime < nextCount) return;
        nextCount = Clock.UnscaledTime + Interval;
        Owner.MoveToFront(); // a lobby covers the whole screen
        Figures.Text = !Netplay.IsConnected ? "Not connected" : $"""
            {Netplay.Region}: {Netplay.RoundTrip} ms round trip
            {Netplay.Players.Count} in the room{(Netplay.IsMaster ? ", I am master" : "")}
            out {Rate(Netplay.Sent, sent)}
            in {Rate(Netplay.Received, received)}
            """;
        (sent, received) = (Netplay.Sent, Netplay.Received);
    }

    /// <summary>A new connection counts from 0 again.</summary>
    static string Rate(Traffic now, Traffic before) =>
        FormattableString.Invariant($"{Math.Max(now.Packets - before.Packets, 0)} packets, {Math.Max(now.Bytes - before.Bytes, 0) / 1000f:0.0} KB/s");
}
