using System.Numerics;
using Bravura.Protocol;
using static Bravura.Game.DestructableObstacleTypes;
using static Bravura.Game.EditorCharsHolder;
using static Bravura.Tests.Arena;

namespace Bravura.Tests;

/// <summary>What the games of a match share besides their shots: tanks, walls, crates, barrels and pickups.</summary>
public class MatchWorldTests
{
    static DestructableObstacleController Obstacle(DestructableObstacleTypes type) =>
        Gameplay.enemiesTracker.AllDestObstacles.First(it => it.destructableObstacleType == type);

    static string[] Pickups(HeadlessGame game) => [.. Gameplay.enemiesTracker.AllBonuses.Select(it => $"{it.bonusType}").Order()];

    [Theory]
    [InlineData(3, false)]
    [InlineData(4, true)]
    public void A_rival_glides_a_tenth_of_the_way_in_each_frame_and_jumps_from_afar(float distance, bool jumps)
    {
        using var arena = new Arena(2);
        arena.Place(Cell(2, 2), Cell(9, 9));
        var rival = Rival(1).Owner;
        var view = rival.Need<CustomNetplayTransformView>();
        var state = new PacketWriter().Point(Cell(9, 9) + new Vector2(distance, 0)).Point(new(1, 0)).Float(90);
        arena.Party.LinkOf(1).IsSilent = true;
        arena.Run(0.2f);

        view.Read(new(state.ToArray()), Netplay.ServerTime - 100);
        arena.Party.Game.Frames(2);
        Assert.Equal(jumps ? 4 : 0.62f, rival.Position.X - Cell(9, 9).X, 0.01f);
        Assert.Equal(jumps ? 90 : 18, rival.Rotation, 0.1f);
    }

    [Fact]
    public void A_rival_wears_his_colours_and_turns_his_turret()
    {
        using var party = new Party(2);
        party.Each(game => game.Boot());
        party.Do(1, _ => (Profile.PlayersTankBodyColor, Profile.PlayersTankTurretColor) = ("#FF8000", "#0080FF"));
        party.StartMatch(["99999", "94049", "99999"]);
        party.Do(1, _ => Gameplay.weaponsController.ProcessSkirmishWeaponPickup(WeaponTypes.cannon));
        party.Do(1, _ => Controls.SetPointer(Bot.PointerTowards(Player.TankBase.Position2D + new Vector2(-1, 1)), down: true));
        party.Game.Run(1);
        var (hull, turret) = (Rival(1).Owner, Rival(1).Turret);
        Assert.Equal((Color.Parse("#FF8000"), Color.Parse("#0080FF")), (hull.Need<SpriteRenderer>().Tint, turret.Need<SpriteRenderer>().Tint));
        Assert.Equal(45, turret.Rotation, 1f);
        Assert.Same(Player.PlayerTurretsSprites[(int)WeaponTypes.cannon], turret.Need<SpriteRenderer>().Sprite);
    }

