namespace Bravura.Game;

/// <summary>A flash of light. It fades evenly, and returns to its pool.</summary>
public class PooledLightController : Component
{
    const float FlatDepth = 99.5f, TiltedDepth = -0.5f;

    PointLight? light;
    float initTS, fadeOutDuration, initialIntensity;

    public void Initialize(Color color, float initialIntensity, float range, float fadeOutDuration)
    {
        this.initialIntensity = initialIntensity;
        this.fadeOutDuration = fadeOutDuration;
        initTS = Clock.Time;
        Owner.Position = Owner.Position.AtZ(TiltedLook ? TiltedDepth : FlatDepth);
        light ??= Owner.Need<PointLight>();
        light.Color = color;
        light.Range = range;
        light.Intensity = initialIntensity;
    }

    protected override void Update()
    {
        light!.Intensity = initialIntensity * (1 - (Clock.Time - initTS) / fadeOutDuration);
        if (Clock.Time > initTS + fadeOutDuration) Gameplay.objectPools.ReturnLight(this);
    }
}
