namespace Tarnwick.Match.Systems;

public static class PlayerRequestsData
{
    public const int PLAYER_REQUEST_CHALLENGE = 0;
    public const int PLAYER_REQUEST_NEGOTIATE = 1;
    public const int PLAYER_REQUEST_PLAYER_VOTE = 2;
    public const int PLAYER_REQUEST_DUAL = 3;

    /// <summary>What a request says in its popup, if that isn't always the same.</summary>
    public const string POPUP_TEXT = "PopupText";
}

public enum RequestStatus { Pending, Rejected, Accepted }

/// <summary>How phones show a request: over the player who asks, or as a popup.</summary>
public enum RequestType { Normal, Popup }

/// <summary>What one player asks of another.</summary>
public interface IPlayerRequest
{
    int RequestId { get; }
    RequestType RequestType { get; }
    RequestStatus Status { get; }
    string RequestMakerControllerId { get; }

    /// <summary>Who is told of it.</summary>
    SyncInfo SyncInfo { get; }

    /// <summary>The entity that holds it: the asking player's own.</summary>
    int RequestTargetEntityId { get; }

    /// <summary>The one player whose answer counts.</summary>
    string RequestAcceptor { get; }
    CustomDynamicDataHandler Handler { get; }

    void Init(int targetEntityId, string makerControllerId, string acceptorControllerId, SyncInfo syncInfo, CustomDynamicData[] data);
    Task Accept(CustomDynamicData[] data);
    Task Reject(CustomDynamicData[] data);
}
