using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Tarnwick.Engine;

/// <summary>Plays a process's sound on the machine's speaker. Without a speaker, sounds run silently.</summary>
public sealed unsafe class Speaker : IDisposable
{
    readonly GameProcess process;
    readonly Sound sound;
    SDL_AudioStream* stream;
    bool complained;
    GCHandle<Speaker> self;
    float[] block = [];

    public Speaker(GameProcess process)
    {
        this.process = process;
        sound = process.The<Sound>();
        self = new(this);
        sound.SpeakerAdded.Add(Open);
        Open();
    }

    /// <summary>Starts the machine's sound once. SDL counts starts in one byte: after 256 it would begin anew, and all sounds would end.</summary>
    internal static bool Begin() => SDL_WasInit(SDL_InitFlags.SDL_INIT_AUDIO) != 0 || SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);

    void Open()
    {
        // The system moves an open stream to the new device by itself.
        if (stream != null) return;
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = Sound.Rate };
        if (Begin())
            stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Fill, GCHandle<Speaker>.ToIntPtr(self));
        if (stream != null) SDL_ResumeAudioStreamDevice(stream);
        else if (!complained) process.Log.Warning("Sound", $"No speaker can be reached: {SDL_GetError()}");
        complained = true;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(nint speaker, SDL_AudioStream* stream, int missing, int total)
    {
        if (missing > 0) GCHandle<Speaker>.FromIntPtr(speaker).Target.Fill(missing / sizeof(float));
    }

    void Fill(int samples)
    {
        if (block.Length < samples) block = new float[samples];
        sound.Mix(block.AsSpan(0, samples));
        fixed (float* first = block) SDL_PutAudioStreamData(stream, (nint)first, samples * sizeof(float));
    }

    public void Dispose()
    {
        sound.SpeakerAdded.Remove(Open);
        if (stream != null) SDL_DestroyAudioStream(stream);
        self.Dispose();
    }
}
