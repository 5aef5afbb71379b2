using System.Net;
using System.Numerics;

namespace Bravura.Tests;

public sealed class RoomTests : IDisposable
{
    const int A = 0, B = 1, C = 2;

    readonly Party party = new(3);
    readonly Diary diary;

    public RoomTests() => diary = new(party);

    public void Dispose() => party.Dispose();

    [Fact]
    public void Two_who_find_no_room_in_the_same_moment_still_meet_and_another_version_never_does()
    {
        diary.Connect(A);
        diary.Connect(B);
        diary.Connect(C, version: 2);
        party.Each(_ => Netplay.JoinRandom());
        foreach (int game in new[] { A, B, C }) diary.Expect(game, "NoOpenRoom");
        party.Each(_ => Netplay.Create("", 2, listed: true));
        diary.Expect(A, "made");
        diary.Expect(B, "OpenRoomExists");
        diary.Expect(C, "made");

        Netplay.Set("map", "0440");
        party.Do(B, _ =>
        {
            Netplay.Set(Netplay.Me, "colour", "red");
            Netplay.JoinRandom();
            Netplay.Set(Netplay.Me, "late", true);
            Netplay.Joined += _ => Assert.Equal(("0440", "A"), (Netplay.Get("map"), Netplay.Master!.Nickname));
        });
        diary.Expect(B, "joined");
        diary.Expect(A, "map is 0440", "B entered red");
        party.Game.RunUntil(() => Netplay.Players[1]["late"] is true);

        string room = Netplay.RoomName!;
        party.Do(C, _ =>
        {
            Netplay.Leave();
            Netplay.Join(room);
        });
        diary.Expect(C, "left", "NoSuchRoom");
    }

    [Fact]
    public void A_room_refuses_with_a_reason_and_ends_with_its_last_player()
    {
        foreach (int game in new[] { A, B, C }) diary.Connect(game);
        void Step(int game, Action<HeadlessGame> ask, params string[] answer)
        {
            party.Game.Run(0.2f);
            diary[game].Clear();
            party.Do(game, ask);
            diary.Expect(game, answer);
        }
        Step(A, _ => Netplay.Create("77", 2, listed: false), "made");
        Step(A, _ => Netplay.Join("77"), "AlreadyInRoom");
        Step(B, _ => Netplay.JoinRandom(), "NoOpenRoom");
        Step(B, _ => Netplay.Create("77", 2, listed: true), "NameTaken");
        Step(B, _ => Netplay.JoinRandom(), "NoOpenRoom"); // that attempt has not made the private room public
        Step(B, _ => Netplay.Join(new('7', 33)), "BadRequest");
        Step(B, _ => Netplay.Join("77"), "joined");
        Step(C, _ => Netplay.Join("77"), "Full");
        Step(B, _ => Netplay.Leave(), "left");
        Step(A, _ => Netplay.SetOpen(false));
        Step(C, _ => Netplay.Join("77"), "Closed");
        Step(A, _ => Netplay.SetOpen(true));
        Step(C, _ => Netplay.Join("77"), "joined");
        Assert.Equal([1, 3], Netplay.Players.Select(player => player.Number));
        Step(C, _ => Netplay.Leave(), "left");
        Netplay.Find(Beacon.Spawn(1, ofRoom: true))!.DestroyForAll();
        Step(A, _ => Netplay.SetOpen(true));
        Step(C, _ => Netplay.Join("77"), "Closed"); // he would have missed objects
        Step(A, _ => Netplay.Leave(), "left");
        Step(C, _ => Netplay.Create("77", 2, listed: false), "made");
    }

    [Fact]
    public void Events_reach_those_they_are_for_and_own_properties_count_at_once()
    {
        diary.Meet();
        party.Do(B, _ =>
        {
            Netplay.Raise(1, [], To.Others, reliable: true);
            Netplay.Raise(2, [], To.All, reliable: true);
            Netplay.Raise(3, [], To.Master, reliable: true);
            Netplay.Raise(4, [], To.Listed, reliable: true, 3, 99);
            Netplay.Set("score", 99); // ignored: B is not the master
        });
        diary.Expect(A, "B: 1", "B: 2", "B: 3");
        diary.Expect(B, "B: 2");
        diary.Expect(C, "B: 1", "B: 2", "B: 4");

        for (int kill = 0; kill < 2; kill++) Netplay.Set("score", (Netplay.Get("score") as int? ?? 0) + 1);
        Netplay.Set(Netplay.Players[2], "start", new Vector2(1, 2));
        Assert.Empty(diary[A]); // reports never come inside a call
        diary.Expect(A, "score is 2", "score is 2");
        diary.Expect(C, "score is 1", "score is 2");
        Assert.All(party.AskAll(_ => Netplay.Players[2]["start"]), start => Assert.Equal(new Vector2(1, 2), start));
        Netplay.Set("score", null);
        diary.Expect(C, "score is");

        object?[] all = [null, true, (byte)1, (short)-2, 3, 4.5f, "fünf", new byte[] { 6 }, Vector2.One, new[] { Vector2.One }, new object[] { 7 }];
        object?[]? heard = null;
        Netplay.Heard += (_, content, _) => heard = content;
        party.Do(C, _ => Netplay.Raise(5, all, To.Master, reliable: false));
        party.Game.RunUntil(() => heard != null);
        Assert.Equal(all, heard);
    }

