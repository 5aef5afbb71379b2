namespace Bravura.Game;

/// <summary>The lasting light of a beam or a fire. It is on until its owner says otherwise, and then fades.</summary>
public class GeneralPurposeLightProcessor : Component
{
    static readonly Color defaultColor = Color.Parse("#FFB81B");

    public bool active;

    float initialLightIntensity, fadeOutSpeed; // the latter in intensity a second
    bool orphaned;

    PointLight lightComponent => field ??= Owner.Need<PointLight>();

    /// <summary>Adds one to that object, dark until UpdateActive. Returns null while lights are switched off.</summary>
    public static GeneralPurposeLightProcessor? For(SceneObject owner, float intensity, float fadeOutSpeed, float range, Color? color = null)
    {
        if (!GlobalCommons.VertexLightingEnabled) return null;
        var light = Templates.generalPurposeLight.Spawn(owner).Need<GeneralPurposeLightProcessor>();
        light.Init(intensity, fadeOutSpeed, range, color);
        return light;
    }

    public void Init(float initialLightIntensity, float fadeOutSpeed, float range, Color? color = null)
    {
        (this.initialLightIntensity, this.fadeOutSpeed) = (initialLightIntensity * LightingSettings.lightAmountScatter, fadeOutSpeed);
        lightComponent.Range = range * LightingSettings.lightAmountScatter;
        lightComponent.Color = color ?? defaultColor;
        lightComponent.Enabled = false;
        Owner.LocalPosition = default;
        Owner.Position = Owner.Position.AtZ(GlobalCommons.lightHeight);
    }

    public void UpdateActive(Vector3? forcedPosition = null)
    {
        active = true;
        if (forcedPosition is { } place) Owner.Position2D = place.XY();
    }

    public void UpdateInacive() => active = false;

    /// <summary>Call it before the owner is destroyed: the light then stays until it has faded.</summary>
    public void Release()
    {
        (active, orphaned) = (false, true);
        Owner.Parent = null;
    }

    protected override void Update()
    {
        var light = lightComponent;
        if (active) (light.Enabled, light.Intensity) = (true, initialLightIntensity);
        else if (light.Enabled)
        {
            light.Intensity = Math.Clamp(light.Intensity - Clock.Delta * fadeOutSpeed, 0, 100);
            light.Enabled = light.Intensity > 0;
        }
        else if (orphaned) Owner.Destroy();
    }
}
