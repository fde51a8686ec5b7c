namespace Tarnwick.Services;

/// <summary>Who knows whom, as the one who keeps the players' lines must know it.</summary>
public interface ISociety
{
    /// <summary>Where the lines are opened, and whether they are encrypted; the web API sends phones there, each with a ticket.</summary>
    (int Port, bool IsSecure) Lines { set; }

    /// <summary>Whose ticket it is. It is good once, and not for long.</summary>
    string? Take(string ticket);

    /// <summary>A line of his is open from now on, or no longer. He may have several.</summary>
    void Come(string uniqId);
    void Go(string uniqId);

    /// <summary>What his friends are to see of him: a word, and what his table is called. Without a word he is hidden.</summary>
    void Say(string uniqId, string status, string details);

    /// <summary>Told on any thread what a player is to hear: whose it is, its kind, and the news as JSON.</summary>
    Action<string, string, string>? Told { set; }
}
