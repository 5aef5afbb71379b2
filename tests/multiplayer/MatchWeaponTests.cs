using System.Numerics;
using Bravura.Protocol;
using static Bravura.Game.GlobalBalance;
using static Bravura.Game.WeaponTypes;
using static Bravura.Tests.Arena;

namespace Bravura.Tests;

public class MatchWeaponTests
{
    const int Shooter = 1, Target = 2, Witness = 0, Sturdy = 20_000;

    static readonly Vector2 ShootersPlace = Cell(9, 9);

    /// <summary>To be called inside a game: does it show a shot of this weapon?</summary>
    static bool Shows(WeaponTypes weapon) => weapon switch
    {
        cannon => Stage.First<CannonBullet>() != null,
        homingRocket => Stage.First<HomingRocket>() != null,
        guidedRocket => Stage.First<GuidedRocket>() != null,
        mines => Stage.First<Mine>() != null,
        ricochet => Stage.First<RicochetBullet>() != null,
        railgun => Stage.First<RailgunBeam>() != null,
        flamethrower => Stage.All<FlamethrowerProjectile>().Exists(it => it.Running),
        laser or shocker => Stage.First<Beam>()?.Owner.GetBelow<LineRenderer>()!.Points.Count > 1,
        _ => Stage.All<BulletPathIndicatorController>().Exists(it => it.Running),
    };

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Each_weapon_hurts_the_other_player_once_and_a_third_sees_it(bool tilted)
    {
        (WeaponTypes Weapon, float Distance, float Damage, float LeastShare, bool Seen)[] shots =
        [
            (machinegun, 3, 3, 1, true),
            (shotgun, 2.3f, 10 * 1.5f * 1.55f, 1, true),
            (minigun, 3, 2.53f, 1, true),
            (triple, 2.3f, 3 * 3.588f * 0.77f, 1, true),
            (railgun, 4, 155 * 0.55f, 1, true),
            // Blasts are weaker the farther the hull is from their middle
            (cannon, 4, 45.08f * 1.35f, 0.8f, true),
            (homingRocket, 3, 23, 0.5f, false),
            (guidedRocket, 4, 310, 0.7f, true),
            (ricochet, 4, 139.5f, 0.5f, false),
            (mines, 3, 103, 0.7f, true),
            // Half a second of these
            (laser, 4, 113.3f * 0.77f * 31 / 60, 0.96f, true),
            (shocker, 4, 128.75f * 0.74f * 30 / 60, 0.96f, true),
            (flamethrower, 2, 0, 1, false),
        ];
        using var arena = new Arena(3, tilted, Sturdy);
        foreach (var (weapon, distance, damage, leastShare, seen) in shots)
        {
            var ahead = ShootersPlace + new Vector2(0, distance);
            arena.Place(Cell(3, 7), ShootersPlace, ahead);
            arena.Give(Shooter, weapon);
            float before = arena.DamageOf(Target);
            bool witnessed = false;
            void Run(float seconds)
            {
                for (int frame = 0; frame < MathF.Round(seconds * 60); frame++)
                {
                    arena.Party.Game.Frames(1);
                    witnessed |= Shows(weapon);
                }
            }

            arena.Party.Do(Shooter, _ => Player.TankTurret.Rotation = 0);
            arena.Aim(Shooter, ahead);
            if (weapon is railgun or ricochet or guidedRocket or mines) Run(0.4f); // these fire on release
            else arena.Party.Game.RunUntil(() => arena.Party.Ask(Shooter, _ => Shows(weapon)), atMost: 1);
            if (weapon is laser or shocker) Run(29 / 60f);
            arena.Aim(Shooter, null);
            Run(0.3f);
            if (weapon == mines)
            {
                arena.Place(Cell(3, 7), Cell(14, 9));
                arena.Party.Do(Target, _ => Controls.SetKey(Key.S, down: true));
            }
            Run(2.5f);
            arena.Party.Do(Target, _ => Controls.ReleaseAll());

            float taken = arena.DamageOf(Target) - before;
            Assert.True(taken >= damage * leastShare - 0.02f && taken <= damage + 0.02f, $"{weapon} did {taken}, not {damage}");
            Assert.True(seen == witnessed, $"{weapon} was seen: {witnessed}");
            Assert.False(arena.Party.AskAll(_ => Shows(weapon)).Contains(true), $"{weapon} is still there");
            Assert.Equal((0, 0), (arena.DamageOf(Shooter), arena.DamageOf(Witness)));
            Assert.Equal(weapon, Rival(Shooter).CurrentlySelectedNetworkWeapon);
            Assert.Equal(arena.Party.Ask(Target, _ => Player.HPPercentage), Rival(Target).HPPercentage);
        }
    }

