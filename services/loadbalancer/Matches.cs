using System.Security.Cryptography;

namespace Tarnwick.Services;

/// <summary>The running matches. Their players can return to them, and agents may watch.</summary>
sealed class Matches(LoadBalancerSettings settings, IMatchServers servers, IRegulars regulars, House house)
{
    const double LongestTalk = 3600;

    /// <summary>Most matches that go on although players from one address began and left them, once others may need the places.</summary>
    const int MostForsaken = 5;

    readonly List<RunningMatch> running = [];

    public bool AreRunning => running.Count > 0;
    public bool IsFull => running.Count >= settings.MostMatches;

    public void Begin(MatchPlan plan)
    {
        if (IsFull)
        {
            foreach (var guest in plan.Players.Concat(plan.Moderators)) RunningMatch.TellFailure(guest, "");
            return;
        }
        EndForsaken(plan);
        // A player who starts another local match has left the one before. That one is still played to its end, for his result; older ones end now.
        foreach (var before in running.Where(before => plan.Players.Any(before.IsLocalMatchOf)).SkipLast(1)) before.End();
        var match = new RunningMatch(Describe(plan), plan);
        GameProcess.Current.Log.Info("Match", $"{match.Data.MatchId}: {match.Data.SetupName} with {match.Data.PlayersCount} players");
        running.Add(match);
        TellRoom();
        if (GameProcess.Current.Has<TalkSettings>(out var talk)) LetTalk(match, plan, talk.Rooms).Detach($"Talk of {match.Data.MatchId}");
        foreach (var guest in plan.Players.Concat(plan.Moderators)) match.AddWaiting(guest);
        Run(match).Detach($"Match {match.Data.MatchId}");
    }

    async Task Run(RunningMatch match)
    {
        try { await match.Run(servers, regulars, () => IsFull, () => IsOneOfMany(match)); }
        finally
        {
            running.Remove(match);
            TellRoom();
            GameProcess.Current.Log.Info("Match", $"{match.Data.MatchId}: over");
        }
    }

    bool IsOneOfMany(RunningMatch match) =>
        match.From is { } from && running.Count(other => other.IsLeft && from.Equals(other.From)) > MostForsaken;

    /// <summary>Ends the match that was left first, if there are too many from the same address. A school has only one, so nobody is refused.</summary>
    void EndForsaken(MatchPlan plan)
    {
        if (running.Count < settings.MostMatches / 2 || plan.From is not { } from) return;
        var forsaken = running.FindAll(match => match.IsForsaken && from.Equals(match.From));
        if (forsaken.Count >= MostForsaken) forsaken.MaxBy(static match => match.Absence)!.End();
    }

    void TellRoom()
    {
        if (GameProcess.Current.Has<IAccounts>(out var accounts)) accounts.IsFull = IsFull;
    }

    /// <summary>Keeps a match's talk channel open for a while after its end, because its server ends earlier.</summary>
    async Task LetTalk(RunningMatch match, MatchPlan plan, TalkRooms rooms)
    {
        rooms.Open(match.Data.MatchId, plan.Players.Concat(plan.Moderators).Select(static guest => (guest.UniqId, guest.DisplayName)));
        await Wait.Until(() => !running.Contains(match));
        await Wait.Seconds(LongestTalk);
        rooms.Close(match.Data.MatchId);
    }

    MatchData Describe(MatchPlan plan)
    {
        (string UniqId, string DeviceId, string Name)[] seats =
        [
            .. plan.Players.Select(static player => (player.UniqId, player.DeviceId, player.DisplayName)),
            .. plan.Regulars.Select(static player => (player.UniqId, player.DeviceId, player.DisplayName)),
        ];
        string[] ids = [.. seats.Select(static seat => seat.UniqId)];
        Guest[] watchMen = [.. plan.Moderators.Where(moderator => !ids.Contains(moderator.UniqId))];
        return new()
        {
            MatchId = Guid.NewGuid().ToString("n"),
            MatchType = plan.Type,
            SetupName = plan.Setup,
            Deck = plan.Deck,
            MapId = plan.MapId,
            OriginPort = settings.Port,
            Port = 0,
            EncoderPathFile = settings.Encoder,
            EncoderSourceFormat = "wav",
            EncoderDestFormat = "ogg",
            Bitrate = "32",
            Resample = "22050",
            MaxPlayer = seats.Length,
            PlayersCount = seats.Length,
            WatchMenUniqIds = [.. watchMen.Select(static moderator => moderator.UniqId)],
            WatchMenDeviceIds = [.. watchMen.Select(static moderator => moderator.DeviceId)],
            // Its own in each match: it shows all roles, and an agent could take it along to a match that he plays.
            WatchManPass = RandomNumberGenerator.GetHexString(32),
            UniqIds = ids,
            deviceIds = [.. seats.Select(static seat => seat.DeviceId)],
            // In the list of names, a slash separates them.
            DisplayNames = [.. seats.Select(static seat => seat.Name.Replace('/', ' '))],
            Looks = LooksOf(plan),
        };
    }

    Dictionary<string, PlayerLook> LooksOf(MatchPlan plan)
    {
        var looks = plan.Regulars.ToDictionary(static regular => regular.UniqId, regular => new PlayerLook(house.OutfitOf(regular)));
        foreach (var guest in plan.Players.Concat(plan.Moderators))
            if (guest.Look is { } look) looks[guest.UniqId] = look;
        return looks;
    }

    /// <summary>Leads a player back to his match, or an agent to one that no other agent watches.</summary>
    public void Join(Guest guest, string matchId)
    {
        var match = running.Find(match => match.Data.MatchId == matchId);
        var watches = match is not null && IsAgent(guest) && !match.Data.UniqIds.Contains(guest.UniqId);
        if (match is null || guest.Room is not null
            || (watches ? match.Watchers.Count > 0 : !match.Data.Admits(guest.UniqId, guest.DeviceId)))
        {
            guest.Tell(new MessageFailedToJoinMatch { UniqId = guest.UniqId, MatchId = matchId });
            return;
        }
        if (watches)
        {
            match.Watchers.Add(guest.UniqId, guest.DisplayName);
            if (GameProcess.Current.Has<TalkSettings>(out var talk)) talk.Rooms.Admit(matchId, guest.UniqId, guest.DisplayName);
        }
        match.AddWaiting(guest);
    }

    bool IsAgent(Guest guest) => settings.Agents.Contains(guest.UniqId);

    /// <summary>
    /// Tells an agent his rank, and which matches he can watch. False for everybody else, and on his way to a friends' table: the list would cover it.
    /// </summary>
    public bool WelcomeAgent(Guest guest)
    {
        if (!IsAgent(guest)) return false;
        // An agent who connects here has left the match that he watched.
        foreach (var match in running) match.Watchers.Remove(guest.UniqId);
        if (guest.Data.Text("Type") == "Custom") return false;
        guest.Tell(new MessageAgentAdded { UniqId = guest.UniqId });
        List(guest);
        return true;
    }

    public void List(Guest guest)
    {
        if (!IsAgent(guest)) return;
        guest.Tell(new MessageAgentRefreshMatches
        {
            Infos = [.. running.Select(match => new InProgressMatchInfo(
                match.Data.MatchId, match.Data.MatchType, "", settings.Port, [.. match.Watchers.Values]))],
        });
    }

    public void End()
    {
        foreach (var match in running) match.End();
    }
}
