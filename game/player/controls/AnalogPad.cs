namespace Bravura.Game;

/// <summary>The picture of a virtual stick: its ground and the knob that the thumb moves.</summary>
public class AnalogPad
{
    const float PAD_ALPHA = 0.66f, PAD_SCALE = 3, LeavingScale = PAD_SCALE / 2;
    const float PAD_APPEARTIME = 0.2f, PAD_DISAPPEARTIME = 0.33f; // seconds
    const float FixedPadDelay = 1.5f;

    readonly SpriteRenderer ground, knob;
    readonly bool alwaysShown;
    bool held;

    public AnalogPad(TemplateInfo groundTemplate, bool alwaysShown)
    {
        this.alwaysShown = alwaysShown;
        ground = Create(groundTemplate);
        knob = Create(Templates.AnalogPadTop);
        if (!alwaysShown) return;
        ground.Owner.Scale = PAD_SCALE / 3;
        ground.Owner.ScaleTo(PAD_SCALE, PAD_DISAPPEARTIME).Delay(FixedPadDelay).Unscaled();
        ground.FadeTo(1, PAD_DISAPPEARTIME).Delay(FixedPadDelay).Unscaled();
    }

    static SpriteRenderer Create(TemplateInfo template)
    {
        var part = template.Spawn();
        part.Scale = PAD_SCALE;
        var picture = part.Need<SpriteRenderer>();
        picture.Alpha = 0;
        return picture;
    }

    /// <summary>Points are pixels of the screen.</summary>
    public void Hold(Vector2 center, Vector2 finger)
    {
        if (!held)
        {
            held = true;
            Appear(knob, PAD_APPEARTIME / 2);
            if (!alwaysShown) Appear(ground, PAD_APPEARTIME);
        }
        Stand(center);
        knob.Owner.Position2D = Camera.Main!.ScreenToFlat(finger).XY();
    }

    public void Stand(Vector2 center)
    {
        ground.Owner.Position2D = Camera.Main!.ScreenToFlat(center).XY();
        ground.Owner.Rotation = Camera.Main!.Owner.Rotation; // the view rolls over a dead tank
    }

    public void Release()
    {
        if (!held) return;
        held = false;
        Leave(knob);
        if (!alwaysShown) Leave(ground);
    }

    static void Appear(SpriteRenderer part, float seconds)
    {
        Tween.KillAll(part);
        Tween.KillAll(part.Owner);
        part.Owner.Scale = PAD_SCALE;
        part.FadeTo(PAD_ALPHA, seconds);
    }

    static void Leave(SpriteRenderer part)
    {
        Tween.KillAll(part);
        part.FadeTo(0, PAD_DISAPPEARTIME).Unscaled();
        part.Owner.ScaleTo(LeavingScale, PAD_DISAPPEARTIME).Unscaled();
    }
}
