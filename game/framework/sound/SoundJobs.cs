namespace Tarnwick.Framework;

/// <summary>Plays a clip on a channel, in place of the previous one.</summary>
/// <param name="CreateInstance">Plays it once beside the channel's clip instead, at full volume. That clip isn't repeated any more.</param>
public readonly record struct MasterJobSoundPlay(EnumSoundSourceType Type, Clip? Clip, bool CreateInstance = false, bool Loop = false)
    : IMasterJobArgs<MasterJobSoundPlayCallback>;
public readonly record struct MasterJobSoundPlayCallback(AudioSource? Source) : IMasterJobCallback;

public readonly record struct MasterJobSoundStop(EnumSoundSourceType Type) : IMasterJobArgs;

/// <summary>Sets a channel's volume, from 0 to 1.</summary>
public readonly record struct MasterJobSetVolume(EnumSoundSourceType Type, float Volume) : IMasterJobArgs;

public readonly record struct MasterJobSoundPauseResume(EnumSoundSourceType Type, bool Pause) : IMasterJobArgs<MasterJobSoundPauseResumeCallback>;
public readonly record struct MasterJobSoundPauseResumeCallback(AudioSource? Source) : IMasterJobCallback;
