using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Bravura.Desktop;

/// <summary>Plays what the engine mixes. Without a sound device the game runs on in silence.</summary>
static unsafe class SoundDevice
{
    const int LongestClosing = 500; // ms

    static AudioStream stream;
    static bool open;

    public static void Open()
    {
        SilenceAlsa();
        Raylib.InitAudioDevice();
        if (!Raylib.IsAudioDeviceReady()) return; // no other sound call may be made then
        stream = Raylib.LoadAudioStream(Mixer.Rate, 32, 2);
        Raylib.SetAudioStreamCallback(stream, &Fill);
        Raylib.SetAudioStreamVolume(stream, 1 / 0.6875f); // undoes what the library takes away from sounds in the middle between left and right
        Raylib.PlayAudioStream(stream);
        open = true;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(void* buffer, uint frames) => Mixer.Mix(new Span<float>(buffer, (int)frames * 2));

    /// <summary>Where there is no sound device, ALSA would fill the terminal with complaints.</summary>
    static void SilenceAlsa()
    {
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            snd_lib_error_set_handler(&Ignore);
        }
        catch (Exception e) when (e is DllNotFoundException or EntryPointNotFoundException) { }
    }

    [DllImport("libasound.so.2")]
    static extern int snd_lib_error_set_handler(delegate* unmanaged[Cdecl]<void> handler);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Ignore() { }

    public static void Close()
    {
        if (!open || !Mixer.Heard) return;
        Raylib.StopAudioStream(stream);
        Raylib.UnloadAudioStream(stream);
        var closing = new Thread(Raylib.CloseAudioDevice) { IsBackground = true };
        closing.Start();
        closing.Join(LongestClosing); // it never ends if the device has gone away, as when the machine is shut down
    }
}
