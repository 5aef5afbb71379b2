namespace Bravura.Game;

/// <summary>Switches sounds or music off and on again, and shows which it is.</summary>
public abstract class MuteButton : Component
{
    Picture image = null!;

    protected abstract string Picture { get; }
    protected abstract bool Muted { get; }
    protected abstract void Toggle();

    protected override void Created()
    {
        image = Owner.Need<Picture>();
        Owner.Bind(Click);
        ShowState();
    }

    void ShowState() => image.Sprite = Sprite.Need(Muted ? $"{Picture}-off" : $"{Picture}-on");

    void Click()
    {
        ControlsAnimator.BumpControl(Owner, 0.25f, 0.2f * Owner.Scale);
        Owner.MoveToFront();
        Toggle();
        App.SaveGame();
        ShowState();
        Sound.PlayButtonClickSound(); // after the switch: silent if sounds are off now
    }
}

/// <summary>The type of music is what this screen plays when music is switched on again.</summary>
public class MuteMusicButton(SoundManager.MusicType musicType = SoundManager.MusicType.MenusMusic) : MuteButton
{
    protected override string Picture => "button-music";
    protected override bool Muted => SoundManager.musicMuted;
    protected override void Toggle() => Sound.ToggleMusicMute(musicType);
}

public class MuteSoundButton : MuteButton
{
    protected override string Picture => "button-sound";
    protected override bool Muted => SoundManager.soundMuted;
    protected override void Toggle() => Sound.ToggleSoundMute();
}
