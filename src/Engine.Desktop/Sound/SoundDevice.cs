using System;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Vantro.Engine.Desktop;

/// <summary>Plays what the mixer makes. Without a device the game goes on in silence.</summary>
internal sealed unsafe class SoundDevice : IDisposable
{
    private const int Channels = 2;

    /// <summary>Samples that are mixed at once.</summary>
    private const int Block = 1024;

    private SDL_AudioStream* stream;

    public SoundDevice()
    {
        QuietSystem();
        SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        Open();
        if (stream == null)
        {
            Log.Info($"There is no sound device, so the game is silent.");
        }
    }

    /// <summary>Begins to play if there is something to play on by now. From then on the system itself moves the sound from device to device.</summary>
    public void Open()
    {
        if (stream != null)
        {
            return;
        }

        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = Channels, freq = Mixer.Rate };
        stream = HasDevice() ? SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Fill, 0) : null;
        Mixer.HasDevice = stream != null;
        if (stream != null)
        {
            SDL_ResumeAudioStreamDevice(stream);
        }
    }

    public void Dispose()
    {
        if (stream != null)
        {
            SDL_DestroyAudioStream(stream);
        }
    }

    private static bool HasDevice()
    {
        int count;
        SDL_free((IntPtr)SDL_GetAudioPlaybackDevices(&count));
        return count > 0;
    }

    /// <summary>Where there is no sound card, Linux's sound library fills the terminal with complaints about it.</summary>
    private static void QuietSystem()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libasound.so.2", out var library)
            && NativeLibrary.TryGetExport(library, "snd_lib_error_set_handler", out var setHandler))
        {
            ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<IntPtr, int, IntPtr, int, IntPtr, void>, int>)setHandler)(&Ignore);
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore(IntPtr file, int line, IntPtr function, int error, IntPtr format)
    {
    }

    /// <summary>Called on the system's own thread for so many bytes more.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(IntPtr self, SDL_AudioStream* stream, int wanted, int total)
    {
        Span<float> samples = stackalloc float[Block * Channels];
        while (wanted > 0)
        {
            Mixer.Render(samples);
            fixed (float* first = samples)
            {
                SDL_PutAudioStreamData(stream, (IntPtr)first, samples.Length * sizeof(float));
            }

            wanted -= samples.Length * sizeof(float);
        }
    }
}
