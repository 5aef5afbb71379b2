using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Bravura.Desktop;

/// <summary>Lets the loudspeakers have the game's sound. If there are none, the game plays on in silence.</summary>
static unsafe class SoundDevice
{
    const float CentrePan = 0.6875f; // the library takes this off every stream

    static AudioStream stream;
    static bool open;

    public static void Open()
    {
        Raylib.InitAudioDevice();
        if (!Raylib.IsAudioDeviceReady()) return; // any further audio call would crash
        stream = Raylib.LoadAudioStream(Mixer.Rate, 32, 2);
        Raylib.SetAudioStreamCallback(stream, &Fill);
        Raylib.SetAudioStreamVolume(stream, 1 / CentrePan);
        Raylib.PlayAudioStream(stream);
        open = true;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(void* buffer, uint frames) => Mixer.Mix(new Span<float>(buffer, (int)frames * 2));

    public static void Close()
    {
        if (!open || !Mixer.Heard) return; // closing would wait for ever for a device that has gone
        open = false;
        Raylib.StopAudioStream(stream);
        Raylib.UnloadAudioStream(stream);
        Raylib.CloseAudioDevice();
    }
}
