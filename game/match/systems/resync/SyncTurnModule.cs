namespace Tarnwick.Match.Systems;

public readonly record struct SyncTurnModuleArgs(Player Player, LinesHandler LinesHandler) : IModuleArgs<SyncTurnModuleCallback>;
public readonly record struct SyncTurnModuleCallback(bool Success) : IModuleCallback;

/// <summary>Tells a joining phone who has the floor, or on whom the others vote.</summary>
public sealed class SyncTurnModule : BaseModule<SyncTurnModuleArgs, SyncTurnModuleCallback>
{
    public override async Task<SyncTurnModuleCallback> Execute(SyncTurnModuleArgs iArgs)
    {
        var turn = await MasterJobManager.DoJob(new MasterJobGetTurnedPlayerData());
        Message[] messages = turn switch
        {
            { TurnTag: TurnTag.Speaking, Player: { } speaker } =>
            [
                new MessageStartPlayerSpeakingTurn
                {
                    ControllerId = speaker.ConnectionId,
                    EntityId = speaker.EntityId,
                    ChallengePermission = turn.ChallengePermission,
                    CommunicationActive = turn.CommunicationActive,
                },
            ],
            // What the seconds mean that are counted, also before the first candidate.
            { TurnTag: TurnTag.Voting } => [new MessageStartTurning { Tag = turn.TurnTag, Title = turn.Title }, .. Candidate(turn.Player)],
            _ => [],
        };
        var id = iArgs.Player.ConnectionId;
        foreach (var message in messages) iArgs.LinesHandler.SendToPlayer(id, message);
        if (turn is { TurnTag: TurnTag.Speaking, Player.ConnectionId: var floor })
            iArgs.LinesHandler.SendToPlayer(id, floor == id
                // If it is too early for his button, the next second of the count locks it again.
                ? new MessageActiveSpeakingHuds { ControllerId = id, NextButton = true }
                : new MessageActiveChallengeRequest
                {
                    ControllerId = id, Active = turn.ChallengePermission,
                    NumberOfLegalChallenge = turn.ChallengePermissionNumber.GetValueOrDefault(id),
                });
        return new(true);
    }

    static Message[] Candidate(Player? player) =>
        player is null ? [] : [new MessageVoteTargetChanges { TargetEntityId = player.EntityId, TargetControllerId = player.ConnectionId }];
}
