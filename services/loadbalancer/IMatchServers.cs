namespace Tarnwick.Services;

/// <summary>Starts the servers on which matches are played.</summary>
public interface IMatchServers
{
    /// <summary>Starts one on a free port, whatever ports the description names. Throws when that can't even begin.</summary>
    IMatchServer Start(MatchData match);
}

public interface IMatchServer
{
    int Port { get; }

    /// <summary>Where its players talk.</summary>
    int VoicePort { get; }

    /// <summary>Phones can join it.</summary>
    bool Listens { get; }

    /// <summary>Whether a player has ever come to it.</summary>
    bool HasSeen(string uniqId);

    /// <summary>How the match ended, once the server has told.</summary>
    MatchOutcome? Outcome { get; }

    /// <summary>It is gone, and nothing that it said is still on the way.</summary>
    bool HasEnded { get; }
    void End();
}
