using System.Diagnostics;
using Bravura.Server;
using static Bravura.Tests.TestServer;

namespace Bravura.Tests;

/// <summary>The server as a game starts it, in a process of its own.</summary>
public sealed class OwnServerTests : IDisposable
{
    static readonly TimeSpan patience = TimeSpan.FromMinutes(1);

    readonly string usual = Directory.CreateTempSubdirectory("BravuraServer").FullName;
    readonly List<Process> started = [];

    public void Dispose()
    {
        foreach (var server in started)
        {
            server.Kill();
            server.WaitForExit();
        }
        Directory.Delete(usual, recursive: true);
    }

    Process Start(string gamesFolder)
    {
        string[] arguments = [typeof(GameServer).Assembly.Location, "--for-game", gamesFolder, "--data", usual, "--port", "0"];
        started.Add(Process.Start(new ProcessStartInfo("dotnet", arguments) { Environment = { ["BRAVURA_POSTGRES"] = null } })!);
        return started[^1];
    }

    /// <returns>Its address.</returns>
    string Wake(string gamesFolder)
    {
        string log = Path.Combine(usual, "server.log"), address = "";
        File.WriteAllText(log, "");
        Start(gamesFolder);
        using var lines = new StreamReader(new FileStream(log, FileMode.Open, FileAccess.Read, FileShare.ReadWrite));
        Assert.True(SpinWait.SpinUntil(() => (address += lines.ReadToEnd()).EndsWith('\n'), patience));
        return address.Split(' ')[^1].Trim();
    }

    static int SessionOf(Process program) => int.Parse(File.ReadAllText($"/proc/{program.Id}/stat").Split(' ')[5]);

    [Fact]
    public void A_games_own_server_gives_way_once_it_has_no_room_and_none_starts_while_the_port_is_claimed()
    {
        using var party = new Party(1, Wake(usual), overUdp: true);
        if (OperatingSystem.IsLinux()) Assert.Equal(started[0].Id, SessionOf(started[0])); // Ctrl+C in the game's terminal does not reach it
        var diary = new Diary(party);
        diary.Meet();
        var claiming = Task.Run(new Handover(usual).Claim);
        party.Game.RunUntil(() => claiming.IsCompleted, atMost: 60);
        Assert.Contains("in a room", Assert.Throws<IOException>(() => Wait(claiming)).Message);

        Netplay.Leave();
        diary.Expect(0, "left");
        using (var claim = Wait(Task.Run(new Handover(usual).Claim)))
        {
            Assert.True(started[0].WaitForExit(patience));
            Assert.True(Start(usual).WaitForExit(patience));
            Assert.All(started, server => Assert.Equal(0, server.ExitCode));
        }
        Wake(usual);
    }

    [Fact]
    public void Levels_in_a_games_folder_are_taken_over_but_replace_none()
    {
        using TestServer first = new(), second = new();
        foreach (var (earlier, name) in new[] { (first, "First"), (second, "Second") })
        {
            Wait(earlier.Levels.Add(new(Admin), "Ann", name, "data"));
            string served = Wake(earlier.Folder);
            Assert.Contains("First", new Browser(served).Ask("comm=load_level&level_id=1").Text);
            Assert.Equal(name, Wait(earlier.Levels.Load(1))?.Name);
            started[^1].Kill();
            started[^1].WaitForExit();
        }
    }
}
