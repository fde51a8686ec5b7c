using System.Net;

namespace Tarnwick.Services;

/// <summary>A match's deck and players.</summary>
sealed record MatchPlan
{
    public required MatchType Type { get; init; }
    public required string Setup { get; init; }

    /// <summary>The match's deck as JSON.</summary>
    public required string Deck { get; init; }
    public int MapId { get; init; }
    public required Guest[] Players { get; init; }
    public Guest[] Moderators { get; init; } = [];

    /// <summary>Regulars for the other seats.</summary>
    public Regular[] Regulars { get; init; } = [];

    /// <summary>Address from which all players come; null if there are several.</summary>
    public IPAddress? From => Players.Select(static player => player.From).Distinct().ToArray() is [var only] ? only : null;
}

/// <summary>A match with its server, and the players who are connected here and want to join it.</summary>
sealed class RunningMatch(MatchData data, MatchPlan plan) : IWaitingRoom
{
    /// <summary>Seconds within which a server must be ready.</summary>
    const double StartTimeout = 30;

    /// <summary>Seconds within which a phone that was told the address must join.</summary>
    const double JoinTimeout = 20;

    /// <summary>Seconds at the beginning of a match in which leaving means that nobody wants to play.</summary>
    const double Beginning = 60;

    /// <summary>Seconds without players that mean nothing, and seconds for one to return if others need the place.</summary>
    const double Moment = 2, ReturnTimeout = 30;

    readonly List<Guest> guests = [];
    IMatchServer? server;
    IDisposable? company;
    bool isOpen, isBooked;

    /// <summary>When phones could first join, and when one was last there or on its way.</summary>
    double opened, lastSeen;

    public MatchData Data => data;

    /// <summary>Whether a player still waits for the match, or phones can already join it.</summary>
    bool IsWanted => isOpen || guests.Count > 0;

    /// <summary>Agents who watch the match: their names by id.</summary>
    public Dictionary<string, string> Watchers { get; } = [];

    /// <summary>Whether players joined, and all left again. The regulars still play.</summary>
    public bool IsLeft => isOpen && Array.Exists(plan.Players, player => server!.HasSeen(player.UniqId)) && Absence > Moment;

    /// <summary>Whether they left soon.</summary>
    public bool IsForsaken => IsLeft && lastSeen - opened < Beginning;

    /// <summary>Seconds since the last player was there.</summary>
    public double Absence => GameProcess.Current.Time - lastSeen;

    /// <summary>Address from which all players came; null if there are several.</summary>
    public IPAddress? From { get; } = plan.From;

    /// <summary>Runs the match until its server ends.</summary>
    /// <param name="isNeeded">Whether others need the match's place.</param>
    /// <param name="isOneOfMany">Whether it is one of many that were left from the same address.</param>
    public async Task Run(IMatchServers servers, IRegulars regulars, Func<bool> isNeeded, Func<bool> isOneOfMany)
    {
        try
        {
            server = servers.Start(data);
            var process = GameProcess.Current;
            var limit = process.Time + StartTimeout;
            await Wait.Until(() => server.Listens || server.HasEnded || process.Time > limit || !IsWanted);
            if (!IsWanted) return;
            if (!server.Listens || server.HasEnded) throw new IOException("The server did not start in time.");
            isOpen = true;
            var names = plan.Regulars.ToDictionary(static regular => regular.UniqId, static regular => regular.DisplayName);
            Tell(accounts => accounts.MatchBegan(data, names));
            foreach (var guest in guests) SendAddress(guest);
            if (plan.Regulars.Length > 0) company = regulars.Seat(data with { Port = server.Port, VoicePort = server.VoicePort }, plan.Regulars);
            // The result is stored as soon as it is known, because players look for it while the server still runs.
            opened = lastSeen = process.Time;
            await Wait.Until(() => server.Outcome is not null || server.HasEnded || IsAbandoned(server, isNeeded, isOneOfMany));
            if (server.Outcome is null && !server.HasEnded) return;
            Book();
            await Wait.Until(() => server.HasEnded);
        }
        finally
        {
            End();
            foreach (var guest in guests.ToArray()) Refuse(guest);
        }
    }

    /// <summary>
    /// Seconds in which players can return if others need the place. After a longer stay they have as long again; a match that is scored goes on without them,
    /// unless it is one of many: accounts cost nothing, and somebody could fill the house with them.
    /// </summary>
    double Patience(Func<bool> isOneOfMany)
    {
        var stay = lastSeen - opened;
        return stay < Beginning ? ReturnTimeout : plan.Type == MatchType.Party || isOneOfMany() ? stay : double.PositiveInfinity;
    }

    /// <summary>Whether none of the players has joined, and none is on his way any more. If others need the place, also whether all left and don't return.</summary>
    bool IsAbandoned(IMatchServer server, Func<bool> isNeeded, Func<bool> isOneOfMany)
    {
        if (guests.Count > 0 || Array.Exists(plan.Players, player => server.IsThere(player.UniqId))) lastSeen = GameProcess.Current.Time;
        return Array.Exists(plan.Players, player => server.HasSeen(player.UniqId))
            ? isNeeded() && Absence > Patience(isOneOfMany)
            : Absence > JoinTimeout;
    }

    public void End()
    {
        company?.Dispose();
        // The match's talk stays open, and would keep the regulars' phones in memory as long.
        company = null;
        server?.End();
        Book();
    }

    void Book()
    {
        if (!isOpen || isBooked) return;
        isBooked = true;
        Tell(accounts => accounts.MatchEnded(data.MatchId, server!.Outcome));
    }

    /// <summary>The match must go on even if the accounts fail.</summary>
    static void Tell(Action<IAccounts> news)
    {
        var process = GameProcess.Current;
        if (process.Has<IAccounts>(out var accounts)) process.Run(() => news(accounts));
    }

    /// <summary>Whether this is a match of this phone's player against regulars only.</summary>
    public bool IsLocalMatchOf(Guest guest) => plan is { Regulars.Length: > 0, Players: [var only] } && only.DeviceId == guest.DeviceId;

    public void AddWaiting(Guest guest)
    {
        guest.Room = this;
        guests.Add(guest);
        guest.Tell(new MessageSessionCreated { MatchId = data.MatchId });
        if (isOpen) SendAddress(guest);
    }

    void SendAddress(Guest guest) => guest.Tell(new MessageServerReady
    {
        MatchId = data.MatchId, Port = server!.Port, VoicePort = server.VoicePort,
        Datas =
        [
            new(PublicDataKeys.MatchType, data.MatchType.ToString()), new(PublicDataKeys.SetupId, data.SetupName),
            .. Watchers.ContainsKey(guest.UniqId) ? [new CustomDynamicData(PublicDataKeys.WatchManPass, data.WatchManPass)] : Array.Empty<CustomDynamicData>(),
        ],
    });

    void Refuse(Guest guest)
    {
        Leave(guest);
        TellFailure(guest, data.MatchId);
    }

    /// <summary>Tells a waiting player that his match won't take place.</summary>
    public static void TellFailure(Guest guest, string matchId)
    {
        guest.Room = null;
        guest.Tell(new MessageFailedToJoinMatch { UniqId = guest.UniqId, MatchId = matchId });
        guest.AskToLeave().Detach(guest);
    }

    public void Leave(Guest guest) => guests.Remove(guest);

    // Commands during a match go to its own server.
    public void Execute(Guest guest, string command, CustomDynamicDataHandler data) { }
}