    [Fact]
    public void A_thing_breaks_in_all_games_whoever_breaks_it_and_drops_its_pickup_once()
    {
        using var arena = new Arena(3, othersTilted: true, things:
            [(5, 9, WallChar), (7, 9, SpecWallChar), (8, 9, SpecWallChar), (11, 9, BonusCrateChar), (9, 14, ExplosiveBarrelChar)]);
        arena.Place(Cell(2, 2), Cell(10, 14), Cell(8, 14));
        Gameplay.levelStateController.ProcessDoubleDamagePickup(); // counts for the master's own shots alone
        arena.Party.Do(1, _ => Obstacle(brickWall).ApplyDamage(Obstacle(brickWall).HpMax * 0.6f, DamageTypes.bulletDamage));
        arena.Run(0.5f);
        Assert.Equal([5, 5, 5], arena.Party.AskAll(_ => Gameplay.enemiesTracker.AllDestObstacles.Count));

        arena.Party.Do(2, _ =>
        {
            Obstacle(brickWall).ApplyDamage(Obstacle(brickWall).HpMax * 0.6f, DamageTypes.bulletDamage);
            foreach (var type in new[] { specialWall, bonusCrate, explosiveBarrel }) Obstacle(type).ApplyDamage(1000, DamageTypes.bulletDamage);
        });
        arena.Run(0.6f);
        Assert.Equal([0, 0, 0], arena.Party.AskAll(_ => Gameplay.enemiesTracker.AllDestObstacles.Count));
        Assert.All(arena.Party.AskAll(_ => Gameplay.currentLevel[9][1..10]), row => Assert.Equal("000000000", row));
        Assert.Single(Pickups(arena.Party.Game));
        Assert.All(arena.Party.AskAll(Pickups), lying => Assert.Equal(Pickups(arena.Party.Game), lying));
        Assert.All([1, 2], index => Assert.Equal(25 * (2.2f - 0.73f) / 2.2f, arena.DamageOf(index), 0.5f));
    }

    [Fact]
    public void A_barrel_goes_off_though_the_master_leaves_while_its_fuse_burns()
    {
        using var arena = new Arena(3, things: (9, 9, ExplosiveBarrelChar));
        arena.Place(Cell(2, 2), Cell(10, 9), Cell(8, 9));
        Gameplay.LastTimeExplosiveBarrelTriggered = Clock.PhysicsTime; // as in a chain, where fuses are long
        Obstacle(explosiveBarrel).ApplyDamage(1000, DamageTypes.bulletDamage);
        arena.Run(0.15f);
        Session!.DisconnectExplicitly();
        arena.Run(1.5f);
        Assert.All([1, 2], index => Assert.Equal(25 * (2.2f - 0.73f) / 2.2f, arena.DamageOf(index), 0.5f));
    }

    [Theory]
    [InlineData(0.3f)] // he touches it
    [InlineData(2)]    // its time is over
    public void The_bomb_of_a_crate_hurts_a_guest_once(float after)
    {
        using var arena = new Arena(3);
        arena.Place(Cell(2, 2), Cell(10, 9), Cell(17, 17));
        Netplay.Spawn(Templates.bombBonusTemplate.TemplatePath, Cell(9, 9).AtZ(0));
        arena.Run(after);
        arena.Party.Do(1, _ => Gameplay.enemiesTracker.AllBonuses.FirstOrDefault()?.ProcessContact(Player.TankBase));
        arena.Run(0.5f);
        Assert.Equal(25 * (1.3f - 0.73f) / 1.3f, arena.DamageOf(1), 0.5f);
        Assert.All(arena.Party.AskAll(Pickups), Assert.Empty);
    }

