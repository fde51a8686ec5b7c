namespace Tarnwick.Framework;

public enum EnumSoundSourceType { Background, Fx, Narration }

/// <summary>A channel, which plays one clip at a time.</summary>
public sealed record SoundSourceController(EnumSoundSourceType type, AudioSource source);

public enum EnumSoundPlayTimeType { None, OnEnable, OnDisable }

/// <summary>A sound by its name, and how it is to be played.</summary>
public sealed record VellSoundPlayer(EnumSoundSourceType type, VellResourcesAudio audio, bool createInstance = false, bool loop = false)
{
    public void Play() => MasterJobManager.DoJob(new MasterJobSoundPlay(type, VellResources.GetAudio(audio), createInstance, loop)).Detach(audio.Path);
}
