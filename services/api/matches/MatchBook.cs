using System.Globalization;

namespace Tarnwick.Services.Api;

/// <summary>The database's matches: entry fees, results, history, last match.</summary>
sealed class MatchBook(Desk desk, Conduct conduct, Tallies tallies)
{
    const int LongestPage = 50, BestBehaviour = 100, LeftByHimself = 4, LeavingReason = 4;

    /// <summary>Most blocked players that a phone is told of. It sends them in its first message to the load balancer, which must stay short.</summary>
    const int MostBlocked = 100;

    /// <summary>Longer than any match: its server must have ended together with the services.</summary>
    static readonly TimeSpan longest = TimeSpan.FromHours(6);

    /// <summary>The answer without a running match.</summary>
    public static readonly object NoMatch = new { match_id = "", ip = "", server_port = 0, player_port = 0, game_port = 0, voice_port = 0 };

    /// <summary>How long a phone that missed an answer can get it again.</summary>
    static readonly TimeSpan patience = TimeSpan.FromSeconds(30);

    /// <summary>The running matches by their ids.</summary>
    readonly Dictionary<string, MatchData> running = [];

    /// <summary>When players were told that their match was broken off, by account. Phones that have heard it are removed.</summary>
    readonly Dictionary<long, DateTime> brokenOff = [];

    /// <summary>Open lobbies, kept up to date by the load balancer.</summary>
    public IReadOnlyList<OpenLobby> Lobbies { get; set; } = [];

    /// <summary>Whether no further match can be started now.</summary>
    public bool IsFull { private get; set; }

    ApiStore Store => desk.Store;

    public bool CanPay(Account me) => desk.Book.HasBooster(me.Id) || desk.Book.Balance(me.Id, Book.Gold) >= desk.Content.Store.RandomMatch;

    public void Begin(MatchData match, IReadOnlyDictionary<string, string> regularNames)
    {
        running[match.MatchId] = match;
        Store.Run($"""
            INSERT INTO match (id, type, setup, map, started_at) VALUES ({match.MatchId}, {(int)match.MatchType}, {match.SetupName}, {match.MapId}, {desk.Now})
            """);
        // Moderators play nothing, but can return like players.
        foreach (var (seat, device) in match.UniqIds.Zip(match.deviceIds).Concat(match.WatchMenUniqIds.Zip(match.WatchMenDeviceIds)))
        {
            // A player whose device isn't the account's neither wins nor loses anything.
            var account = regularNames.TryGetValue(seat, out var name)
                ? Store.First<long?>($"SELECT id FROM account WHERE name_key = {DisplayNames.Key(name)} AND is_regular")
                : Store.First<long?>($"SELECT account FROM device JOIN account ON account.id = account WHERE unique_id = {seat} AND device_id = {device}");
            if (account is not { } id) continue;
            var isFree = match.MatchType != MatchType.Random || regularNames.ContainsKey(seat) || desk.Book.HasBooster(id);
            var fee = isFree ? 0 : Math.Min(desk.Content.Store.RandomMatch, desk.Book.Balance(id, Book.Gold));
            if (fee > 0) desk.Book.ChangeBalance(id, Book.Gold, -fee, $"match/{match.MatchId}/entry");
            Store.Run($"INSERT INTO match_player (match, seat, account, fee) VALUES ({match.MatchId}, {seat}, {id}, {fee})");
        }
    }

    public void End(string id, MatchOutcome? outcome)
    {
        running.Remove(id);
        if (Store.Run($"UPDATE match SET ended_at = {desk.Now} WHERE id = {id} AND ended_at IS NULL") == 0) return;
        var type = (MatchType)Store.First<int>($"SELECT type FROM match WHERE id = {id}");
        var seats = Store.All<(string Seat, long Account, int Fee)>($"SELECT seat, account, fee FROM match_player WHERE match = {id}");
        // A copy in which players have the ids and medals of their accounts.
        outcome = outcome is null ? null : MatchOutcome.Read(outcome.Write());
        var places = outcome?.Players.DistinctBy(static player => player.UniqId).ToDictionary(static player => player.UniqId, static player => player.Place);
        var people = seats.Count(seat => !desk.Find(seat.Account).IsRegular);
        foreach (var (seat, account, fee) in seats)
        {
            var told = Array.Find(outcome?.Players ?? [], player => player.UniqId == seat);
            var me = desk.Find(account);
            // Players without a role only watched. Friends' matches count as played, but aren't scored.
            if (type != MatchType.Random && told is { CharacterName: not CharacterNames.Unknown })
                Store.Run($"UPDATE account SET party_play = party_play + 1 WHERE id = {account}");
            if (outcome is { Scored: true } && told is { CharacterName: not CharacterNames.Unknown })
                Reward(me, told, type, id, outcome, leftSomebody: people > 1);
            else if (fee > 0 && told is not { Left: true }) desk.Book.ChangeBalance(account, Book.Gold, fee, $"match/{id}/refund");
            if (told is null) continue;
            var medal = desk.Content.LevelOf(me.Score);
            told.UniqId = me.UniqueId;
            told.DisplayName = me.Name;
            told.MedalId = medal.Medal;
            told.MedalLevel = medal.Level;
        }
        if (outcome is null) return;
        foreach (var moderator in outcome.Players.Where(static player => player.CharacterName == CharacterNames.Unknown))
            Store.Run($"""
                INSERT INTO match_player (match, seat, account, fee) SELECT {id}, unique_id, id, 0 FROM account WHERE unique_id = {moderator.UniqId}
                ON CONFLICT DO NOTHING
                """);
        var accounts = seats.ToDictionary(static seat => seat.Seat, static seat => seat.Account);
        foreach (var report in outcome.Reports) conduct.Open(report, accounts, places!.GetValueOrDefault(report.ReportedId));
        Store.Run($"UPDATE match SET result = {outcome.Write()} WHERE id = {id}");
        tallies.Count(id);
    }

