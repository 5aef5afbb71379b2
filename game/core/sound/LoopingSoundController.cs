namespace Bravura.Game;

/// <summary>An endless sound, heard for as long as somebody keeps pinging it.</summary>
public class LoopingSoundController(SoundInfo sound, SoundManager soundManager, float stopPlayingThreshold = 0.2f,
    float targetVolume = 1, bool shiftVolume = false)
{
    const float volumeShiftSpeed = 4; // per second

    readonly AudioClip? audioClip = sound.AudioClip;
    AudioSource? audioSource;
    double playedTimestamp; // unscaled time of the last ping

    /// <summary>With points given, only if one of them is on screen or just outside.</summary>
    public void Ping(List<Vector3>? distanceCheckPoints = null)
    {
        if (SoundManager.soundMuted) return;
        if (GameplayCommons.instance is { } level &&
            (level.gamePaused || level.levelStateController is { GameplayStopped: true } ||
             level.weaponSwitchController is { CurrentState: WeaponSwitchController.WeaponSwitchControllerState.On })) return;
        if (distanceCheckPoints != null && !GlobalCommons.AnyPointOnScreenPlusOneCell(distanceCheckPoints)) return;

        audioSource ??= soundManager.Owner.Add(new AudioSource { Clip = audioClip, Loop = true, Volume = shiftVolume ? 0 : targetVolume });
        playedTimestamp = Clock.UnscaledTime;
        if (!audioSource.IsPlaying) audioSource.Play();
    }

    /// <summary>Every frame, from the sound manager.</summary>
    public void Update()
    {
        if (audioSource is not { IsPlaying: true }) return;
        float step = Clock.UnscaledDelta * volumeShiftSpeed;
        bool wanted = Clock.UnscaledTime - playedTimestamp < stopPlayingThreshold + 0.0005f; // through rounding, twelve frames are a trifle longer than 0.2 s
        if (wanted) audioSource.Volume = MathF.Min(audioSource.Volume + step, targetVolume);
        else if (shiftVolume && audioSource.Volume > step) audioSource.Volume -= step;
        else
        {
            if (shiftVolume) audioSource.Volume = 0;
            audioSource.Stop();
        }
    }
}
