namespace Bravura.Tests;

public class PickupSignsTests
{
    [Theory]
    [InlineData("ShotgunAmmoBonus", true), InlineData("FlamethrowerAmmoBonus2D", false), InlineData("CannonWeaponBonus", true)]
    [InlineData("SkirmishArmorBonus", true), InlineData("SkirmishSpeedBonus", true), InlineData("SkirmishSpeedBonus", false)]
    public void A_supply_pickup_makes_a_sound_and_in_the_tilted_look_a_flash(string template, bool tilted)
    {
        using var game = new HeadlessGame(tilted: tilted);
        game.StartLevel("99999", "94009", "99999");
        game.Run(3); // until the tank's own flash is gone
        var flash = Stage.Find<ParticleSystem>("NewSpawnerSpawnEffect")!;
        Assert.Equal(0, flash.Count);

        game.Spawn($"Templates/Bonuses/{template}").Need<BonusController>().ProcessContact(Player.TankBase);
        Assert.Contains(Stage.All<AudioSource>(), source => source.IsPlaying && source.Clip!.Name == Sounds.ammoPickup.SoundPath);
        Assert.Equal(tilted, flash.Count > 0);
    }
}
