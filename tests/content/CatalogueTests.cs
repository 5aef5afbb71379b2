namespace Bravura.Tests;

public class CatalogueTests
{
    public CatalogueTests() => TankGame.Prepare();

    [Fact]
    public void Every_template_has_its_own_path_and_every_builder_is_listed()
    {
        var paths = Templates.AllTemplateInfos.Select(template => template.TemplatePath).ToList();
        Assert.True(paths.Count >= 505, "One was lost");
        Assert.Equal(paths.Count, paths.Distinct().Count());
        Assert.Equal("Templates/Bonuses/flamethrowerWeaponBonus", Templates.GetWeaponTemplatePath(WeaponTypes.flamethrower));
        Assert.Equal("", Templates.GetWeaponTemplatePath(WeaponTypes.suicide));
        Assert.EndsWith("Machinegun", Templates.tankTurretTemplates3D[WeaponTypes.minigun].TemplatePath);
        Assert.Empty(Blueprints.TemplatePaths.Where(path => path.StartsWith("Templates/")).Except(paths));
    }

    [Fact]
    public void Every_template_that_code_uses_can_be_built()
    {
        var used = typeof(Templates).Assembly.GetTypes().Where(type => type != typeof(Templates)).SelectMany(CodeReader.TemplatesUsedBy).ToList();
        Assert.Contains(Templates.FadeImage, used);
        Assert.All(used.Select(template => template.TemplatePath).Distinct(), path => Assert.True(Blueprints.Knows(path), path));
    }

    [Fact]
    public void Every_picture_that_code_shows_exists()
    {
        var pictures = new List<SpriteInfo>();
        var sprites = new Sprites();
        foreach (var field in typeof(Sprites).GetFields()) Gather(field.GetValue(sprites));
        Assert.True(pictures.Distinct().Count() >= 148, "One was lost");

        var missing = pictures.Select(picture => picture.SpritePath).Distinct()
            .Where(path => Sprite.Load(path) == null);
        Assert.Empty(missing);

        void Gather(object? found)
        {
            if (found is SpriteInfo picture) pictures.Add(picture);
            else if (found is SpriteResolver both) pictures.AddRange(both.Flat, both.Perspective);
            else if (found is SpriteInfo[] several) pictures.AddRange(several);
        }
    }

    [Fact]
    public void Bullets_pickups_and_portals_meet_only_what_they_should()
    {
        PhysicsLayers.InitializePhysicsLayers();
        LayerMasks.InitializeLayerMasks();
        Assert.Equal(1 << Layers.Index("Obstacles") | 1 << Layers.Index("DestructableObstacles"), LayerMasks.allObstacleTypesLayerMask);
        Assert.True(Meet("PlayerBullets", "EnemiesSpawner"));
        Assert.False(Meet("PlayerBulletsNoSpawners", "EnemiesSpawner"));
        Assert.False(Meet("PlayerBullets", "EnemyBullets"));
        Assert.False(Meet("EnemyBullets", "EnemyTankBase"));
        Assert.True(Meet("Bonuses", "PlayersTankBase"));
        Assert.False(Meet("HitPlayerOnly", "Obstacles"));
        Assert.False(Meet("Portals", "PlayersTankBase"));

        static bool Meet(string a, string b) => (Layers.MeetingMask(Layers.Index(a)) & 1 << Layers.Index(b)) != 0;
    }

    [Theory]
    [InlineData("1.12.3", 1012003), InlineData("2.5", 2004999), InlineData("1.2.3.4", 1002003), InlineData("7", 0), InlineData("new", 0)]
    public void Versions_become_numbers(string version, int number) => Assert.Equal(number, VersionExtensions.ToInt(version));

    [Theory]
    [InlineData("see tanks.example now", true), InlineData("tanks . example", true), InlineData("WWW.x", true), InlineData("it is 3.14", true)]
    [InlineData("e.g. this", false), InlineData("Great level. Thanks", false), InlineData("wow...", false)]
    public void Comments_with_links_are_found_out(string comment, bool link) => Assert.Equal(link, Extensions.ContainsURL(comment));
}
