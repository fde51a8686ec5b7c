namespace Tarnwick.Services;

/// <summary>The web API's interface for the server of friends' connections.</summary>
public interface ISociety
{
    /// <summary>Where that server listens, and whether its connections are encrypted. The web API sends phones there, each with a ticket.</summary>
    (int Port, bool IsSecure) ServerAddress { set; }

    /// <summary>The player to whom a ticket was given; null for others. A ticket can be used once, and only for a short time.</summary>
    string? UseTicket(string ticket);

    /// <summary>A player's phone has connected or disconnected. He may have several connections.</summary>
    void PhoneConnected(string uniqId);
    void PhoneDisconnected(string uniqId);

    /// <summary>Sets what the player's friends see of him: his status, and the name of his table. An empty status hides him.</summary>
    void SetStatus(string uniqId, string status, string details);

    /// <summary>Called on any thread with news for a player: his id, the kind, and the news as JSON.</summary>
    Action<string, string, string>? OnNews { set; }
}
