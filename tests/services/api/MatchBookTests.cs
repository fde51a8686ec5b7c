using System.Text.Json.Nodes;

namespace Tarnwick.Tests.Services.Api;

public sealed class MatchBookTests : IDisposable
{
    const string Regular = "scripted-1";

    readonly House house = new();
    readonly Guest winner, leaver, poor;

    public MatchBookTests() => (winner, leaver, poor) = (house.Guest("برنده"), house.Guest("فراری"), house.Guest("بی پول"));

    public void Dispose() => house.Dispose();

    static PlayerDetails Player(string id, int score, int gold, bool left = false) => new()
    {
        UniqId = id, DisplayName = "دروغ", Place = 1, Rank = 1, UniqueRank = 1, CharacterName = CharacterNames.Doctor,
        Team = left ? TeamNames.Mafia : TeamNames.Citizen,
        Score = score, Gold = gold, Left = left, LeftReasonId = left ? 4 : 0, Scores = [new("CitizenTarget", 1, 10, 0, "Player - 0", 1)],
        StatisticsData = [new("CitizenTarget", "Player - 0", left ? .25f : 1)],
    };

    MatchOutcome Outcome(bool scored = true, params MatchReport[] reports) =>
        new("m", TeamNames.Citizen, 1800, 3, scored,
            [Player(winner.Id, 50, 150), Player(leaver.Id, -50, 0, left: true), Player(poor.Id, 25, 125), Player(Regular, 10, 110)], reports);

    void Begin(string id = "m", string? device = null) => house.Backend.MatchBegan(
        new()
        {
            MatchId = id, Port = 0, SetupName = "Classic", UniqIds = [winner.Id, leaver.Id, poor.Id, Regular],
            deviceIds = [device ?? winner.Device, leaver.Device, poor.Device, "x"],
        },
        new Dictionary<string, string> { [Regular] = "مش رحیم" });

    [Fact]
    public void AResultIsBookedOnce()
    {
        Begin();
        Assert.Equal((180, 180), (winner.Balance.Gold, leaver.Balance.Gold));
        var last = winner.Get("GetLastSessionData")["last_match_data"]!;
        Assert.Equal("m 192.0.2.1 7001", $"{last["match_id"]} {last["ip"]} {last["player_port"]}");
        for (var i = 0; i < 2; i++) house.Backend.MatchEnded("m", MatchOutcome.Read(Outcome().Write()));
        house.Backend.MatchEnded("m", null);

        Assert.Equal((330, 180, 305), (winner.Balance.Gold, leaver.Balance.Gold, poor.Balance.Gold));
        Assert.Equal(108, winner.ErrorOf("GetLastSessionData"));
        var profile = winner.Get("GetProfile")["profile"]!["display_profile"]!;
        Assert.Equal("50 1 1 1", $"{profile["total_score"]} {profile["total_random_play"]} {profile["medal_id"]} {profile["medal_level"]}");
        static string Told(Guest who)
        {
            var told = who.Get("GetProfile")["profile"]!["statistics"]!;
            var line = told["character_win_rates"]![0]!;
            return $"{told["total_match"]} {told["total_win"]} {told["global_win_rate"]}%, {line["name"]} {line["total_value"]} of {line["total_count"]}";
        }
        Assert.Equal(("1 1 100%, CitizenTarget 1 of 1", "1 0 0%, CitizenTarget 0.25 of 1"), (Told(winner), Told(leaver)));

        // The history shows matches in the format of scripted ones.
        var match = winner.Get("GetMatchHistory", ("offset", 0), ("step_count", 10)).AsArray().Single()!;
        var data = match["MatchData"]!;
        Assert.Equal("Classic 00:30:00 2026-01-01 12:00:00", $"{data["SetupId"]} {data["SessionLength"]} {data["StartedAt"]}");
        var own = match["PlayersData"]!.AsArray().Single(player => $"{player!["ControllerId"]}" == winner.Id)!;
        Assert.Equal("برنده Doctor", $"{own["DisplayName"]} {own["RoleId"]}");
        Assert.Contains(own["ScoreInfos"]!.AsArray(), static line => $"{line!["ScoreId"]}" == "Winner");
        Assert.Equal("Citizen", $"{poor.Get("GetMatchResult", ("match_id", "m"))["match_result"]!["match_detail"]!["winner_team"]}");
        Assert.Equal(501, house.Guest("غریبه").ErrorOf("GetMatchResult", ("match_id", "m")));

        // Regulars are on the boards, too, above players who have just begun.
        var board = winner.Get("GetLeaderBoard", ("leaderboard_id", 2))["leaderboard_info"]!;
        Assert.Equal((1200, 50), (board["leaderboard"]![0]!["score"]!.GetValue<int>(), board["own"]!["score"]!.GetValue<int>()));
    }

