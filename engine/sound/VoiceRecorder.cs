namespace Tarnwick.Engine;

/// <summary>Keeps recorded sound until it is fetched, and also passes it on block by block.</summary>
public sealed class VoiceRecorder : Component, IUpdated
{
    readonly VoiceBuffer buffer = new();
    string? micName;
    bool initialized;

    /// <summary>Called on the microphone's thread with each block.</summary>
    public Action<float[]>? onDataReady { get; set; }

    public bool isRecording { get; private set; }

    /// <summary>Creates a recorder on an object of its own in the current scene.</summary>
    public static VoiceRecorder Create()
    {
        var recorder = new VoiceRecorder();
        Process.Scenes.Active!.Add(new SceneObject("Recorder") { Components = [recorder] });
        recorder.Initialize(0);
        return recorder;
    }

    /// <summary>Selects a microphone by index; the last one if there are fewer.</summary>
    public void Initialize(int micIndex)
    {
        if (Process.The<Microphone>().Names is not { Count: > 0 } names) return;
        micName = names[Math.Min(micIndex, names.Count - 1)];
        initialized = true;
    }

    public void StartRecord() => isRecording = initialized;

    public void StopRecord()
    {
        isRecording = false;
        Process.The<Microphone>().Stop(Take);
    }

    /// <summary>Starts recording as soon as the microphone is free, even if it was plugged in later or was used by somebody else.</summary>
    void IUpdated.Update()
    {
        if (isRecording && Process.The<Microphone>() is { IsRecording: false } free) free.Start(Sound.Rate, Take, micName, atOnce: true);
    }

    void Take(float[] block)
    {
        buffer.Add(block);
        onDataReady?.Invoke(block);
    }

    /// <summary>Fills the whole block or nothing, and returns the number of samples.</summary>
    public int GetRecordedData(float[] buf) => buffer.Get(buf, buf.Length);

    public int GetRecordedSizeData() => buffer.GetSize();

    protected internal override void OnDisabled() => StopRecord();
}
