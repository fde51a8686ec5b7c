namespace Tarnwick.Framework;

/// <summary>The phone's sound channels, by kind. They outlive all scenes.</summary>
public sealed class MasterWorkerSoundManager : MasterWorkerAsync
{
    readonly Pool copies = new();

    /// <summary>If several have the same kind, the first is used.</summary>
    public required SoundSourceController[] controllers { get; init; }

    /// <summary>Template for sounds that play once beside a channel.</summary>
    public required Template<AudioSource> emptyAudio { get; init; }

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobSoundPlay job) =>
        {
            if (Source(job.Type) is not { } source) return new(null);
            source.Loop = job.Loop && !job.CreateInstance;
            if (job.CreateInstance) PlayBeside(job.Clip);
            else
            {
                source.Clip = job.Clip;
                source.Play();
            }
            return new MasterJobSoundPlayCallback(source);
        });
        MasterJobManager.SubscriptJob(this, (MasterJobSoundStop job) =>
        {
            if (Source(job.Type) is { } source) (source.Loop, source.Clip) = (false, null);
        });
        MasterJobManager.SubscriptJob(this, (MasterJobSetVolume job) =>
        {
            if (Source(job.Type) is { } source) source.Volume = job.Volume;
        });
        MasterJobManager.SubscriptJob(this, (MasterJobSoundPauseResume job) =>
        {
            var source = Source(job.Type);
            if (job.Pause) source?.Pause();
            else source?.Resume();
            return new MasterJobSoundPauseResumeCallback(source);
        });
        return Task.CompletedTask;
    }

    AudioSource? Source(EnumSoundSourceType type) => Array.Find(controllers, channel => channel.type == type)?.source;

    void PlayBeside(Clip? clip)
    {
        if (clip is null) return;
        var copy = copies.Take(emptyAudio, Object);
        var source = copy.Get<AudioSource>()!;
        source.Clip = clip;
        source.Play();
        copies.Return(copy, after: clip.Length);
    }
}
