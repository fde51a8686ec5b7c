namespace Tarnwick.Match.Systems;

public readonly record struct MasterJobChangeStatus(GameStatusTag Tag, string Message) : IMasterJobArgs;

/// <summary>Changes the text but not the tag.</summary>
public readonly record struct MasterJobChangeStatusMessage(string Message) : IMasterJobArgs;

public readonly record struct MasterJobChangeStatusVisualEffect(GameVisualEffectTag Tag)
    : IMasterJobArgs;

public readonly record struct MasterJobGetCurrentGameSatus : IMasterJobArgs<MasterJobGetCurrentGameSatusCallback>;
public readonly record struct MasterJobGetCurrentGameSatusCallback(GameStatusTag Tag, string Message) : IMasterJobCallback;
