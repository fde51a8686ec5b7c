/*
 * Lets scripts make, withdraw and test players' requests through the match's request workers. The
 * base instruction reads the asking entity and the acceptor, then makes the one call that sets a
 * request; its subclasses supply only the kind, the audience and optional extra data. Two further
 * instructions withdraw one player's request or reset them all, and a condition checks an entity's
 * own worker for a challenge.
 */
namespace Tarnwick.Match.Systems;

/// <summary>Sends a player's request to another one. It replaces his previous request.</summary>
public abstract class RequestInstruction : WorkerInstruction<MasterWorkerPlayerRequest>
{
    /// <summary>The player who asks.</summary>
    public required Getter<SceneObject?> m_Entity { get; init; }

    /// <summary>The player whose answer counts.</summary>
    public required Getter<string> m_AcceptorId { get; init; }

    protected abstract int Kind { get; }
    /// <summary>
    /// Extra entries sent along with the request. The duel overrides this to describe its popup;
    /// the challenge and the vote keep the empty array.
    /// </summary>
    protected virtual CustomDynamicData[] Data(ScriptArgs args) => [];
    protected abstract SyncInfo Audience(ScriptArgs args);

    /// <summary>
    /// Sealed, so a subclass can't skip the check on the asking entity. If m_Entity yields no
    /// EntityObject, the worker isn't called and an earlier request stays as it was. The worker's
    /// task is returned, not dropped, so the caller can wait for it.
    /// </summary>
    protected sealed override Task Run(MasterWorkerPlayerRequest requests, ScriptArgs args, ScriptRun run) => m_Entity.Get<EntityObject>(args) is { } asking
        ? requests.SetPlayerRequest(asking.EntityId, asking.ControllerId, m_AcceptorId.Get(args), Kind, Audience(args), Data(args))
        : Task.CompletedTask;
}

/// <summary>Asks for the right to speak after the speaker.</summary>
public sealed class InstructionSendRequestChallenge : RequestInstruction
{
    public override string Title => $"Send Challenge Request to :{m_Entity}";
    protected override int Kind => PlayerRequestsData.PLAYER_REQUEST_CHALLENGE;
    protected override SyncInfo Audience(ScriptArgs args) => SyncInfo.Everybody;
}

/// <summary>Asks for a duel. Those who are told get a popup.</summary>
public sealed class InstructionSendRequestDual : RequestInstruction
{
    public required Getter<List<string>> m_Audience { get; init; }
    public override string Title => $"Send Dual Request to :{m_Entity}";
    protected override int Kind => PlayerRequestsData.PLAYER_REQUEST_DUAL;

    /// <summary>The popup's text, if it isn't the usual one.</summary>
    public Getter<string> m_Text { get; init; } = "";

    /// <summary>
    /// The group and name of the popup are fixed here, and the text entry is included even if the
    /// script leaves m_Text at its default.
    /// </summary>
    protected override CustomDynamicData[] Data(ScriptArgs args) =>
        [new("PopupGroupName", "Ability"), new("PopupName", "PopupRequestDual"), new(PlayerRequestsData.POPUP_TEXT, m_Text.Get(args))];

    protected override SyncInfo Audience(ScriptArgs args) => SyncInfo.Only(m_Audience.Ids(args));
}

/// <summary>Asks to vote for a player.</summary>
public sealed class InstructionSendPlayerVoteRequest : RequestInstruction
{
    public required Getter<List<string>> m_Audiences { get; init; }
    public override string Title => $"Send Player-Vote Request: {m_Entity}";
    protected override int Kind => PlayerRequestsData.PLAYER_REQUEST_PLAYER_VOTE;
    protected override SyncInfo Audience(ScriptArgs args) => SyncInfo.Only(m_Audiences.Ids(args));
}

public sealed class InstructionRemoveRequestPlayer : WorkerInstruction<MasterWorkerPlayerRequest>
{
    /// <summary>
    /// Takes a controller id, not an entity as the sending instructions do; it corresponds to the
    /// ControllerId they pass for the asking player.
    /// </summary>
    public required Getter<string> m_RequestMakerControllerId { get; init; }
    public override string Title => "Remove Player Request From Entity";
    protected override void Run(MasterWorkerPlayerRequest requests, ScriptArgs args) => requests.RemoveRequest(m_RequestMakerControllerId.Get(args));
}

public sealed class InstructionClearAllPlayerRequests : WorkerInstruction<MasterWorkerPlayerRequest>
{
    public override string Title => "Clear All Player Requests";
    protected override Task Run(MasterWorkerPlayerRequest requests, ScriptArgs args, ScriptRun run) => requests.ResetAllRequests();
}

public sealed class ConditionEntityHasChallengeRequest : EntityCondition<WorkerPlayerRequest>
{
    public override string Summary => $"Has Challenge Request: {m_Entity}";
    /// <summary>
    /// Tests the type of the request currently held. No request, or one of another type, gives
    /// false, so a challenge stops counting once another request has replaced it.
    /// </summary>
    protected override bool Run(WorkerPlayerRequest requests, ScriptArgs args) => requests.Request is ChallengeRequest;
}
