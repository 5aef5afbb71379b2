namespace Bravura.Game;

/// <summary>Opens the fight, and starts its music.</summary>
public class FightSign : Component
{
    const float appearDuration = 0.33f, holdDuration = 1.5f, disappearDuration = 0.33f; // seconds
    const float SinkSpeed = 10; // canvas units per second, in the tilted look

    Sequence sequence = null!;
    float hideTS;

    protected override void Created()
    {
        float shownScale = Owner.Scale * 0.75f;
        Owner.Scale *= 1.25f;
        sequence = new Sequence().Append(Owner.ScaleTo(shownScale, appearDuration)).Pause(holdDuration);
        hideTS = sequence.Length;
        sequence.Append(Owner.TurnTo(-30, disappearDuration))
            .Join(Owner.ScaleTo(shownScale / 2, disappearDuration))
            .Join(Owner.Need<Picture>().FadeTo(0, disappearDuration))
            .Unscaled().Then(Owner.Destroy);

        Sound.StopMusic();
        Sound.ToggleMusic(SoundManager.MusicType.GameplayMusic, doFadeIn: false);
    }

    /// <summary>A pause cuts it short.</summary>
    protected override void Update()
    {
        if (TiltedLook) Owner.Need<Rect>().Position -= new Vector2(0, SinkSpeed * Clock.Delta);
        if (Gameplay.gamePaused && sequence.Elapsed < hideTS) sequence.JumpTo(hideTS);
    }

    /// <summary>Above the middle of the screen, or below it in the tilted look, so that the tank stays in sight.</summary>
    [Template("Templates/UI/Ingame/FightSign")]
    static SceneObject Sign() => new("FightSign")
    {
        TiltedLook ? new Rect("C/T", 0, -15, 500, 200) : new Rect("C/B", 0, 75, 370, 148),
        new Picture("sign-fight"), new FightSign(),
    };
}
