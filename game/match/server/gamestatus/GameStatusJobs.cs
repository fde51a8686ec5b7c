/*
 * Lets others change or read the match's status through jobs. Tag and text can be set together or
 * the text alone, and the visual effect has a job of its own. The reading job returns tag and
 * text, but not the effect.
 */
namespace Tarnwick.Match.Server;

public readonly record struct MasterJobChangeStatus(GameStatusTag Tag, string Message) : IMasterJobArgs<MasterJobChangeStatusCallback>;
public readonly record struct MasterJobChangeStatusCallback : IMasterJobCallback;

/// <summary>Changes the text, and keeps the tag.</summary>
public readonly record struct MasterJobChangeStatusMessage(string Message) : IMasterJobArgs<MasterJobChangeStatusMessageCallback>;
public readonly record struct MasterJobChangeStatusMessageCallback : IMasterJobCallback;

public readonly record struct MasterJobChangeStatusVisualEffect(GameVisualEffectTag Tag)
    : IMasterJobArgs<MasterJobChangeStatusVisualEffectCallback>;
public readonly record struct MasterJobChangeStatusVisualEffectCallback : IMasterJobCallback;

/// <summary>
/// SyncGameStatus asks this for a joining phone and passes the answer on as a
/// MessageGameStatusChanged.
/// </summary>
public readonly record struct MasterJobGetCurrentGameSatus : IMasterJobArgs<MasterJobGetCurrentGameSatusCallback>;
public readonly record struct MasterJobGetCurrentGameSatusCallback(GameStatusTag Tag, string Message) : IMasterJobCallback;