    [Fact]
    public void When_the_master_leaves_his_own_objects_go_and_the_next_takes_over_those_of_the_room()
    {
        (party.Network.Delay, party.Network.Loss) = (75, 0.05);
        diary.Meet();
        int wall = Beacon.Spawn(10, ofRoom: true), tank = Beacon.Spawn(90, ofRoom: false), rocket = Beacon.Spawn(1, ofRoom: false);
        party.RunUntilAll(_ => Beacon.With(wall)?.Value == 10 && Beacon.With(tank)?.Value == 90);
        Assert.Equal([true, false, false], party.AskAll(_ => Beacon.With(wall)!.WasMineWhenCreated));
        Assert.Equal((new Vector2(3, 4), 90), party.Ask(C, _ => (Netplay.Find(tank)!.Owner.Position2D, MathF.Round(Netplay.Find(tank)!.Owner.Rotation))));
        Assert.InRange(Netplay.RoundTrip, 150, 170);
        Netplay.Find(rocket)!.Owner.Destroy();
        party.RunUntilAll(_ => Netplay.Find(rocket) == null);

        Netplay.Disconnect();
        Assert.Empty(Stage.All<Beacon>());
        diary.Expect(A, "disconnected");
        diary.Expect(B, "B is master", "A gone");
        diary.Expect(C, "B is master", "A gone");
        Assert.Equal([0, 1, 1], party.AskAll(_ => Stage.All<Beacon>().Count));

        party.Do(C, _ => Netplay.Find(wall)!.CallOwner("Hit", 3f));
        party.Game.RunUntil(() => party.Ask(C, _ => Beacon.With(wall)!.Value) == 7);
        Assert.Equal(3, party.Ask(B, _ => Beacon.With(wall)!.LastCaller));

        long before = party.Ask(B, _ => Netplay.Sent.Packets);
        party.Game.Run(5);
        Assert.Equal(10, party.Ask(B, _ => Netplay.Sent.Packets) - before); // pings; a wall that does not change says nothing
        party.Do(B, _ => Netplay.Find(wall)!.DestroyForAll());
        party.RunUntilAll(_ => Stage.All<Beacon>().Count == 0);
    }

    [Fact]
    public void A_forger_changes_nothing_that_is_not_his_and_cannot_speak_for_another()
    {
        diary.Meet();
        Netplay.Set("map", "0440");
        int wall = Beacon.Spawn(10, ofRoom: true), his = party.Ask(B, _ => Beacon.Spawn(5, ofRoom: false));
        party.RunUntilAll(_ => Beacon.With(wall)?.Value == 10 && Beacon.With(his)?.Value == 5);
        diary[C].Clear();

        static PacketWriter AsMaster(Op op) => PacketWriter.For(op, sender: 1);
        static PacketWriter State(int id, float value) => AsMaster(Op.State).Int(id).Long(1 << 30).Block(BitConverter.GetBytes(value));
        static PacketWriter Spawn(int id, bool ofRoom, string template, float x = 0) =>
            AsMaster(Op.Spawn).Int(id).Bool(ofRoom).Text(template).Point(new(x, 0)).Float(0).Float(0);
        PacketWriter[] forgeries =
        [
            AsMaster(Op.Destroy).Int(wall),
            State(wall, 0),
            State(his, float.NaN),
            AsMaster(Op.Property).Short(Wire.TheRoom).Text("map").Block([]),
            AsMaster(Op.Property).Short(3).Text("ready").Block(Values.Encode(true)),
            Spawn(his + 1, ofRoom: true, Beacon.Path),
            Spawn(wall + 1, ofRoom: false, Beacon.Path),
            Spawn(his + 2, ofRoom: false, "Templates/Mine2D"),
            Spawn(his + 3, ofRoom: false, Beacon.Path, x: 1e30f),
            AsMaster(Op.Gone),
            AsMaster(Op.Event).Byte((byte)To.Others).Count(0).Byte(8).List([float.PositiveInfinity]),
            AsMaster(Op.Event).Byte((byte)To.Others).Count(0).Byte(9).List([]),
        ];
        foreach (var packet in forgeries) party.LinkOf(B).Send(packet.Written, reliable: true);
        diary.Expect(C, "B: 9");
        party.Do(C, _ =>
        {
            Assert.Equal([5, 10], Stage.All<NetView>().Select(view => view.Get<Beacon>()!.Value).Order());
            Assert.Equal(("0440", null), (Netplay.Get("map"), Netplay.Me["ready"]));
        });
    }