    void Reward(Account me, PlayerDetails told, MatchType type, string match, MatchOutcome outcome, bool leftSomebody)
    {
        if (told.Gold > 0 && !me.IsRegular) desk.Book.ChangeBalance(me.Id, Book.Gold, told.Gold, $"match/{match}/prize");
        var isClean = !told.Left && !Array.Exists(outcome.Reports, report => report.ReportedId == told.UniqId);
        Store.Run($"""
            UPDATE account SET score = max(0, score + {told.Score}), lifetime = max(0, lifetime + {told.Score}),
                random_play = random_play + {(type == MatchType.Random ? 1 : 0)}, bp = min({BestBehaviour}, bp + {(isClean ? 1 : 0)})
            WHERE id = {me.Id}
            """);
        Store.Run($"UPDATE match_player SET score = {told.Score} WHERE match = {match} AND account = {me.Id}");
        // Leaving is no offence if only regulars remain.
        if (told is { Left: true, LeftReasonId: LeftByHimself } && type == MatchType.Random && !me.IsRegular && leftSomebody)
            conduct.Punish(me.Id, LeavingReason, null);
    }

    /// <summary>
    /// Refunds matches that will never report a result. Those from an earlier run of the services are refunded at once. Running ones aren't: they seem old if the
    /// clock was set since they began.
    /// </summary>
    public void Settle()
    {
        var isOurs = Store.IsOurs;
        foreach (var (id, begun) in Store.All<(string, DateTime)>($"SELECT id, started_at FROM match WHERE ended_at IS NULL"))
            if (!running.ContainsKey(id) && (isOurs || begun < desk.Now - longest)) End(id, null);
    }

    /// <summary>The match to which the player can return. It only lets in the phone that took his seat, so his others aren't told of it.</summary>
    public object? Last(Account me, Request form)
    {
        var id = Store.All<string>($"""
            SELECT match FROM match_player JOIN match ON match.id = match WHERE account = {me.Id} AND can_return AND ended_at IS NULL ORDER BY started_at DESC
            """).Find(match => running.TryGetValue(match, out var data) && data.Admits(me.UniqueId, form["device_id"]));
        if (id is null) return null;
        var (host, port) = Split(form.Host);
        return new { match_id = id, ip = host, server_port = port, player_port = port, game_port = port, voice_port = port };
    }

    /// <summary>The load balancer has the same host and port as the API.</summary>
    static (string Host, int Port) Split(string address)
    {
        var end = address.LastIndexOf(':');
        return end > 0 && int.TryParse(address[(end + 1)..], NumberStyles.None, CultureInfo.InvariantCulture, out var port)
            ? (address[..end], port)
            : (address, 80);
    }

    public object GetLast(Account me, Request form) =>
        new { last_match_data = Last(me, form) ?? BrokenOff(me) ?? throw new Refusal(VellErrorCode.DontHaveLastMatch) };

    /// <summary>
    /// Tells the player once, and only soon after, that his match ended without a result. A phone that missed it can ask again, until it confirms this by leaving
    /// the match.
    /// </summary>
    object? BrokenOff(Account me)
    {
        var isNews = Store.Run($"""
            UPDATE match_player SET can_return = 0 WHERE account = {me.Id} AND can_return
            AND match IN (SELECT id FROM match WHERE result IS NULL AND ended_at > {desk.Now.AddDays(-1)})
            """) > 0;
        if (isNews) brokenOff[me.Id] = desk.Now;
        return brokenOff.TryGetValue(me.Id, out var told) && told > desk.Now - patience
            ? new { match_id = "", ip = "", server_port = 0, player_port = 0, game_port = 0, voice_port = 0, broken_off = true } : null;
    }

