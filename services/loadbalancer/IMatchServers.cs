namespace Tarnwick.Services;

/// <summary>Starts the servers on which matches are played.</summary>
public interface IMatchServers
{
    /// <summary>Starts a server on a free port, whatever ports the description names. Throws if it can't be started.</summary>
    IMatchServer Start(MatchData match);
}

public interface IMatchServer
{
    int Port { get; }

    /// <summary>Port for the players' voices.</summary>
    int VoicePort { get; }

    /// <summary>Whether phones can join.</summary>
    bool Listens { get; }

    /// <summary>Whether a player has ever joined.</summary>
    bool HasSeen(string uniqId);

    /// <summary>Whether a player is connected.</summary>
    bool IsThere(string uniqId);

    /// <summary>How the match ended; null until the server has reported it.</summary>
    MatchOutcome? Outcome { get; }

    /// <summary>Whether the server has ended and its whole output was read.</summary>
    bool HasEnded { get; }
    void End();
}