    [Fact]
    public void A_health_pickup_gives_a_guest_a_third_of_his_hit_points()
    {
        using var arena = new Arena(2);
        arena.Hit(0, 1, 50);
        arena.Run(0.5f);
        Netplay.Spawn(Templates.healthBonusTemplate.TemplatePath, arena.PlaceOf(1).AtZ(0));
        arena.Run(1);
        Assert.Equal(50 - 100 / 3f, arena.DamageOf(1), 0.01f);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Crates_hold_nothing_that_would_harm_a_match_and_invisibility_only_where_it_is_allowed(bool allowed)
    {
        using var arena = new Arena(2);
        NetplayMultiplayerController.MULTIPLAYER_INVISIBILITY_PRIVATEROOMS = allowed;
        NetplayMultiplayerController.MULTIPLAYER_INVISIBILITY_PUBLICROOMS = !allowed;
        for (int i = 0; i < 100; i++) BonusesSpawner.SpawnRandomBonus(Cell(9, 9).AtZ(0));
        string[] lying = Pickups(arena.Party.Game);
        Assert.Equal(allowed, lying.Contains("invisibilityBonus"));
        Assert.Empty(lying.Intersect(["freezeBonus", "skirmishModeArmorBonus", "skirmishModeSpeedBonus"]));
    }

    [Fact]
    public void A_player_who_is_not_master_can_push_a_crate()
    {
        using var arena = new Arena(2, things: (9, 9, BonusCrateChar));
        arena.Place(Cell(2, 2), Cell(8, 9));
        arena.Party.Do(1, _ => Controls.SetKey(Key.D, down: true));
        arena.Run(2);
        arena.Party.Do(1, _ => Controls.ReleaseAll());
        arena.Run(3);
        var places = arena.Party.AskAll(_ => Obstacle(bonusCrate).Owner.Position2D);
        Assert.True(places[0].X > Cell(10, 9).X, $"It is at {places[0]}");
        Assert.True(Vector2.Distance(places[0], places[1]) < 0.1f, $"{places[0]} here, {places[1]} there");
    }

    [Fact]
    public void Item_spawners_keep_their_times_and_a_new_master_carries_on()
    {
        using var arena = new Arena(3, things: [(6, 9, MPShotgun), (9, 9, MPMinigun), (12, 9, MPDoubleDamage)]);
        var party = arena.Party;
        party.Game.RunUntil(() => Pickups(party.Game).Length > 0, atMost: 1);
        Assert.Single(Pickups(party.Game)); // one in a frame
        arena.Run(8);
        Assert.Equal(["MinigunWeapon", "ShotgunWeapon"], party.Ask(2, Pickups));
        arena.Run(1.5f);
        Assert.Equal(3, party.Ask(2, Pickups).Length);

        party.Do(2, _ => Player.TankBase.Position2D = Cell(6, 9));
        arena.Run(1);
        party.Do(2, _ => Player.TankBase.Position2D = Cell(6, 5));
        arena.Run(4);
        Session!.DisconnectExplicitly();
        arena.Run(9.5f);
        Assert.Equal(["doubleDamageBonus", "MinigunWeapon"], party.Ask(2, Pickups));
        arena.Run(1.5f);
        Assert.Equal(3, party.Ask(2, Pickups).Length);
        arena.Run(25);
        Assert.Equal(3, party.Ask(1, Pickups).Length);
    }

    [Theory]
    [InlineData(1)] // the next master
    [InlineData(2)]
    public void A_pickup_that_is_taken_just_as_the_master_leaves_is_gone_for_all(int taker)
    {
        using var arena = new Arena(3, things: (9, 9, MPShotgun));
        arena.Party.RunUntilAll(game => Pickups(game).Length == 1);
        arena.Run(0.5f);
        arena.Party.Do(taker, _ => Gameplay.enemiesTracker.AllBonuses[0].ProcessContact(Player.TankBase));
        Session!.DisconnectExplicitly();
        arena.Run(1);
        Assert.All([1, 2], index => Assert.False(arena.Party.Ask(index, _ => Stage.All<BonusController>().Exists(it => it.Get<NetView>() != null))));
        arena.Run(15);
        Assert.All([1, 2], index => Assert.Equal(["ShotgunWeapon"], arena.Party.Ask(index, Pickups)));
    }

    [Fact]
    public void A_portal_carries_a_player_once_and_the_others_see_him_arrive()
    {
        char portal = (char)EditorCharRanges.Portals.RangeStart;
        using var arena = new Arena(2, othersTilted: true, things: [(5, 9, portal), (14, 9, portal)]);
        var told = new List<object?>();
        Netplay.Heard += (code, content, _) => told.AddRange(code == GlobalBalance.NETPLAY_TELEPORT_EVENT ? content : []);
        arena.Place(Cell(9, 5), Cell(5, 9));
        arena.Run(2);
        Assert.Equal([Cell(5, 9), Cell(14, 9)], told);
        Assert.All([arena.PlaceOf(1), Rival(1).Owner.Position2D], place => Assert.True(Vector2.Distance(place, Cell(14, 9)) < 0.1f));
    }

    [Fact]
    public void The_flat_ground_is_put_right_where_it_differs_from_the_rooms_walls()
    {
        using var arena = new Arena(2, things: (5, 9, WallChar));
        string row = Gameplay.currentLevel[9];
        int fromTop = Gameplay.currentLevel.Count - 1 - 9;
        Gameplay.ChangeLevelItemAndUV(new(5, fromTop), ClearChar);
        Gameplay.ChangeLevelItemAndUV(new(12, fromTop), WallChar);
        Assert.NotEqual(row, Gameplay.currentLevel[9]);
        arena.Run(1);
        Assert.Equal(row, Gameplay.currentLevel[9]);
    }

    [Theory]
    [InlineData(20, true)]
    [InlineData(900, false)]
    public void The_masters_walls_fly_in_for_a_guest_unless_they_come_late_and_stand_when_he_may_drive(int delay, bool fly)
    {
        using var party = new Party(2, othersTilted: true);
        party.MeetAsFriends();
        NetplayMultiplayerController.SmallMultiplayerMaps = [new() { lc = ["99999", "94149", "99999"] }];
        party.StartCountdown();
        party.Game.RunUntil(() => Session!.GameStarted);
        party.Network.Delay = delay;
        party.Do(1, game =>
        {
            game.RunUntil(() => Session!.GameStarted && Gameplay.enemiesTracker.AllDestObstacles.Count == 1);
            game.Frames(4);
            var wall = Obstacle(brickWall).Owner;
            Assert.Equal(fly, wall.Scale < 1);
            game.RunUntil(() => Player.PlayerActive);
            Assert.Equal((1, Quaternion.Identity), (wall.Scale, wall.LocalOrientation));
        });
    }

    [Fact]
    public void Bushes_and_invisibility_hide_a_rival_and_bushes_grow_again()
    {
        using var arena = new Arena(2, othersTilted: true, things: [(9, 9, BushChar), (11, 9, BushChar)]);
        bool MyLightShows() => arena.Party.Ask(1, _ => HullOf(0).Owner.GetBelow<PointLight>()!.Enabled);
        Assert.True(MyLightShows());
        arena.Place(Cell(9, 9), Cell(11, 9));
        Assert.False(MyLightShows());
        Assert.True(BushController.PlayerCovered);
        Assert.Equal(2, Stage.All<BushGlimpse>().Count); // my hull and my turret

        var hull = Rival(1).Owner.Need<SpriteRenderer>();
        arena.Party.Do(1, _ => Gameplay.levelStateController.ProcessInvisibilityPickup());
        arena.Run(0.3f);
        arena.Hit(0, 1, 5);
        int framesSeen = 0;
        for (int frame = 0; frame < 60; frame++)
        {
            framesSeen += hull.Enabled ? 1 : 0;
            arena.Party.Game.Frames(1);
        }
        Assert.Equal(1, framesSeen);

        BushController.DestroyBushesNear(Cell(9, 9).AtZ(0));
        arena.Run(4.5f);
        Assert.False(BushController.PlayerCovered);
        arena.Run(1);
        Assert.True(BushController.PlayerCovered && hull.Enabled);
    }

    [Fact]
    public void A_slow_line_puts_a_sign_beside_the_tank_until_it_is_quick_again()
    {
        using var arena = new Arena(2);
        var tracked = Gameplay.MultiplayerPlayersTracker!.Players.Single();
        Assert.Null(tracked.HighPingIndicator);
        arena.Party.Network.Delay = 150;
        arena.Run(5);
        Assert.InRange(tracked.HighPingIndicator!.Alpha, 0.45f, 1);
        Assert.Equal(Rival(1).Owner.Position2D + new Vector2(0.5f), tracked.HighPingIndicator.Owner.Position2D);
        arena.Party.Network.Delay = 20;
        arena.Party.Game.RunUntil(() => tracked.HighPingIndicator == null);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Only_a_lost_connection_is_reported_and_the_scene_lives_on_without_the_hull(bool lost)
    {
        using var arena = new Arena(3, things: (9, 9, WallChar));
        arena.Give(0, WeaponTypes.laser);
        arena.Aim(0, Cell(9, 9));
        Controls.SetKey(Key.W, down: true);
        arena.Run(0.5f);
        if (lost) arena.Party.LinkOf(0).Break();
        else Session!.DisconnectExplicitly();
        arena.Run(2);
        Assert.Equal(lost, SimpleUIMessageController.Active);
        Assert.Equal([0, 2, 2], arena.Party.AskAll(_ => Stage.All<PlayersTankBaseController>().Count));
        Assert.Equal([0, 0, 0], arena.Party.AskAll(_ => Stage.All<Beam>().Count));
    }

    [Fact]
    public void Things_that_a_forger_makes_and_feeds_with_nonsense_neither_hurt_nor_break_anything()
    {
        using var arena = new Arena(4, othersTilted: true);
        foreach (int forger in new[] { 0, 3 })
            arena.Party.Do(forger, _ => // over the wire, so that his own game makes none of them
            {
                var dice = new Random(1);
                int id = Netplay.Me.Number << Wire.MakerShift | 5000;
                foreach (string path in Templates.AllTemplateInfos.Select(it => it.TemplatePath).Where(SharedTemplates.Contains))
                {
                    Netplay.Send(Netplay.Begin(Op.Spawn).Int(++id).Bool(Netplay.IsMaster).Text(path).Point(Cell(9, 9)).Float(0).Float(0));
                    for (int i = 1; i <= 10; i++)
                    {
                        var part = new PacketWriter();
                        if (i % 2 == 0) part.Count(i / 2);
                        for (int value = 0; value < 10; value++) part.Float(dice.GetItems([0, -1, 0.5f, 3e38f, -1e20f], 1)[0]);
                        Netplay.Send(Netplay.Begin(Op.State).Int(id).Long(i).Block(part.Written).Block(part.Written));
                    }
                }
            });
        arena.Run(1);
        Assert.NotNull(arena.Party.Ask(1, _ => Stage.First<LaserBeam>()?.Owner.Name));
        Session!.DisconnectExplicitly(); // the next master inherits them
        arena.Run(25);
        Assert.All([1, 2], index => Assert.Equal(0, arena.DamageOf(index)));
    }

    static Bot? bot; // each game has its own

    [Fact]
    public void Six_bots_on_a_bad_line_agree_on_walls_and_score()
    {
        using var party = new Party(6, othersTilted: true);
        (party.Network.Delay, party.Network.Loss) = (75, 0.05);
        party.StartMatch(seconds: 90);
        int wallsAtFirst = Gameplay.enemiesTracker.AllDestObstacles.Count;
        party.Each(game => bot = new(game, Bot.Skill.Expert, Netplay.Me.Number));
        while (Session!.GetMatchTimeLeft().TotalSeconds > 6)
        {
            party.Each(_ => bot!.PlayFrame());
            party.Game.Frames(1);
        }
        party.Each(_ => Controls.ReleaseAll());
        party.Game.Run(5);

        Assert.Single(party.AskAll(_ => Gameplay.enemiesTracker.AllDestObstacles.Count).Distinct());
        Assert.Single(party.AskAll(_ => string.Concat(Gameplay.currentLevel)).Distinct());
        Assert.Single(party.AskAll(_ => Json.Write(Session.ReadScore())).Distinct());
        Assert.True(Gameplay.enemiesTracker.AllDestObstacles.Count < wallsAtFirst);
        Assert.True(Session.ReadScore().ScoreRecords.Sum(record => record.Score) > 10);
        party.RunUntilAll(_ => Stage.First<MatchResultsScoreboardController>() != null);
    }
}