    [Fact]
    public void Lightning_jumps_to_a_second_player_and_double_damage_counts_for_both()
    {
        using var arena = new Arena(3, armor: Sturdy);
        arena.Place(Cell(12, 12), ShootersPlace, Cell(9, 12));
        arena.Give(Shooter, shocker);
        arena.Party.Do(Shooter, _ => Gameplay.levelStateController.ProcessDoubleDamagePickup());
        arena.Aim(Shooter, Cell(9, 12));
        arena.Run(0.5f);
        float before = arena.DamageOf(Target);
        arena.Run(1);
        Assert.Equal(3, Stage.First<Beam>()!.Owner.GetBelow<LineRenderer>()!.Points.Count);
        Assert.InRange(arena.DamageOf(Target) - before, 170, 210);
        Assert.InRange(arena.DamageOf(Witness) - before, 150, 210);
        Assert.Single(Stage.All<SpriteRenderer>(), it => it is { Owner.Name: "DoubleDamageIndicator", Enabled: true });
    }

    [Fact]
    public void A_mine_bursts_in_its_owners_game_alone_and_takes_the_mines_of_others_along()
    {
        using var arena = new Arena(3, armor: Sturdy);
        void Lay(int index, Vector2 at) => arena.Party.Do(index, _ =>
        {
            Gameplay.weaponsController.ProcessSkirmishWeaponPickup(mines);
            Netplay.Spawn(Templates.mineTemplate.TemplatePath, at.AtZ(0));
        });
        Lay(0, Cell(9, 9));
        arena.Run(10);
        Lay(1, Cell(10, 9));
        arena.Party.Do(2, _ => (Player.TankBase.Position2D, Player.TankBase.Rotation) = (Cell(10, 9) + new Vector2(0.86f, 0), 0));
        arena.Run(9.5f);
        Assert.Equal([2, 2, 2], arena.Party.AskAll(_ => Stage.All<Mine>().Count));
        arena.Run(1.5f);
        Assert.Equal([0, 0, 0], arena.Party.AskAll(_ => Stage.All<Mine>().Count));
        Assert.Equal(103 / 2f, arena.DamageOf(2), 2f);
    }

    [Fact]
    public void Two_kills_in_one_frame_both_count_and_the_victims_come_back_apart()
    {
        using var arena = new Arena(3, othersTilted: true);
        arena.Place(Cell(2, 3), Cell(9, 9), Cell(12, 9));
        arena.Give(1, laser);
        foreach (int victim in new[] { 1, 1, 2 }) arena.Hit(0, victim, 100);
        arena.Run(1.9f);
        Assert.Equal([2, 0, 0], arena.Scores(2));
        Assert.Equal([false, true, true], arena.Party.AskAll(_ => Player.PlayerDead));
        Assert.False(Rival(1).Turret.Need<SpriteRenderer>().Enabled);
        Assert.All(arena.Party.AskAll(_ => Gameplay.enemiesTracker.AllBonuses.Select(it => $"{it.bonusType}").ToArray()),
            lying => Assert.Equal(["LaserWeapon"], lying));

        arena.Run(1);
        Assert.Equal([1, 1, 1], arena.Party.AskAll(_ => Player.HPPercentage));
        Assert.Equal((true, machinegun), (Rival(1).Turret.Need<SpriteRenderer>().Enabled, Rival(1).CurrentlySelectedNetworkWeapon));
        Assert.NotEqual(arena.PlaceOf(1), arena.PlaceOf(2));
        Assert.All([1, 2], index => Assert.True(Vector2.Distance(Rival(index).Owner.Position2D, Cell(2, 3)) > 14));

        arena.Place(Cell(2, 3), Cell(2, 17), Cell(9, 9));
        Assert.Equal(laser, Rival(2).CurrentlySelectedNetworkWeapon);
        Assert.Equal([0, 0, 0], arena.Party.AskAll(_ => Gameplay.enemiesTracker.AllBonuses.Count));
    }