    [Theory]
    [InlineData("sends too much")]
    [InlineData("too many")]
    [InlineData("silent")]
    public void Who_breaks_a_limit_is_cut_off_and_the_others_play_on(string offence)
    {
        diary.Meet();
        // A whole map at once is within the limits.
        int last = Enumerable.Range(0, 1500).Select(_ => Beacon.Spawn(1, ofRoom: true)).ToArray()[^1];
        party.RunUntilAll(_ => Beacon.With(last)?.Value == 1);

        party.LinkOf(B).IsSilent = offence == "silent";
        party.Do(B, _ =>
        {
            for (int i = 0; i < 60; i++)
                if (offence == "too many") Netplay.Set(Netplay.Me, $"key{i}", i);
                else Netplay.Raise(1, [new byte[10_000]], To.Listed, reliable: true);
        });
        diary.Expect(B, "disconnected");
        diary.Expect(A, "B gone");
        Assert.Contains(party.Network.Lines, line => line.Contains(offence));
        Assert.Equal([true, false, true], party.AskAll(_ => Netplay.InRoom));
    }

    [Fact]
    public void A_guests_objects_count_once_the_room_is_closed_and_only_against_his_own_share()
    {
        diary.Meet();
        party.Do(B, _ =>
        {
            Beacon.Spawn(1, ofRoom: false);
            Netplay.Leave();
            Netplay.Join("1234");
        });
        diary.Expect(B, "left", "joined");
        Assert.Empty(Stage.All<Beacon>());

        Netplay.SetOpen(false);
        party.Game.Run(0.1f);
        int[] hoard = party.Ask(B, _ => Enumerable.Range(0, Wire.MostObjectsOfGuest + 1).Select(_ => Beacon.Spawn(1, ofRoom: false)).ToArray());
        party.Game.Run(0.1f);
        Assert.Equal(Wire.MostObjectsOfGuest, Stage.All<Beacon>().Count);

        for (int i = 0; i < Wire.MostObjectsOfGuest; i++) Beacon.Spawn(1, ofRoom: true);
        party.Game.Run(0.1f);
        int tank = party.Ask(C, _ => Beacon.Spawn(1, ofRoom: false));
        party.Do(B, _ => Netplay.Find(hoard[0])!.DestroyForAll());
        int mine = party.Ask(B, _ => Beacon.Spawn(1, ofRoom: false));
        party.RunUntilAll(_ => Netplay.Find(tank) != null && Netplay.Find(mine) != null);
    }

    [Fact]
    public void A_rooms_properties_are_limited_and_who_fetches_them_again_and_again_is_cut_off()
    {
        diary.Meet();
        for (int i = 0; i < 9; i++) Netplay.Set($"{i % 3}", new byte[15_000]);
        party.Do(C, _ =>
        {
            for (int i = 0; i < 20; i++)
            {
                Netplay.Leave();
                Netplay.Join("1234");
            }
        });
        party.Game.Run(0.5f);
        Assert.Equal([true, true, false], party.AskAll(_ => Netplay.IsConnected));
        Netplay.Set("3", new byte[15_000]);
        party.Game.RunUntil(() => !Netplay.IsConnected);
    }

