using System.Numerics;
using static Bravura.Game.EffectsSpawner.EmotionEffectType;

namespace Bravura.Tests;

public class RicherEffectsTests
{
    static readonly string[] room = ["99999999999", "90000000009", "90040000009", "90000000009", "99999999999"];

    static HeadlessGame Start(bool richer = true, bool tilted = false)
    {
        var game = new HeadlessGame(tilted: tilted);
        game.StartLevel(room);
        foreach (var bush in Stage.All<BushController>()) bush.Owner.Destroy();
        game.Run(2);
        GlobalCommons._newParticleEffectsEnabled = richer;
        return game;
    }

    /// <summary>The names of the effects that the action shows.</summary>
    static string Shown(Action action)
    {
        foreach (var system in Stage.All<ParticleSystem>()) system.Clear();
        action();
        return string.Join(" ", Stage.All<ParticleSystem>().Where(it => it.Count > 0 && it.Owner.Parent == null).Select(it => it.Owner.Name));
    }

    [Fact]
    public void Two_explosions_of_one_frame_show_one_after_the_other()
    {
        using var game = Start();
        var fire = Stage.Find<ParticleSystem>("ExplosionRoundFire")!;
        Effects.CreateExplosionEffect(new(1, 0, 0), 1, false, true, 1);
        Effects.CreateExplosionEffect(new(2, 0, 0), 1, false, true, 1);
        Assert.Equal((1, 1), (fire.Owner.Position.X, fire.Count));
        game.Frames(1);
        Assert.Equal((2, 2), (fire.Owner.Position.X, fire.Count));
    }

    [Theory]
    //          richer  effects off
    [InlineData("heal", false, false, ""), InlineData("heal", true, true, "HealOnce")]
    [InlineData("bounce", false, false, ""), InlineData("bounce", true, true, "RicochetBounceEffect")]
    [InlineData("boss", true, true, "BossDeathEffect"), InlineData("spawner", true, true, "NewSpawnerExplosionEffect")]
    [InlineData("coins", true, true, "GoldCoinBlast"), InlineData("tap", true, true, "SwordHitMagicYellow")]
    [InlineData("obstacle", true, true, "SmokeExplosionWhite"), InlineData("explosion", true, true, "")]
    [InlineData("spawn", true, false, "NewSpawnerSpawnEffect")]
    [InlineData("plain spawn", true, false, "SpawnerSpawnEffect_Flash SpawnerSpawnEffect_Sparks")]
    public void The_plain_and_the_richer_effects_each_show_their_own(string what, bool richer, bool off, string expected)
    {
        using var game = Start(richer);
        EffectsSpawner.disableEffects = off;
        var at = Player.TankBase.Position;
        Assert.Equal(expected, Shown(what switch
        {
            "heal" => () => Effects.CreateHealEffect(at),
            "bounce" => () => Effects.CreateRicochetBounceEffect(at),
            "boss" => () => Effects.CreateBossDeathEffect(at),
            "spawner" => () => Effects.CreateNewSpawnerExplosionEffect(at),
            "coins" => () => Effects.CreateCoinsExplosionEffect(at),
            "tap" => () => Effects.CreateUIClickEffect(Screen.Size / 2),
            "obstacle" => () => Effects.ProcessDestructableObstacleDestructionEffect(at),
            "explosion" => () => Effects.CreateExplosionEffect(at, 1, false, true, 1),
            _ => () => Effects.CreateSpawnerSpawnEffect(at, forceLegacy: what == "plain spawn"),
        }));
    }

    [Theory]
    //          mood  faces  enemy's and player's share of hit points
    [InlineData(Exclamation, false, 1, 1, "^ExclamationParticle"), InlineData(Smiley, false, 1, 1, "^$")]
    [InlineData(Question, false, 0.1, 1, "^QuestionMark"), InlineData(Question, true, 0.1, 1, "^Emoji(Dead|Injured)$")]
    [InlineData(Question, true, 1, 0.1, "^EmojiAngry2?$"), InlineData(Question, true, 1, 0.1, "^EmojiCool$", true)]
    [InlineData(Threedots, true, 1, 1, "^Emoji(Disappointed|Sad)$"), InlineData(Sleepy, true, 1, 1, "^EmojiSleep$")]
    public void An_enemy_shows_a_mood_once(
        EffectsSpawner.EmotionEffectType mood, bool faces, float enemyLeft, float playerLeft, string expected, bool hasAttacked = false)
    {
        using var game = Start();
        Profile.FancySmileys = faces;
        game.Run(15);
        var at = Player.TankBase.Position + new Vector3(3, 0, 0);
        var enemy = game.Spawn("Templates/EnemyTank", at.XY()).Need<EnemyTankController>();
        enemy.InitializeEnemy(EnemyTankController.EnemyTypes.tank, WeaponTypes.machinegun, isBoss: false);
        game.Frames(2);
        if (hasAttacked)
        {
            enemy.TankTurret.Rotation = 90; // towards the player
            game.RunUntil(() => enemy.TimeSinceAttackedPlayer < 1);
        }
        while (enemy.HpPercentage > enemyLeft) enemy.ApplyDamage(0.5f, DamageTypes.whatnotDamage);
        while (Player.HPPercentage > playerLeft) ((IHurtable)Player).ApplyDamage(0.5f, DamageTypes.whatnotDamage);
        enemy._enemyEmojisController = new();

        Assert.Matches(expected, Shown(() => Effects.CreateEmotionEffect(mood, at, enemy)));
        Assert.False(enemy._enemyEmojisController.CheckEmoji(mood));

        enemy._enemyEmojisController = new();
        Assert.Empty(Shown(() => Effects.CreateEmotionEffect(mood, at + new Vector3(50, 0, 0), enemy)));
        Assert.False(enemy._enemyEmojisController.CheckEmoji(mood)); // also if nothing was seen
    }

