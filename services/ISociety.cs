namespace Tarnwick.Services;

/// <summary>The web API's answers to the server that keeps the players' lines.</summary>
public interface ISociety
{
    /// <summary>Where the lines are opened, and whether they are encrypted; the web API sends phones there, each with a ticket.</summary>
    (int Port, bool IsSecure) Lines { set; }

    /// <summary>The player whose ticket this is. It is good once, and not for long.</summary>
    string? Take(string ticket);

    /// <summary>A line of the player was opened or closed. He may have several.</summary>
    void Come(string uniqId);
    void Go(string uniqId);

    /// <summary>What the player's friends see of him: his status, and the name of his table. An empty status hides him.</summary>
    void Say(string uniqId, string status, string details);

    /// <summary>Receives news for players, on any thread: the player's id, the kind, and the news as JSON.</summary>
    Action<string, string, string>? Told { set; }
}