    public object? Leave(Account me, Request form)
    {
        brokenOff.Remove(me.Id);
        Store.Run($"UPDATE match_player SET can_return = 0 WHERE account = {me.Id} AND match = {form["match_id"]}");
        return null;
    }

    public object GameData(Account? me, Request form) => new
    {
        version = desk.Content.Version, bundle_version = desk.Content.BundleVersion, random_currency = desk.Content.Store.RandomMatch,
        custom_currency = desk.Content.Store.CustomMatch, rename_currency = desk.Content.Store.Rename, custom_url = form.Link("files/newest"),
        player_is_in_game = me is not null && Last(me, form) is not null,
    };

    public object FindBalancer(Account me, Request form)
    {
        if (form["identifier"] == "Random")
        {
            if (IsFull) throw new Refusal(VellErrorCode.MatchMakerIsFull);
            if (conduct.IsBarred(me.Id, ReportJobName.LIMIT_PLAY_RANKED_MATCH)) throw new Refusal(VellErrorCode.YouAreBannedFromMatchQueueInThisSession);
            if (!CanPay(me)) throw new Refusal(VellErrorCode.CurrencyIsNotEnough);
        }
        var (host, port) = Split(form.Host);
        return new
        {
            match_maker_data = new { ip = host, server_port = port, player_port = port },
            black_list = Store.All<string>($"""
                SELECT unique_id FROM relation JOIN account ON account.id = other
                WHERE relation.account = {me.Id} AND state = {EnumFriendStatus.Banned} ORDER BY at DESC LIMIT {MostBlocked}
                """).Select(static id => new { unique_id = id }),
        };
    }

    public object ListLobbies(Account me, Request form)
    {
        var (host, port) = Split(form.Host);
        // Tables with free seats first, then the newest. Phones ask for ten, but they show all that they get, and search only among those.
        var page = Lobbies.Reverse().OrderBy(static lobby => lobby.Players >= lobby.Setting.MaxPlayer).Take(LongestPage);
        return new
        {
            lobbies = page.Select(lobby => new
            {
                lobby_name = lobby.Name, lobby_id = lobby.Id, match_maker_ip = host, match_maker_player_port = port, owner_id = lobby.OwnerId,
                owner_name = lobby.OwnerName, owner_medal_id = lobby.MedalId, owner_medal_level = lobby.MedalLevel, owner_color = lobby.Color,
                min_players = lobby.Setting.MinPlayer, max_players = lobby.Setting.MaxPlayer, current_players_number = lobby.Players,
                max_watchman = lobby.Setting.MaxWatchMan, current_watchman_number = lobby.Moderators, have_password = lobby.Setting.HavePassword,
                have_group_limit = lobby.Setting.HaveGroupLimit, target_group_limit = lobby.Setting.TargetGroupLimit, setup_id = lobby.Setting.Setup,
                custom_deck = lobby.Setting.Deck, groups = lobby.Groups, selected_group_id = lobby.SelectedGroupId,
            }),
        };
    }

    public object History(Account me, Request form) => Store.All<StoredMatch>($"""
        SELECT id, type, setup, map, started_at, ended_at, result FROM match JOIN match_player ON match = id
        WHERE account = {me.Id} AND result IS NOT NULL ORDER BY started_at DESC, id LIMIT {Math.Clamp(form.Int("step_count"), 1, LongestPage)}
        OFFSET {Math.Max(0, form.Int("offset"))}
        """).Select(static match => match.ToInformation());

    public object Result(Account me, Request form)
    {
        var json = Store.First<string>($"SELECT result FROM match JOIN match_player ON match = id WHERE account = {me.Id} AND id = {form["match_id"]}")
            ?? throw new Refusal(VellErrorCode.OutOfDateMatchResult);
        var outcome = MatchOutcome.Read(json)!;
        return new
        {
            match_result = new
            {
                match_detail = new { winner_team = outcome.Winner, session_length = StoredMatch.Length(outcome.Seconds), scored = outcome.Scored },
                players_detail = outcome.Players.Select(static player => new
                {
                    display_name = player.DisplayName, referral_id = player.UniqId, role = player.CharacterName, team = player.Team,
                    actions = player.Scores.Select(static line => new { line.Name, line.Count, line.Score, line.Accuracy, line.Type }), gold = player.Gold,
                    score = player.Score, rank = player.Rank, unique_rank = player.UniqueRank, medal_id = player.MedalId, medal_level = player.MedalLevel,
                    place = player.Place, leaved = player.Left, leave_day = player.DayLeft, left_reason = player.LeftReasonId,
                }),
            },
        };
    }

    public object ScoreTable() => new
    {
        scores_data = desk.Content.Scores.Select(static line =>
        {
            var worth = Match.Systems.ScoresData.Of(line.Name);
            return new { name = line.Name, score = worth.Score, gold = worth.Gold, max_limit = 0, description = line.Description };
        }),
    };
}
