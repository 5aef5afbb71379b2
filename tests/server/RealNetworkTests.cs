using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using Bravura.Server;

namespace Bravura.Tests;

public class RealNetworkTests
{
    const int A = 0, B = 1, C = 2;

    [Fact]
    public void Over_real_sockets_a_bad_line_loses_nothing_reliable_not_even_the_last_words()
    {
        using var far = new TestServer(new("us", []));
        using var home = new TestServer(new("eu", new() { ["us"] = far.Address }));
        using var badLine = new LossyLine(home.Address);
        using var party = new Party(2, home.Address, overUdp: true);
        string lossy = badLine.Address;
        party.Do(B, game => game.UseServer(lossy));
        var diary = new Diary(party);
        diary.Meet();

        using var stranger = new UdpClient();
        var dice = new Random(1);
        for (int i = 0; i < 200; i++)
            stranger.Send([.. Enumerable.Range(0, dice.Next(1, 40)).Select(_ => (byte)dice.Next(256))], IPEndPoint.Parse(home.Address));

        int tank = Beacon.Spawn(90, ofRoom: false);
        party.RunUntilAll(_ => Beacon.With(tank)?.Value == 90, atMost: 30);
        Netplay.Raise(1, [new string('x', 5000)], To.Others, reliable: false); // more than a datagram holds
        diary.Expect(B, $"A: 1 {new string('x', 5000)}");
        party.Do(B, _ =>
        {
            for (int i = 0; i < 1000; i++) Netplay.Raise(2, [i], To.All, reliable: true);
        });
        string[] thousand = [.. Enumerable.Range(0, 1000).Select(i => $"B: 2 {i}")];
        diary.Expect(A, thousand);
        diary.Expect(B, thousand);

        Netplay.Set("score", 3);
        Netplay.Disconnect();
        diary.Expect(B, "score is 3", "B is master", "A gone");

        diary[A].Clear();
        diary.Connect(A, region: "us");
        Assert.Equal(["us", "eu", "us"], [Netplay.Region, .. Netplay.Regions]);
        far.Stop();
        diary.Expect(A, "disconnected");
    }

    [Fact]
    public void A_server_that_does_not_answer_is_logged_once_but_not_one_that_has_hung_up()
    {
        using var server = new TestServer();
        using var party = new Party(1, server.Address, overUdp: true);
        var diary = new Diary(party);
        var said = new ConcurrentQueue<string>();
        void Hear(bool isError, string line) => said.Enqueue(line);
        Log.Written += Hear;
        try
        {
            diary.Connect(A);
            server.Stop();
            diary.Expect(A, "disconnected");
            Assert.Empty(said);

            Netplay.Connect(1, "A");
            diary.Expect(A, "disconnected");
            Assert.Contains(server.Address, Assert.Single(said));
            Web.Get($"http://{server.Address}/api");
            party.Game.Frames(1);
            Assert.Single(said);
        }
        finally
        {
            Log.Written -= Hear;
        }
    }

    [WithServicesFact]
    public void Two_servers_share_levels_and_rooms_and_one_outlives_the_other()
    {
        Environment.SetEnvironmentVariable("BRAVURA_ADMINS", "DAD-MIN1-111"); // as the credits show it
        var starting = Task.Run(StartServer); // together, on an empty database
        using var first = StartServer();
        using var second = TestServer.Wait(starting);
        foreach (var server in new[] { first, second })
            Assert.Equal(StarterLevels.All().Length,
                new Browser(server.Address).Ids($"comm=list_latest&list_page_size=50&list_page_index=0&user_id={TestServer.Admin}").Length);
        using (var database = Database.OnPostgres(Postgres!)) // the story begins without any level
            TestServer.Wait(database.Change("truncate levels, level_data restart identity", new { }));
        ApiTests.PlayStory(first.Address, second.Address);

        using var party = new Party(3, first.Address, overUdp: true);
        string other = second.Address;
        foreach (int game in new[] { B, C }) party.Do(game, game => game.UseServer(other));
        var diary = new Diary(party);
        foreach (int game in new[] { A, B, C }) diary.Connect(game);
        Netplay.Create("", 2, listed: true);
        diary.Expect(A, "made");
        party.Do(B, _ => Netplay.Create("", 2, listed: true));
        diary.Expect(B, "OpenRoomExists");
        party.Do(B, _ => Netplay.JoinRandom());
        diary.Expect(B, "joined");
        diary.Expect(A, "B entered");
        party.Do(C, _ => Netplay.Create("1234", 2, listed: false));
        diary.Expect(C, "made");

        second.Dispose();
        diary.Expect(C, "disconnected");
        party.Do(B, _ => Netplay.Raise(1, [], To.Others, reliable: true));
        diary.Expect(A, "B: 1");
        string survivor = first.Address;
        party.Do(C, game => game.UseServer(survivor));
        diary.Connect(C);
        party.Do(C, _ => Netplay.Create("5678", 2, listed: false));
        diary.Expect(C, "made");

        using var redis = Browser.Call(Redis!, "127.0.0.1");
        redis.Write("flushall\r\n"u8);
        diary.Expect(C, "disconnected"); // it ends, rather than going on with rooms that no other server would find
    }

    static ServerProcess StartServer()
    {
        int port = FreePort();
        string[] options = ["--port", $"{port}", "--public", $"127.0.0.1:{port}", "--silo", $"127.0.0.1:{FreePort()}", "--redis", Redis!];
        return new(options, Postgres);
    }

    static int FreePort()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        return ((IPEndPoint)listener.LocalEndpoint).Port;
    }

    static string? Postgres => Environment.GetEnvironmentVariable("TEST_POSTGRES");
    static string? Redis => Environment.GetEnvironmentVariable("TEST_REDIS");

    sealed class WithServicesFact : FactAttribute
    {
        public override string? Skip => Redis == null ? "It needs PostgreSQL and Redis: .ci/two-servers starts them and runs it" : null;
    }
}
