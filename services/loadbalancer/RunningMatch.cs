namespace Tarnwick.Services;

/// <summary>What is to be played, and by whom.</summary>
sealed record MatchPlan
{
    public required MatchType Type { get; init; }
    public required string Setup { get; init; }

    /// <summary>The roles as JSON.</summary>
    public required string Deck { get; init; }
    public int MapId { get; init; }
    public required Guest[] Players { get; init; }
    public Guest[] Moderators { get; init; } = [];

    /// <summary>Seats that the first player's phone has played.</summary>
    public ScriptedPlayer[] Scripted { get; init; } = [];
}

/// <summary>A match with its server, and those who are connected here and want to be there.</summary>
sealed class RunningMatch(MatchData data, ScriptedPlayer[] scripted, string ip) : IWaitingRoom
{
    /// <summary>Seconds that a server has to open its doors.</summary>
    const double LongestStart = 30;

    readonly List<Guest> guests = [];
    IMatchServer? server;
    bool isOpen;

    public MatchData Data => data;

    /// <summary>The agents who watch, by id, with their names.</summary>
    public Dictionary<string, string> Watchers { get; } = [];

    /// <summary>Ends with the match's server.</summary>
    public async Task Run(IMatchServers servers)
    {
        try
        {
            server = servers.Start(data);
            var process = GameProcess.Current;
            var limit = process.Time + LongestStart;
            await Wait.Until(() => server.Listens || server.HasEnded || process.Time > limit);
            if (!server.Listens || server.HasEnded) throw new IOException("The server did not open its doors.");
            isOpen = true;
            foreach (var guest in guests) LetIn(guest);
            await Wait.Until(() => server.HasEnded);
        }
        finally
        {
            End();
            foreach (var guest in guests.ToArray()) Refuse(guest);
        }
    }

    public void End() => server?.End();

    public void Expect(Guest guest)
    {
        guest.Room = this;
        guests.Add(guest);
        guest.Tell(new MessageSessionCreated { MatchId = data.MatchId });
        if (isOpen) LetIn(guest);
    }

    void LetIn(Guest guest)
    {
        CustomDynamicData[] told = [new("MatchType", data.MatchType.ToString()), new("SetupId", data.SetupName)];
        if (scripted.Length > 0 && guest.UniqId == data.UniqIds[0]) told = [.. told, ScriptedPlayer.Write(scripted)];
        guest.Tell(new MessageServerReady
        {
            MatchId = data.MatchId, Ip = ip, Port = server!.Port, VoicePort = server.VoicePort, Datas = told,
        });
    }

    void Refuse(Guest guest)
    {
        Leave(guest);
        guest.Room = null;
        guest.Tell(new MessageFailedToJoinMatch { UniqId = guest.UniqId, MatchId = data.MatchId });
        guest.ShowOut().Detach(data.MatchId);
    }

    public void Leave(Guest guest) => guests.Remove(guest);

    // A match obeys on its own server.
    public void Obey(Guest guest, string command, CustomDynamicDataHandler data) { }
}