    [Fact]
    public void A_respawn_is_never_at_the_last_point_nor_beside_a_rival_and_waits_for_the_end_of_a_fall()
    {
        using var arena = new Arena(2);
        arena.Place(Cell(2, 2));
        var points = Enumerable.Range(0, 30).Select(_ => Session!.PlayersRespawner.GetRandomSpawnPoint(actorNumber: 2).XY()).ToList();
        Assert.DoesNotContain(Cell(2, 2), points);
        Assert.All(points.Zip(points.Skip(1)), pair => Assert.NotEqual(pair.First, pair.Second));

        NetplayMultiplayerController.MULTIPLAYER_RESPAWN_MILLIS = 100;
        Player.ApplyDamageAndCheckDead(90, DamageTypes.bulletDamage);
        Player.ProcessPitfall();
        arena.Run(1.8f);
        Assert.True(Player.PlayerDead);
        arena.Run(0.6f);
        Assert.Equal((false, 1), (Player.PlayerDead, Player.TankBase.Scale));
    }

    [Fact]
    public void Tanks_come_back_apart_also_those_destroyed_together_or_while_all_other_starts_are_taken()
    {
        using var arena = new Arena(4);
        foreach (int[] victims in (int[][])[[0, 1, 2, 3], [2, 0, 3, 1], [0], [1], [2], [3]])
        {
            foreach (int victim in victims) arena.Party.Do(victim, _ => Player.ApplyDamageAndCheckDead(1e6f, DamageTypes.bulletDamage));
            arena.Party.RunUntilAll(_ => !Player.PlayerDead, atMost: 4);
            arena.Run(0.5f);
            Assert.Equal(4, Enumerable.Range(0, 4).Select(arena.PlaceOf).Distinct().Count());
            foreach (int player in victims) Assert.Contains(arena.PlaceOf(player), (Vector2[])[Cell(2, 2), Cell(17, 2), Cell(2, 17), Cell(17, 17)]);
        }
    }

    [Fact]
    public void A_beam_that_stays_on_the_wreck_does_not_hurt_the_next_life()
    {
        using var arena = new Arena(2);
        arena.Place(Cell(9, 9), Cell(9, 12));
        arena.Give(0, laser);
        arena.Aim(0, Cell(9, 12));
        arena.Party.Game.RunUntil(() => arena.Party.Ask(1, _ => Player.PlayerDead), atMost: 3);
        arena.Party.Game.RunUntil(() => arena.Party.Ask(1, _ => !Player.PlayerDead), atMost: 3);
        arena.Run(0.5f);
        Assert.True(Shows(laser));
        Assert.Equal(0, arena.DamageOf(1));
    }

    [Fact]
    public void A_wreck_asks_again_if_the_master_has_left_with_its_request()
    {
        using var arena = new Arena(3);
        Session!.Enabled = false;
        arena.Hit(1, 2, 100);
        arena.Run(3);
        Assert.True(arena.Party.Ask(2, _ => Player.PlayerDead));
        Session.DisconnectExplicitly();
        arena.Run(1.5f);
        Assert.False(arena.Party.Ask(2, _ => Player.PlayerDead));
    }

    [Fact]
    public void A_flood_of_mines_and_effects_is_cut_short_and_throws_nobody_out()
    {
        using var arena = new Arena(2);
        arena.Place(Cell(8, 9), Cell(17, 17));
        int id = Netplay.Players[Shooter].Number << Wire.MakerShift | 5000;
        var link = arena.Party.LinkOf(Shooter);
        void Forge(TemplateInfo template) => link.Send( // his own game knows nothing of it
            PacketWriter.For(Op.Spawn).Int(++id).Bool(false).Text(template.TemplatePath).Point(Cell(10, 9)).Float(0).Float(0).Written, true);

        Forge(Templates.playerTankBaseTemplate);
        for (int second = 0; second < 3; second++)
        {
            for (int i = 0; i < 300; i++) Forge(Templates.mineTemplate);
            arena.Run(1);
        }
        Assert.Equal((200, 2), (Stage.All<Mine>().Count, Stage.All<PlayersTankBaseController>().Count));
        for (int blast = 0; blast < 30; blast++) new Blast(1, 0, 1).GoOff(Cell(10, 9).AtZ(0));

        Vector2[] line = [Cell(3, 3), Cell(4, 4)];
        object?[] pack = [.. Enumerable.Repeat<object?>(new object?[] { line, (byte)0 }, 128)];
        for (int i = 0; i < 20; i++) arena.Raise(Shooter, NETPLAY_BULLETSPACKEVENT, To.Others, pack);
        for (int i = 0; i < 1000; i++) arena.Raise(Shooter, NETPLAY_RAILGUNSHOTEVENT, To.Others, [line]);
        Forge(Templates.healthBonusTemplate);
        arena.Party.Game.Frames(4);
        Assert.InRange(Stage.All<BulletPathIndicatorController>().Count(it => it.Running), 128, 600);
        Assert.InRange(Stage.All<RailgunBeam>().Count, 100, 400);
        Assert.Empty(Gameplay.enemiesTracker.AllBonuses);
        arena.Run(1);
        Assert.True(Netplay.InRoom);
    }

