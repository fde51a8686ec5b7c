using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Tarnwick.Engine;

/// <summary>The machine's microphones.</summary>
public sealed unsafe class NativeMicrophone : Microphone
{
    readonly GameProcess process = GameProcess.Current;
    readonly float[] heard = new float[4096];
    SDL_AudioStream* stream;
    bool complained;
    GCHandle<NativeMicrophone> self;

    public override IReadOnlyList<string> Names => [.. Devices().Select(static d => d.Name)];

    public override bool IsPluggedIn
    {
        get
        {
            if (!IsRecording) return false;
            using var ids = SDL_GetAudioRecordingDevices();
            return ids?.Count > 0;
        }
    }

    static List<(SDL_AudioDeviceID Id, string Name)> Devices()
    {
        var found = new List<(SDL_AudioDeviceID, string)>();
        if (!Speaker.Begin()) return found;
        using var ids = SDL_GetAudioRecordingDevices();
        for (var i = 0; i < ids?.Count; i++) found.Add((ids[i], SDL_GetAudioDeviceName(ids[i]) ?? ""));
        return found;
    }

    protected override bool Open(int rate, string? name)
    {
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 1, freq = rate };
        var device = name is null ? default : Devices().Find(d => d.Name == name).Id;
        self = new(this);
        if (Speaker.Begin())
            stream = SDL_OpenAudioDeviceStream(
                device == default ? SDL_AUDIO_DEVICE_DEFAULT_RECORDING : device, &format, &Take, GCHandle<NativeMicrophone>.ToIntPtr(self));
        if (stream != null && SDL_ResumeAudioStreamDevice(stream)) return true;
        if (!complained) process.Log.Warning("Sound", $"No microphone can be reached: {SDL_GetError()}");
        complained = true;
        Close();
        return false;
    }

    protected override void Close()
    {
        if (stream != null) SDL_DestroyAudioStream(stream);
        stream = null;
        self.Dispose();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Take(nint microphone, SDL_AudioStream* stream, int added, int total) =>
        GCHandle<NativeMicrophone>.FromIntPtr(microphone).Target.Take(stream);

    void Take(SDL_AudioStream* stream)
    {
        fixed (float* first = heard)
            for (int bytes; (bytes = SDL_GetAudioStreamData(stream, (nint)first, heard.Length * sizeof(float))) > 0;)
                try { Hear(heard.AsSpan(0, bytes / sizeof(float))); }
                catch (Exception e) { process.Post(_ => process.Log.Error("Sound", e), null); }
    }
}