    [Fact]
    public void TheHistoryShowsAScriptedMatchsFinalScores()
    {
        Begin();
        var outcome = Outcome();
        outcome.Players[0].Scores = [.. Enumerable.Repeat(new BaseScore("Saved", Score: 4, Type: "Ability-Heal", Accuracy: -1), 3)];
        outcome.Players[0].AbilityTotals = [new() { AbilityId = "Ability-Heal", TotalScore = 8, TotalLimit = 8 }];
        house.Backend.MatchEnded("m", outcome);

        var own = winner.Get("GetMatchHistory", ("offset", 0), ("step_count", 10))[0]!["PlayersData"]!.AsArray()
            .Single(player => $"{player!["ControllerId"]}" == winner.Id)!;
        Assert.Equal("8 8", $"{own["TotalScore"]} {own["TotalScoreAbilityInfos"]![0]!["TotalLimit"]}");
        // The sum of a player's deeds isn't what his rank adds to his account.
        var poorest = poor.Get("GetMatchHistory", ("offset", 0), ("step_count", 10))[0]!["PlayersData"]!.AsArray()
            .Single(player => $"{player!["ControllerId"]}" == poor.Id)!;
        Assert.Equal("0 25", $"{poorest["TotalScore"]} {poorest["TableScoreRank"]}");
    }

    /// <summary>The match counts as played, and has no other effect.</summary>
    [Fact]
    public void AFriendsMatchOnlyCountsAsPlayed()
    {
        house.Backend.MatchBegan(
            new() { MatchId = "m", Port = 0, SetupName = "Classic", MatchType = MatchType.Party, UniqIds = [winner.Id], deviceIds = [winner.Device] },
            new Dictionary<string, string>());
        house.Backend.MatchEnded("m", Outcome(scored: false));
        var told = winner.Get("GetProfile")["profile"]!;
        var profile = told["display_profile"]!;
        Assert.Equal("1 0 0 200", $"{profile["total_party_play"]} {profile["total_random_play"]} {profile["total_score"]} {winner.Balance.Gold}");
        Assert.Equal("0", $"{told["statistics"]!["total_match"]}");
    }

