namespace Bravura.Engine;

/// <summary>Recorded sound of assets/sounds, by name ("cannonFire").</summary>
public sealed class AudioClip
{
    public string Name { get; }
    public float Length { get; } // seconds

    AudioClip(string name, float length) => (Name, Length) = (name, length);

    /// <summary>None for an unknown name.</summary>
    public static AudioClip? Load(string name) => null;
}

/// <summary>Plays one clip at a time. Without a sound device it runs on in silence.</summary>
public sealed class AudioSource : Component
{
    public AudioClip? Clip { get; set; }
    public float Volume { get; set; } = 1;
    public float Pitch { get; set; } = 1;
    public bool Loop { get; set; }
    public bool IsPlaying => false;
    public float Time { get; set; } // seconds into the clip

    /// <summary>From the start.</summary>
    public void Play() { }
    public void Stop() { }
    public void Pause() { }
    public void Resume() { }
}
