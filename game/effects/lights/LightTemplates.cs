namespace Bravura.Game;

/// <summary>Every light of the game. Its pool lies right on the ground.</summary>
static class LightTemplates
{
    const float GlareOfGlows = 0.2f;

    static readonly LitLevel level = new();

    static PointLight Light(float glare = 1, bool brief = false) => new("light-pool")
    {
        Layer = SortingLayers.ShardDecals, Order = -2, Glare = glare, Brief = brief, World = level,
    };

    [Template("Templates/Lights/FlareLight")]
    static SceneObject Flare() => new("FlareLight") { Light(brief: true), new PooledLightController() };

    [Template("Templates/Lights/GeneralPurposeLight")]
    static SceneObject GeneralPurpose() => new("GeneralPurposeLight") { Light(), new GeneralPurposeLightProcessor() };

    [Template("Templates/Lights/PlayerLight")]
    static SceneObject OfPlayer() => Glow("PlayerLight");

    [Template("Templates/Lights/BonusLight")]
    static SceneObject OfBonus() => Glow("BonusLight", Color.Cream, range: 1.7f, intensity: 2.5f);

    /// <summary>It is 8 to 11 times as large when it shines.</summary>
    [Template("Templates/Effects/MenuVertexSpotlight")]
    static SceneObject Spotlight()
    {
        var spotlight = new SceneObject("MenuVertexSpotlight") { Light(GlareOfGlows), new MenuSpotlightController() };
        spotlight.Scale = 0.045f;
        return spotlight;
    }

    /// <summary>For the templates of things that shine all the time.</summary>
    public static SceneObject Glow(string name = "PointLight", Color? color = null, float range = 2, float intensity = 1)
    {
        var light = Light(GlareOfGlows);
        light.Color = color ?? Color.White;
        light.Range = range;
        light.Intensity = intensity;
        return new(name) { light };
    }

    /// <summary>Raises that child of a thing to the height of lights, and returns its light. If things may not glow, removes it and returns null.</summary>
    public static PointLight? KeepGlow(this SceneObject thing, string child = "PointLight") =>
        thing.KeepLight(GlobalCommons.VertexLightingEnabled && LightingSettings.Instance.GlowEnabled, child);

    /// <summary>The same, but the caller decides whether the light is wanted.</summary>
    public static PointLight? KeepLight(this SceneObject thing, bool wanted, string child = "PointLight")
    {
        if (thing.Find(child) is not { } lamp) return null;
        if (wanted) lamp.LocalPosition = new(0, 0, GlobalCommons.lightHeight);
        else lamp.Destroy();
        return wanted ? lamp.Need<PointLight>() : null;
    }
}