    [Fact]
    public void APlayerWithoutARoleGetsHisGoldBack()
    {
        Begin();
        var outcome = Outcome();
        outcome.Players[2] = new() { UniqId = poor.Id };
        house.Backend.MatchEnded("m", outcome);
        Assert.Equal((200, "0"), (poor.Balance.Gold, $"{poor.Get("GetProfile")["profile"]!["display_profile"]!["total_random_play"]}"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WithoutAResultAllExceptLeaversGetTheirGoldBack(bool told)
    {
        Begin();
        house.Backend.MatchEnded("m", told ? Outcome(scored: false) : null);
        Assert.Equal((200, told ? 180 : 200), (winner.Balance.Gold, leaver.Balance.Gold));
    }

    [Fact]
    public void MatchesOfAnotherProgramAreSettledAfterSomeHours()
    {
        Begin("lost");
        house.Now = house.Now.AddHours(7);
        var beside = house.Restart();
        beside.Ask("GetCurrency", ("device_id", winner.Device), ("unique_id", winner.Id));
        beside.Backend.Dispose();
        Assert.Equal((200, 0), (winner.Balance.Gold, winner.ErrorOf("GetLastSessionData")));
        Assert.Equal((0, 108), (winner.ErrorOf("RemoveLastSession", ("match_id", "")), winner.ErrorOf("GetLastSessionData")));
    }

    [Fact]
    public void ARunningMatchKeepsItsResultWhenTheHostSetsHisClock()
    {
        Begin();
        house.Now = house.Now.AddDays(1);
        Assert.Equal((180, 0), (winner.Balance.Gold, winner.ErrorOf("GetLastSessionData")));
        house.Backend.MatchEnded("m", Outcome());
        Assert.Equal((330, 0), (winner.Balance.Gold, winner.ErrorOf("GetMatchResult", ("match_id", "m"))));
    }

    [Fact]
    public void UnfinishedMatchesAreSettledAtTheNextStart()
    {
        Begin();
        house.Backend.Dispose();
        using var again = house.Restart();
        JsonNode Ask(string tag, Guest who) => again.Ask(tag, ("device_id", who.Device), ("unique_id", who.Id));
        Assert.True(Ask("GetLastSessionData", winner)["response"]!["last_match_data"]!["broken_off"]!.GetValue<bool>());
        foreach (var player in (Guest[])[winner, leaver]) Assert.Equal("200", $"{Ask("GetCurrency", player)["response"]!["currency"]!["gold"]}");
        Assert.Equal((0, 108), (Guest.Error(Ask("RemoveLastSession", winner)), Guest.Error(Ask("GetLastSessionData", winner))));
    }

    /// <summary>The match would refuse his other one.</summary>
    [Fact]
    public void OnlyThePhoneAtTheTableIsAskedToReturn()
    {
        Begin();
        house.Run($"INSERT INTO device (device_id, account, auth_key_hash) SELECT 'laptop', id, '' FROM account WHERE unique_id = '{winner.Id}'");
        Assert.Equal(108, Guest.Error(house.Ask("GetLastSessionData", ("device_id", "laptop"), ("unique_id", winner.Id))));
        Assert.Equal(0, winner.ErrorOf("GetLastSessionData"));
    }

    /// <summary>A host can play alone in another window while his services run.</summary>
    [Fact]
    public void ASecondProgramDoesNotSettleRunningMatches()
    {
        Begin();
        var beside = house.Restart();
        beside.Ask("GetCurrency", ("device_id", winner.Device), ("unique_id", winner.Id));
        beside.Backend.Dispose();
        Assert.Equal((180, 0), (winner.Balance.Gold, winner.ErrorOf("GetLastSessionData")));
        house.Backend.MatchEnded("m", Outcome());
        Assert.Equal(0, winner.ErrorOf("GetMatchResult", ("match_id", "m")));
    }

    /// <summary>The first time the player only has to promise not to do it again. Regulars don't count as left alone.</summary>
    [Fact]
    public void LeavingAMatchIsPunishedTheSecondTime()
    {
        int[] Play(string id, bool alone)
        {
            house.Backend.MatchBegan(
                new()
                {
                    MatchId = id, Port = 0, SetupName = "Classic", UniqIds = alone ? [leaver.Id, Regular] : [leaver.Id, winner.Id, Regular],
                    deviceIds = alone ? [leaver.Device, "x"] : [leaver.Device, winner.Device, "x"],
                },
                new Dictionary<string, string> { [Regular] = "مش رحیم" });
            house.Backend.MatchEnded(id, new(id, TeamNames.Citizen, 1800, 3, Scored: true, [Player(leaver.Id, 0, 0, left: true)], []));
            house.Now = house.Now.AddMinutes(1);
            var owed = leaver.Get("GetEntityLimits")["entity_report_data"]!["entity_commitment_data"]!;
            return [leaver.ErrorOf("GetMatchMaker", ("identifier", "Random")), $"{owed["limits_check_list"]}".Contains("Ranked", StringComparison.Ordinal) ? 1 : 0];
        }

        Assert.Equal([0, 0], Play("alone", alone: true));
        Assert.Equal([0, 1], Play("first", alone: false));
        Assert.Equal([0, 1], Play("alone again", alone: true));
        Assert.Equal([121, 1], Play("second", alone: false));
        Assert.Equal(0, leaver.ErrorOf("GetMatchMaker", ("identifier", "Custom")));
        house.Backend.IsFull = true;
        Assert.Equal((int)VellErrorCode.MatchMakerIsFull, winner.ErrorOf("GetMatchMaker", ("identifier", "Random")));
    }

    /// <summary>Even if the match seems to be running, as in a database restored from a backup.</summary>
    [Fact]
    public void APrizeIsNeverPaidTwice()
    {
        Begin();
        house.Backend.MatchEnded("m", Outcome());
        house.Run("UPDATE match SET ended_at = NULL");
        house.Backend.MatchEnded("m", Outcome());
        Assert.Equal((330, 305), (winner.Balance.Gold, poor.Balance.Gold));
    }

    /// <summary>A regular has another id at every table.</summary>
    [Fact]
    public void ARegularCanBeReportedAfterTheMatch()
    {
        Begin();
        house.Backend.MatchEnded("m", Outcome());
        (string, object)[] about = [("target_entity_type", "Player"), ("report_id", 1), ("location", "Match_Result")];
        Assert.Equal((0, 106), (winner.ErrorOf("AddPlayerReport", [("target_entity_public_id", Regular), .. about]),
            winner.ErrorOf("AddPlayerReport", [("target_entity_public_id", "nobody"), .. about])));
    }

    /// <summary>Phones count down penalties of the same name one after another, and the services must, too.</summary>
    [Fact]
    public void PenaltiesLastAsLongAsThePhoneShows()
    {
        for (var i = 0; i < 3; i++)
        {
            Begin($"m{i}");
            house.Backend.MatchEnded($"m{i}", Outcome() with { MatchId = $"m{i}" });
            house.Now = house.Now.AddMinutes(1);
        }
        var told = leaver.Get("GetEntityLimits")["entity_report_data"]!["limits"]!.AsArray().Sum(static limit => (int)limit!["remaining_minutes"]!);
        Assert.Equal(15 + 60 - 2, told);
        house.Now = house.Now.AddMinutes(told - 1);
        Assert.Equal((int)VellErrorCode.YouAreBannedFromMatchQueueInThisSession, leaver.ErrorOf("GetMatchMaker", ("identifier", "Random")));
        house.Now = house.Now.AddMinutes(1);
        Assert.Equal(0, leaver.ErrorOf("GetMatchMaker", ("identifier", "Random")));
    }

    [Fact]
    public void PlayingUnderAnothersIdHasNoEffectOnHim()
    {
        Assert.True(house.Backend.Knows(winner.Id, winner.Device, out var account));
        Assert.Equal(new("برنده", 1, 0, MayQueue: true, Groups: """{"Groups":[]}""", AgeGroup: 1), account! with { Look = null });
        Assert.False(house.Backend.Knows(winner.Id, poor.Device, out _));
        Assert.False(house.Backend.Knows("nobody", poor.Device, out _));
        Begin(device: poor.Device);
        house.Backend.MatchEnded("m", Outcome());
        Assert.Equal((200, 305), (winner.Balance.Gold, poor.Balance.Gold));
    }

    [Fact]
    public void ASeasonStartsOneMedalLowerAndAWeekEndsWithPrizes()
    {
        for (var i = 0; i < 8; i++)
        {
            Begin($"m{i}");
            house.Backend.MatchEnded($"m{i}", Outcome());
        }
        house.Now = new(2026, 1, 9, 22, 11, 0);
        Assert.Equal("2", $"{winner.Get("GetLeaderBoards")["leaderboards"]![0]!["activation_status"]!["remaining_hours"]}");
        // The week begins on Saturday, the season with the month of Bahman. A refused request may be the first to notice.
        house.Now = new(2026, 1, 10, 9, 0, 0);
        Assert.Equal(899, winner.ErrorOf("ClaimGift"));
        Assert.Equal("60", $"{winner.Get("GetUnpackedGifts")["gifts"]!.AsArray().Single()!["amount"]}");
        house.Now = new(2026, 1, 21, 9, 0, 0);
        Assert.Equal(899, winner.ErrorOf("ClaimGift"));
        var round = winner.Get("GetLastRoundStartInfo", ("round", 1))["round_change_info"]!;
        Assert.Equal("400 150 2026-02-20 00:00:00", $"{round["before_score"]} {round["after_score"]} {round["end_at"]}");
        // Who has exactly as many points as a level needs has reached it.
        var profile = winner.Get("GetProfile")["profile"]!["display_profile"]!;
        Assert.Equal("150 2 1", $"{profile["total_score"]} {profile["medal_id"]} {profile["medal_level"]}");
        Assert.Equal("true", $"{house.Guest("تازه").Get("GetLastRoundStartInfo")["round_change_info"]!["is_new_player"]}");
    }

    /// <summary>Its players may be the first who ask for anything after midnight.</summary>
    [Fact]
    public void AMatchThatEndsInANewSeasonCountsForIt()
    {
        house.Now = new(2026, 1, 20, 23, 30, 0);
        foreach (var match in (string[])["first", "second", "third"])
        {
            Begin(match);
            if (match == "third") house.Now = house.Now.AddHours(1);
            house.Backend.MatchEnded(match, Outcome());
        }
        var round = winner.Get("GetLastRoundStartInfo", ("round", 1))["round_change_info"]!;
        Assert.Equal("100 0 50", $"{round["before_score"]} {round["after_score"]} {winner.Get("GetProfile")["profile"]!["display_profile"]!["total_score"]}");
    }

    [Fact]
    public void EveryWeekHasItsOwnPrize()
    {
        for (var week = 0; week < 2; week++)
        {
            for (var i = 0; i < 8; i++)
            {
                Begin($"m{week} {i}");
                house.Backend.MatchEnded($"m{week} {i}", Outcome());
            }
            house.Now = house.Now.AddDays(7);
            Assert.Equal(899, winner.ErrorOf("ClaimGift"));
        }
        Assert.Equal(2, winner.Get("GetUnpackedGifts")["gifts"]!.AsArray().Count);
    }

    /// <summary>Otherwise he would read that a few points take him onto the board, and then win in vain.</summary>
    [Fact]
    public void WhoeverLosesIsToldHowFarHeIsFromTheWeeksBoard()
    {
        string Own()
        {
            var board = leaver.Get("GetLeaderBoard", ("leaderboard_id", 1))["leaderboard_info"]!;
            return $"{board["own"]!["score"]} {(int)board["own"]!["rank"]! - board["leaderboard"]!.AsArray().Count}";
        }
        Assert.Equal("0 1", Own());
        Begin();
        house.Backend.MatchEnded("m", Outcome());
        Assert.Equal("-50 1", Own());
        house.Now = house.Now.AddDays(7);
        Assert.Equal("0 1", Own());
    }

    /// <summary>A report from the table to the verdict, and again after a protest.</summary>
    [Fact]
    public void AReportIsJudgedByThreePlayers()
    {
        var clip = Path.GetTempFileName();
        File.WriteAllBytes(clip, new byte[2000]);
        Begin();
        house.Backend.MatchEnded("m", Outcome(scored: true, new MatchReport(20, winner.Id, [poor.Id, "nobody"], 2, CharacterNames.Doctor, [clip])));
        Guest[] judges = [.. Enumerable.Range(0, 7).Select(i => house.Guest($"داور {i}"))];
        Assert.Equal(316, judges[0].ErrorOf("PullReport"));
        foreach (var judge in (Guest[])[.. judges, winner, poor]) house.Experience(judge);
        Assert.Equal((315, 315), (winner.ErrorOf("PullReport"), poor.ErrorOf("PullReport")));

        int Judge(Guest judge, int option)
        {
            var pulled = judge.Get("PullReport")["report_pool"]!;
            Assert.Equal($"{pulled}", $"{judge.Get("PullReport")["report_pool"]}");
            Assert.Equal(2000, house.Send("report/Clip", ("device_id", judge.Device), ("unique_id", judge.Id), ("data_id", pulled["data_id"]!)).Body.Length);
            (string, object)[] verdict = [("report_id", pulled["report_id"]!), ("reviewer_id", pulled["reviewer_id"]!), ("option", option)];
            Assert.Equal(403, judges[^1].ErrorOf("SendReportReview", verdict));
            Assert.Equal(0, judge.ErrorOf("SendReportReview", verdict));
            return judge.ErrorOf("SendReportReview", verdict);
        }
        Assert.Equal([403, 403, 403], new[] { 0, 1, 0 }.Select((option, at) => Judge(judges[at], option)));
        Assert.Single(house.Send("report/Clip", ("device_id", judges[0].Device), ("unique_id", judges[0].Id), ("data_id", 1)).Body);
        string Limits() => string.Join(' ', winner.Get("GetEntityLimits")["entity_report_data"]!["limits"]!.AsArray()
            .Select(static limit => $"{limit!["job_name"]}: {limit["remaining_minutes"]}."));
        Assert.Equal("Limit Join JustChatting Lobby: 60. Limit Access Social feature: 60.", Limits());
        Assert.Equal(["true", "false", "false"], new[] { 0, 0, 1 }.Select(at => $"{judges[at].Get("ClaimReviewReward")["result"]}"));

        string Protest(Guest who) => $"{who.Get("ProtestToReportResult", ("report_id", 1))["request_response"]!["result"]}";
        Assert.Equal(("Access Denied", "Registered", "Registered"), (Protest(poor), Protest(winner), Protest(winner)));
        Assert.Equal(315, judges[0].ErrorOf("PullReport"));
        for (var i = 3; i < 6; i++) Judge(judges[i], 1);
        Assert.Equal("", Limits());
        var received = winner.Get("SyncReportPoolInfo")["report_pool"]!["received_reports"]!.AsArray().Single()!;
        Assert.Equal("Reject Accept", $"{received["status"]} {received["protest_status"]}");
        File.Delete(clip);
    }

    /// <summary>Otherwise a player who looks for his friend's table would read that there is none.</summary>
    [Fact]
    public void AllTablesOfAFullHouseAreListed()
    {
        house.Backend.SetOpenLobbies(
            [.. Enumerable.Range(0, 20).Select(i => new Tarnwick.Services.OpenLobby($"{i}", $"میز {i}", new() { MaxPlayer = 8 }, "", "", 1, 0, 0, "", "", i % 9, 0))]);
        Assert.Equal(20, winner.Get("GetLobbies", ("number_of_lobbies", 10))["lobbies"]!.AsArray().Count);
    }

    [Fact]
    public void ReferredFriendsWhoPlayBringRewards()
    {
        Guest[] friends = [.. Enumerable.Range(0, 5).Select(i => house.Guest($"رفیق {i}"))];
        static int Name(Guest who, string inviter) => who.ErrorOf("RegisterReferral", ("target_unique_id", inviter));
        Assert.Equal((103, 1027), (Name(friends[0], "?"), Name(friends[0], friends[0].Id)));
        foreach (var friend in friends) Assert.Equal(0, Name(friend, winner.Id.ToLowerInvariant()));
        Assert.Equal((1027, 1027), (Name(friends[0], poor.Id), Name(winner, friends[0].Id)));
        JsonNode Info() => winner.Get("GetReferrals")["referral_info"]!;
        var step = Info()["referrals_data"]![0]!["steps"]![0]!["id"]!;
        int Claim(Guest who) => who.ErrorOf("ClaimReferralReward", ("player_referral_step_id", step));
        Assert.Equal((899, 899), (Claim(winner), winner.ErrorOf("ClaimReferralFinalReward")));
        foreach (var friend in friends) house.Experience(friend);
        Assert.Equal("Reached Reached Available",
            string.Join(' ', Info()["referrals_data"]![0]!["steps"]!.AsArray().Select(static step => $"{step!["status"]}")));
        Assert.Equal((0, 899), (Claim(winner), Claim(winner)));
        Assert.Equal((0, 899), (winner.ErrorOf("ClaimReferralFinalReward"), winner.ErrorOf("ClaimReferralFinalReward")));
        Assert.Equal(899, Claim(poor));
        winner.Unpack();
        Assert.Equal(250, winner.Balance.Gold);
        Assert.Contains(winner.Get("GetInventory")["inventory"]!.AsArray(), static item => $"{item!["item_id"]}" == "1-2-0-1");
        house.Now = house.Now.AddDays(8);
        Assert.Equal(1027, Name(poor, leaver.Id));
    }

    [Fact]
    public void AReferredFriendWhoNeverPlaysKeepsNoPlaceFromOthers()
    {
        Guest[] friends = [.. Enumerable.Range(0, 7).Select(i => house.Guest($"رفیق {i}"))];
        foreach (var friend in friends) friend.Get("RegisterReferral", ("target_unique_id", winner.Id));
        string Counted() => string.Join(' ', winner.Get("GetReferrals")["referral_info"]!["referrals_data"]!.AsArray()
            .Select(static friend => $"{friend!["ref_display_name"]}"[^1]));
        Assert.Equal("0 1 2 3 4", Counted());
        foreach (var friend in (int[])[6, 0, 1, 3, 4])
        {
            house.Now = house.Now.AddHours(1);
            house.Play($"first of {friend}", [friends[friend]]);
        }
        Assert.Equal("6 0 1 3 4", Counted());
        // He comes too late, and takes no reward from the others.
        house.Now = house.Now.AddHours(1);
        house.Experience(friends[2]);
        Assert.Equal("6 0 1 3 4", Counted());
        Assert.Equal(0, winner.ErrorOf("ClaimReferralFinalReward"));
    }
}