    [Fact]
    public void An_address_guesses_only_so_many_names_on_all_its_connections_and_is_named_once()
    {
        var stranger = party.Network.From = IPAddress.Parse("127.0.0.9");
        foreach (int game in new[] { A, B }) diary.Connect(game);
        party.Network.From = IPAddress.Loopback;
        diary.Connect(C);
        party.Do(C, _ => Netplay.Create("77", 1, listed: false));
        diary.Expect(C, "made");

        for (int i = 0; i < 150; i++) Netplay.Join("77");
        diary.Expect(A, [.. Enumerable.Repeat("Full", 150)]);
        for (int i = 0; i < 50; i++) Netplay.Join($"{i}");
        for (int i = 0; i < 50; i++) Netplay.Create("77", 2, listed: false);
        diary.Expect(A, [.. Enumerable.Repeat("NoSuchRoom", 50), .. Enumerable.Repeat("NameTaken", 50)]);
        party.Do(B, _ =>
        {
            Netplay.Join("77");
            Netplay.Create("77", 2, listed: false);
            Netplay.JoinRandom();
            Netplay.Create("", 2, listed: true);
        });
        diary.Expect(B, "TooManyTries", "TooManyTries", "NoOpenRoom", "made");
        Assert.Single(party.Network.Lines, line => line.StartsWith("127.0.0.9"));

        party.Network.Gate.Expect(stranger, new(1, "78")); // sent by another server
        Netplay.Join("78");
        diary.Expect(A, "NoSuchRoom");
        party.Game.Run(3);
        Netplay.Join("77");
        diary.Expect(A, "Full");
    }

    [Fact]
    public void Rooms_made_in_a_loop_do_not_fill_the_log()
    {
        diary.Connect(A);
        for (int i = 0; i < 100; i++)
        {
            Netplay.Leave();
            Netplay.Create("", 2, listed: false);
        }
        party.Game.Run(3);
        Assert.Equal(["Rooms now: 1"], party.Network.Lines);
    }

    [Fact]
    public void Only_a_game_that_was_connected_or_tried_to_hears_of_a_disconnection()
    {
        Netplay.Disconnect();
        diary.Connect(A);
        Netplay.Disconnect();
        Netplay.Connect(1, "A");
        diary.Expect(A, "disconnected", "connected");
        party.LinkOf(A).Break();
        diary.Expect(A, "disconnected");
        Netplay.Dial = (_, _) => null;
        Netplay.Connect(1, "A");
        diary.Expect(A, "disconnected");
    }

    [Fact]
    public void Garbled_packets_break_neither_the_server_nor_a_room_mate_and_another_match_goes_on()
    {
        foreach (int game in new[] { A, B, C }) diary.Connect(game);
        party.Do(B, _ => Netplay.Create("match", 2, listed: false));
        party.Do(C, _ => Netplay.Join("match"));
        diary.Expect(C, "joined");
        int tank = party.Ask(B, _ => Beacon.Spawn(0, ofRoom: false));

        var dice = new Random(1);
        for (int round = 0; round < 100; round++)
        {
            Netplay.Leave();
            Netplay.Create($"{round}", 8, listed: false);
            party.Game.Frames(3);
            var join = new RoomRequest(Op.Join, $"{round}", 0, false, "Pest", new() { ["colour"] = Values.Encode("red") });
            int id = 2 << Wire.MakerShift;
            byte[][] samples =
            [
                join.Pack().ToArray(),
                PacketWriter.For(Op.Spawn).Int(id).Bool(false).Text(Beacon.Path).Point(default).Float(0).Float(0).ToArray(),
                PacketWriter.For(Op.State).Int(id).Long(round).Block(new byte[4]).ToArray(),
                PacketWriter.For(Op.Event).Byte((byte)To.All).Count(1).Short(1).Byte(1).List([new object[] { "a", new Vector2[2] }, 1f]).ToArray(),
                PacketWriter.For(Op.Property).Short(2).Text("k").Block(Values.Encode(new object[] { new byte[3], true })).ToArray(),
                PacketWriter.For(Op.Call).Int(id).Text("Hit").List([1f]).ToArray(),
            ];
            using var pest = party.Network.Dial("", version: 1);
            foreach (byte[] sample in samples) pest.Send(sample, reliable: true);
            for (int i = 0; i < 1000; i++) pest.Send(Garbled(samples[dice.Next(samples.Length)], dice), reliable: true);
            party.Do(B, _ => Beacon.With(tank)!.Value++);
            party.Game.Frames(3);
        }
        Assert.True(Netplay.InRoom);
        Assert.True(diary[A].Count(line => line.StartsWith("Pest: ")) > 1000); // the pest did get through to his room mate
        party.Game.RunUntil(() => party.Ask(C, _ => Beacon.With(tank)!.Value) == 100);
    }

    static byte[] Garbled(byte[] sample, Random dice)
    {
        byte[] packet = dice.Next(4) == 0 ? sample[..dice.Next(1, sample.Length)] : [.. sample];
        for (int left = dice.Next(1, 4); left > 0; left--) packet[dice.Next(packet.Length)] = (byte)(dice.Next(2) == 0 ? dice.Next(20) : dice.Next(256));
        if ((Op)packet[0] is Op.Goodbye or Op.Leave) packet[0] = (byte)Op.Destroy; // he stays, to do more harm
        return packet;
    }
}
