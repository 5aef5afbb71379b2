namespace Bravura.Tests;

/// <summary>What each game of a party is told by its room, one line a report.</summary>
sealed class Diary
{
    readonly Party party;
    readonly List<string>[] pages;

    public Diary(Party party)
    {
        this.party = party;
        pages = party.AskAll(_ =>
        {
            var lines = new List<string>();
            Netplay.MaySpawn = (path, _, _) => path == Beacon.Path;
            Netplay.Connected += () => lines.Add("connected");
            Netplay.Disconnected += () => lines.Add("disconnected");
            Netplay.Joined += made => lines.Add(made ? "made" : "joined");
            Netplay.Refused += why => lines.Add($"{why}");
            Netplay.Left += () => lines.Add("left");
            Netplay.Entered += player => lines.Add($"{player.Nickname} entered {player["colour"]}".Trim());
            Netplay.Gone += player => lines.Add($"{player.Nickname} gone");
            Netplay.MasterChanged += () => lines.Add($"{Netplay.Master!.Nickname} is master");
            Netplay.RoomPropertyChanged += key => lines.Add($"{key} is {Netplay.Get(key)}".Trim());
            Netplay.Heard += (code, content, from) => lines.Add($"{from.Nickname}: {code} {string.Join(' ', content)}".Trim());
            return lines;
        });
    }

    public List<string> this[int game] => pages[game];

    /// <summary>Waits for so many reports; they must be these, and are crossed out.</summary>
    public void Expect(int game, params string[] reports)
    {
        for (int frames = 0; pages[game].Count < reports.Length && frames < 30 * 60; frames++) party.Game.Frames(1);
        Assert.Equal(reports, pages[game]);
        pages[game].Clear();
    }

    /// <summary>The games are called A, B, C and so on.</summary>
    public void Connect(int game, int version = 1, string? region = null)
    {
        party.Do(game, _ => Netplay.Connect(version, $"{(char)('A' + game)}", region));
        Expect(game, "connected");
    }

    /// <summary>All games, in their order, in a private room.</summary>
    public void Meet(string room = "1234")
    {
        for (int game = 0; game < pages.Length; game++)
        {
            Connect(game);
            party.Do(game, game == 0 ? _ => Netplay.Create(room, 8, listed: false) : _ => Netplay.Join(room));
            Expect(game, game == 0 ? "made" : "joined");
        }
        int count = pages.Length;
        party.RunUntilAll(_ => Netplay.Players.Count == count, atMost: 30);
        foreach (var page in pages) page.Clear();
    }
}