    [Fact]
    public void Forged_hits_shots_and_respawns_change_nothing()
    {
        using var arena = new Arena(3);
        object?[][] hits =
        [
            [float.NaN, (short)0, (short)0], [-50f, (short)0, (short)0], [5, (short)0, (short)0], [5f, (short)0, (short)99],
            [5f, (short)DamageTypes.fallDamage, (short)0], [5f, (short)0, (short)0, "x", null, null], [5f, (short)0],
        ];
        arena.Hit(1, 0, 10);
        arena.Run(0.5f);
        foreach (var hit in hits) arena.Party.Do(1, _ => HullOf(0).Get<NetView>()!.CallOwner("ApplyNetworkDamageInternal", [hit]));
        arena.Run(0.5f);
        Assert.Equal(10, arena.DamageOf(0), 0.001f);

        Vector2 here = arena.PlaceOf(0), far = new(1e30f, 0);
        Vector2[] line = [here, here + Vector2.One];
        (byte Code, object?[] Content)[] events =
        [
            (NETPLAY_BULLETPATHEVENT, [new[] { here }, (byte)0]),
            (NETPLAY_BULLETPATHEVENT, [line, (byte)4]),
            (NETPLAY_BULLETSPACKEVENT, [.. Enumerable.Repeat<object?>(new object?[] { line, (byte)0 }, 200)]),
            (NETPLAY_CANNONBULLETSHOTEVENT, [here, far, (short)1]),
            (NETPLAY_EXPLOSIONEFFECTEVENT, [here, 1e9f, true, true]),
            (NETPLAY_RAILGUNSHOTEVENT, [new[] { here, far }]),
            (NETPLAY_WEAPON_BONUS_SPAWN_EVENT, [(short)suicide, here]),
            (NETPLAY_WEAPON_BONUS_SPAWN_EVENT, [(short)laser, far]),
            (NETPLAY_SOUNDEVENT, [(short)3, (short)-7]),
        ];
        foreach (var (code, content) in events) arena.Raise(1, code, To.All, content);
        for (int frame = 0; frame < 20; frame++)
        {
            arena.Party.Game.Frames(1);
            Assert.False(Shows(machinegun) || Shows(cannon) || Shows(railgun) || Gameplay.enemiesTracker.AllBonuses.Count > 0);
        }

        for (int i = 0; i < 50; i++) arena.Raise(1, NETPLAY_WEAPON_BONUS_SPAWN_EVENT, To.All, (short)laser, Cell(5, 5));
        arena.Hit(0, 2, 100);
        arena.Run(0.5f);
        Assert.Equal([2, 2, 2], arena.Party.AskAll(_ => Gameplay.enemiesTracker.AllBonuses.Count));

        var otherStart = Session!.SpawnPoints.First(start => Vector2.Distance(start.XY(), here) > 1).XY();
        arena.Raise(0, NETPLAY_RESPAWN_RESPONSE_EVENT, To.Master, otherStart); // the receiver is alive
        arena.Raise(1, NETPLAY_RESPAWN_RESPONSE_EVENT, To.Others, Cell(2, 2)); // the sender is not the master
        arena.Raise(0, NETPLAY_RESPAWN_RESPONSE_EVENT, To.Others, Cell(9, 9)); // the place is no start
        arena.Raise(1, NETPLAY_RESPAWN_REQUEST_EVENT, To.Master, 3);           // the sender asks for another player
        arena.Run(0.5f);
        Assert.True(arena.Party.Ask(2, _ => Player.PlayerDead));
        Assert.Equal(here, arena.PlaceOf(0));
        Assert.Equal(10, arena.DamageOf(0), 0.001f);
    }
}