    [Fact]
    public void Remote_settings_switch_on_the_richer_effects_with_their_portals_and_confetti()
    {
        using var game = new HeadlessGame();
        game.Boot();
        App.RemoteConfigReader.ReadConfig(new SettingsTests.Settings { ["NEWPARTICLES_REQUIREMENTS"] = "0,0" });
        game.StartLevel("9999999", "9400À09", "9999999");
        game.Run(2);
        var portal = Stage.First<PortalController>()!.Owner;
        Assert.Equal(["NewPortalEffect"], portal.Children.Select(child => child.Name)); // no picture, no light
        Assert.True(portal.Need<ParticleSystem>("NewPortalEffect").Count > 0);

        int crackers = 0;
        for (int i = 0; i < 60; i++)
        {
            string shown = Shown(Effects.SpawnFireworksEffect);
            Assert.Matches(@"^(Firework|ConfettiBlast)\w+$", shown);
            if (shown.StartsWith("Confetti")) crackers++;
            game.Frames(1);
        }
        Assert.InRange(crackers, 15, 45);
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void A_tank_is_seen_through_any_smoke(bool richer)
    {
        using var game = Start(richer);
        var (tank, beside) = (Player.TankBase.Position, Player.TankBase.Position + new Vector3(3, 0, 0));
        using var before = Painter.Shot();
        for (int frame = 0; frame < 20; frame++)
        {
            foreach (var at in new[] { tank, beside })
            {
                Effects.SpawnSmoke(at, 3, 0.3f);
                if (frame < 3) Effects.ProcessDestructableObstacleDestructionEffect(at);
            }
            game.Frames(1);
        }
        game.Run(0.15f);
        using var after = Painter.Shot();
        Assert.InRange(Contrast(after, tank) / Contrast(before, tank), 0.55, 0.98);
        Assert.True(Pixels(after, beside).Average(pixel => pixel.Blue) > Pixels(before, beside).Average(pixel => pixel.Blue) + 60, "Elsewhere it is thick");
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void No_blast_covers_the_players_tank_but_its_own(bool tilted)
    {
        using var game = Start(richer: tilted, tilted);
        Assert.InRange(LeastSeen(Blast), 0.7, 1);
        Assert.InRange(LeastSeen(() => Player.ApplyDamageAndCheckDead(1e6f, DamageTypes.bulletDamage)), 0, 0.3);
        Player.RevivePlayer();
        game.Run(2);
        Assert.InRange(LeastSeen(Blast), 0.7, 1);

        static void Blast() => Effects.CreateExplosionEffect(Player.TankBase.Position, 1, playSound: false, spawnDarkSmoke: true, 0);

        // The share of the tank's dark pixels that can be seen in the worst moment
        double LeastSeen(Action blast)
        {
            double before = Ink(), least = before;
            blast();
            for (int moment = 0; moment < 4; moment++)
            {
                game.Frames(4);
                least = Math.Min(least, Ink());
            }
            return least / before;
        }

        double Ink()
        {
            using var picture = Painter.Shot();
            return Pixels(picture, Player.TankBase.Position).Count(pixel => pixel.Red < 140 && pixel.Green < 140);
        }
    }

    static double Contrast(SkiaSharp.SKBitmap picture, Vector3 at) =>
        Pixels(picture, at).Zip(Pixels(picture, at).Skip(1), (one, next) => Math.Abs(one.Green - next.Green)).Sum();

    static IEnumerable<SkiaSharp.SKColor> Pixels(SkiaSharp.SKBitmap picture, Vector3 at)
    {
        var middle = Camera.Main!.WorldToScreen(at);
        for (int y = -24; y < 24; y++)
            for (int x = -24; x < 24; x++) yield return picture.GetPixel((int)middle.X + x, picture.Height - (int)middle.Y + y);
    }
}
