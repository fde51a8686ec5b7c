/*
 * Answers with the turn as it stands when a phone needs to catch up. Execute asks for the turned
 * player through a job, turns the answer into at most one message, and sends it to the player in
 * the arguments alone. Callers can't read from Success whether a message went out.
 */
namespace Tarnwick.Match.Server;

public readonly record struct SyncTurnModuleArgs(Player Player, LinesHandler LinesHandler) : IModuleArgs<SyncTurnModuleCallback>;
public readonly record struct SyncTurnModuleCallback(bool Success) : IModuleCallback;

/// <summary>Tells a joining phone who has the floor, or on whom the others vote.</summary>
public sealed class SyncTurnModule : BaseModule<SyncTurnModuleArgs, SyncTurnModuleCallback>
{
    public override async Task<SyncTurnModuleCallback> Execute(SyncTurnModuleArgs iArgs)
    {
        var turn = await MasterJobManager.DoJob(new MasterJobGetTurnedPlayerData());
        // Both the tag and a non-null player must match. Speaking with no player falls to the last
        // arm, just as any other tag does, and yields null, so nothing is sent.
        Message? message = turn switch
        {
            { TurnTag: TurnTag.Speaking, Player: { } speaker } => new MessageStartPlayerSpeakingTurn
            {
                ControllerId = speaker.ConnectionId,
                EntityId = speaker.EntityId,
                ChallengePermission = turn.ChallengePermission,
                CommunicationActive = turn.CommunicationActive,
            },
            { TurnTag: TurnTag.Voting, Player: { } candidate } => new MessageVoteTargetChanges
            {
                TargetEntityId = candidate.EntityId, TargetControllerId = candidate.ConnectionId,
            },
            _ => null,
        };
        if (message is not null) iArgs.LinesHandler.SendToPlayer(iArgs.Player.ConnectionId, message);
        // Having nothing to tell also counts as success.
        return new(true);
    }
}
