/*
 * Decides whether a speaker was silent in his turn and, if so, counts it in his record.
 */
namespace Tarnwick.Match.Systems;

public readonly record struct ModuleCheckMicrophoneDataArgs(PlayerAFKInfo[] PlayersAFKInfo, string ControllerId)
    : IModuleArgs<ModuleCheckMicrophoneDataCallback>;
public readonly record struct ModuleCheckMicrophoneDataCallback(bool Success, bool AFK) : IModuleCallback;

/// <summary>Counts a speaking turn in which nothing came from the speaker's microphone.</summary>
public sealed class ModuleCheckMicrophoneData : BaseModule<ModuleCheckMicrophoneDataArgs, ModuleCheckMicrophoneDataCallback>
{
    public override async Task<ModuleCheckMicrophoneDataCallback> Execute(ModuleCheckMicrophoneDataArgs iArgs)
    {
        if ((await MasterJobManager.DoJob(new MasterJobThereIsAudioDataForPlayer(iArgs.ControllerId))).Result) return new(true, false);
        // Success is false only here: silence of a player without a record can't be counted.
        if (Array.Find(iArgs.PlayersAFKInfo, info => info.ControllerId == iArgs.ControllerId) is not { } idle) return new(false, false);
        // The array holds references, so this changes the manager's own record: a second silent
        // turn takes it from 1 to 2.
        idle.SpeakingAFKTimes++;
        return new(true, true);
    }
}
