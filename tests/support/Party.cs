using Bravura.Protocol;

namespace Bravura.Tests;

/// <summary>
/// Several games that keep step: whichever of them runs a frame (by Run, RunUntil, Click, Boot ...), all others and the network run one
/// too. The first is the test's own, to be reached directly. None of them is booted yet.
/// </summary>
public sealed class Party : IDisposable
{
    readonly List<Action> frames = []; // of each game, the test's own first
    readonly bool overUdp;

    public HeadlessGame Game { get; } = new();
    public List<OtherGame> Others { get; } = [];
    public MemoryNetwork Network { get; } = new();

    /// <param name="server">The address for web requests, such as <see cref="TestServer.Address"/>.</param>
    /// <param name="overUdp">The rooms are on that server too, and frames take real time.</param>
    public Party(int games, string? server = null, bool overUdp = false, bool othersTilted = false)
    {
        this.overUdp = overUdp;
        Func<string, int, ILink?>? dial = overUdp ? null : Network.Dial;
        for (int i = 0; i < games; i++)
        {
            int index = i;
            Action afterFrame = () => LetOthersFollow(index);
            if (i > 0) Others.Add(new(seed: i + 1, othersTilted));
            frames.Add(Ask(i, game =>
            {
                if (server != null) game.UseServer(server);
                if (dial != null) Netplay.Dial = dial;
                game.AfterFrame = afterFrame;
                return (Action)game.OwnFrame;
            }));
        }
    }

    /// <summary>In the game with this index; 0 is the test's own. <see cref="OtherGame"/> tells what a lambda may capture.</summary>
    public void Do(int index, Action<HeadlessGame> action)
    {
        if (index == 0) action(Game);
        else Others[index - 1].Do(action);
    }

    public T Ask<T>(int index, Func<HeadlessGame, T> question) => index == 0 ? question(Game) : Others[index - 1].Ask(question);

    /// <summary>In one game after the other.</summary>
    public void Each(Action<HeadlessGame> action)
    {
        for (int i = 0; i < frames.Count; i++) Do(i, action);
    }

    public T[] AskAll<T>(Func<HeadlessGame, T> question) => [.. Enumerable.Range(0, frames.Count).Select(i => Ask(i, question))];

    /// <summary>Until it is so in all games.</summary>
    public void RunUntilAll(Func<HeadlessGame, bool> done, float atMost = 10) => Game.RunUntil(() => !AskAll(done).Contains(false), atMost);

    /// <summary>The newest link of that game, to silence it, to break it, or to forge packets.</summary>
    public MemoryNetwork.Link LinkOf(int index)
    {
        string id = Ask(index, _ => Netplay.Me.UserId);
        return Network.Links.Single(link => link.UserId == id);
    }

    void LetOthersFollow(int first)
    {
        for (int i = 0; i < frames.Count; i++)
            if (i != first) frames[i]();
        if (overUdp) Thread.Sleep(TimeSpan.FromSeconds(Clock.FrameLength));
        else Network.Advance(Clock.FrameLength * 1000);
    }

    /// <summary>Ends all games, even if one of them fails the test.</summary>
    public void Dispose()
    {
        var failures = Others.Prepend<IDisposable>(Game).Select(game => Record.Exception(game.Dispose)).OfType<Exception>().ToList();
        if (failures.Count > 0) throw new AggregateException(failures);
    }
}
