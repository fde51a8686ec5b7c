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
    bool HasEnded { get; }
    void End();
}
