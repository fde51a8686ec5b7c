namespace Tarnwick.Match.Systems;

public static class PlayerRequestsData
{
    public const int PLAYER_REQUEST_CHALLENGE = 0;
    public const int PLAYER_REQUEST_NEGOTIATE = 1;
    public const int PLAYER_REQUEST_PLAYER_VOTE = 2;
    public const int PLAYER_REQUEST_DUAL = 3;

    /// <summary>Key for the text of a request's popup, if it isn't the usual one.</summary>
    public const string POPUP_TEXT = "PopupText";
}

public enum RequestStatus { Pending, Rejected, Accepted }

/// <summary>How phones show a request: above the player who asks, or as a popup.</summary>
public enum RequestType { Normal, Popup }

/// <summary>A player's request to another one.</summary>
public interface IPlayerRequest
{
    int RequestId { get; }
    RequestType RequestType { get; }
    RequestStatus Status { get; }
    string RequestMakerControllerId { get; }

    /// <summary>The players who are told.</summary>
    SyncInfo SyncInfo { get; }

    /// <summary>The entity that holds the request, normally the asking player's own.</summary>
    int RequestTargetEntityId { get; }

    /// <summary>The player whose answer counts.</summary>
    string RequestAcceptor { get; }
    CustomDynamicDataHandler Handler { get; }

    void Init(int targetEntityId, string makerControllerId, string acceptorControllerId, SyncInfo syncInfo, CustomDynamicData[] data);
    Task Accept(CustomDynamicData[] data);
    Task Reject(CustomDynamicData[] data);
}
