namespace Tarnwick.Match.Systems;

/// <summary>Shared by all kinds of requests.</summary>
public abstract class PlayerRequest(int requestId, RequestType requestType = RequestType.Normal) : IPlayerRequest
{
    public int RequestId => requestId;
    public RequestType RequestType => requestType;
    public RequestStatus Status { get; private set; }
    public string RequestMakerControllerId { get; private set; } = "";
    public SyncInfo SyncInfo { get; private set; } = SyncInfo.Everybody;
    public int RequestTargetEntityId { get; private set; }
    public string RequestAcceptor { get; private set; } = "";
    public CustomDynamicDataHandler Handler { get; private set; } = new();

    public void Init(int targetEntityId, string makerControllerId, string acceptorControllerId, SyncInfo syncInfo, CustomDynamicData[] data)
    {
        RequestTargetEntityId = targetEntityId;
        RequestMakerControllerId = makerControllerId;
        RequestAcceptor = acceptorControllerId;
        SyncInfo = syncInfo;
        Handler = new(data);
    }

    public async Task Accept(CustomDynamicData[] data)
    {
        Status = RequestStatus.Accepted;
        await Accepted();
        await MasterJobManager.DoJob(new MasterJobPlayerRequestAccepted(this));
    }

    public async Task Reject(CustomDynamicData[] data)
    {
        Status = RequestStatus.Rejected;
        await MasterJobManager.DoJob(new MasterJobPlayerRequestRejected(this));
    }

    /// <summary>Called when the request is accepted.</summary>
    protected virtual Task Accepted() => Task.CompletedTask;

    /// <summary>Creates a request by its kind; null for an unknown one, which serves to clear requests.</summary>
    public static IPlayerRequest? Create(int requestId) => requestId switch
    {
        PlayerRequestsData.PLAYER_REQUEST_CHALLENGE => new ChallengeRequest(),
        PlayerRequestsData.PLAYER_REQUEST_NEGOTIATE => new NegotiateRequest(),
        PlayerRequestsData.PLAYER_REQUEST_PLAYER_VOTE => new PlayerVoteRequest(),
        PlayerRequestsData.PLAYER_REQUEST_DUAL => new PlayerDualRequest(),
        _ => null,
    };
}

/// <summary>Asks the speaker for the right to speak after him.</summary>
public sealed class ChallengeRequest() : PlayerRequest(PlayerRequestsData.PLAYER_REQUEST_CHALLENGE)
{
    protected override Task Accepted() => MasterJobManager.DoJob(new MasterJobSetSpeakingChallengePlayer(RequestMakerControllerId));
}

/// <summary>The Mafia's offer by night to change sides. It is held by the player who gets it.</summary>
public sealed class NegotiateRequest() : PlayerRequest(PlayerRequestsData.PLAYER_REQUEST_NEGOTIATE)
{
    protected override Task Accepted() => Negotiation.With(RequestMakerControllerId, RequestAcceptor);
}

public sealed class PlayerVoteRequest() : PlayerRequest(PlayerRequestsData.PLAYER_REQUEST_PLAYER_VOTE);

/// <summary>A challenge to a duel, shown to the other player as a popup.</summary>
public sealed class PlayerDualRequest() : PlayerRequest(PlayerRequestsData.PLAYER_REQUEST_DUAL, RequestType.Popup);
