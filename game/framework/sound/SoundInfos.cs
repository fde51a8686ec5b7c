namespace Tarnwick.Framework;

public enum EnumSoundSourceType { Background, Fx, Narration }

/// <summary>A sound channel, which plays one clip at a time.</summary>
public sealed record SoundSourceController(EnumSoundSourceType type, AudioSource source);

public enum EnumSoundPlayTimeType { None, OnEnable, OnDisable }

/// <summary>A sound by name, and how to play it.</summary>
public sealed record VellSoundPlayer(EnumSoundSourceType type, VellResourcesAudio audio, bool createInstance = false, bool loop = false)
{
    public void Play() => MasterJobManager.DoJob(new MasterJobSoundPlay(type, VellResources.GetAudio(audio), createInstance, loop)).Detach(audio.Path);
}
