using System.Diagnostics;
using Tarnwick.Match.Client;

namespace Tarnwick.Tests.Match.Scripting;

public class HybirdMatchTests(ITestOutputHelper output)
{
    [Theory]
    [InlineData(4, 1)]
    [InlineData(7, 2)]
    [InlineData(10, 3)]
    [InlineData(12, 4)]
    public void AScriptedMatchEndsWithOneWinner(int players, int seed)
    {
        var watch = Stopwatch.StartNew();
        var evening = new Evening(players, seed, setup: "Hybird");
        evening.PlayToTheEnd();
        output.WriteLine($"{players} players: {evening.Table.Clock.Time / 60:0} minutes in {watch.Elapsed.TotalSeconds:0.0} s, {evening.States.Count(state => state == "Dawn")} nights");
    }

    /// <summary>Meanwhile a phone loses its connection, or its program starts again.</summary>
    [Fact]
    public void AReturningPhoneKnowsWhatTheOthersKnow()
    {
        var evening = new Evening(7, seed: 5, setup: "Hybird");
        var (table, random, mornings) = (evening.Table, new Random(5), 0);
        while (!evening.IsOver)
        {
            table.Clock.Run(random.Next(5, 60));
            var lost = table.Phones[random.Next(7)];
            if (random.Next(2) == 0) lost.Join();
            else
            {
                table.Network.Cut(lost.Process);
                table.Clock.Run(random.Next(1, 12));
                table.Network.Restore(lost.Process);
                if (lost.Process.Scenes.Find<MasterWorkerNetworkManager>()!.transport.GetClients().Length == 0) lost.Join();
            }
            if (!evening.Reach("Talk")) break;
            table.Clock.Run(2);
            mornings++;
            var known = Known(table.Server);
            Assert.NotEmpty(known);
            foreach (var phone in table.Phones) Assert.Equal(known, Known(phone.Process));
        }

        Assert.True(mornings > 1);
        Assert.Single(evening.Winners.Values.Distinct());
        Assert.Empty(table.Errors);

        // Phones hear of each second a moment later.
        string[] Known(GameProcess process) =>
        [
            .. table.OfTheMatch(process).Where(static line => !line.StartsWith("countdown", StringComparison.Ordinal)),
            .. ScriptedTable.Core(process).Names()!.ConvertToCustomDynamicData("Winner-Group").Select(static entry => $"{entry.key} {entry.value}").Order(),
        ];
    }

    /// <summary>Who does what to whom in one night, who is dead in the morning, and what the detective learns.</summary>
    [Theory]
    [InlineData("Godfather Shot Detective", "Detective")]
    [InlineData("Godfather Shot Detective, Doctor Heal Detective", "")]
    [InlineData("Godfather Shot Detective, Doctor Heal Godfather", "Detective")]
    [InlineData("Godfather Shot Doctor, Doctor Heal Doctor", "")]
    [InlineData("Godfather Shot Joker", "")]
    [InlineData("Godfather Shot Silencer", "")]
    [InlineData("Godfather Shot Detective, Silencer Shot Detective", "Detective")]
    [InlineData("Detective Inquiry Silencer", "", "Inquiry-Mafia")]
    [InlineData("Detective Inquiry Doctor", "", "Inquiry-Clean")]
    [InlineData("Detective Inquiry Godfather", "", "Inquiry-Clean")]
    [InlineData("Detective Inquiry Silencer, Godfather Smoke", "", "Inquiry-Smoke")]
    [InlineData("Detective Inquiry Silencer, Detective Inquiry Doctor", "", "Inquiry-Mafia")]
    [InlineData("Doctor Shot Detective, Joker Inquiry Doctor", "")]
    public void NightAbilitiesAreResolvedAtDawn(string deeds, string dead, string? learned = null)
    {
        var night = new Night();
        var isAsked = false;
        night.Evening.Table.Server.Run(() => MasterBroadcast.SubscripBroadcast(this, (StatusQueryStartEvent _) => { isAsked = true; }));
        night.Do(deeds);
        Assert.True(night.Evening.Reach("Talk"));

        // The deck's add-on opens a query on a morning after a loss.
        Assert.Equal(dead.Length > 0, isAsked);
        Assert.Equal(dead, string.Join(' ', night.Roles.Keys.Where(name => !night.Evening.Living.Contains(night.Roles[name]))));
        Assert.Equal(learned, night.Learned.SingleOrDefault(static name => name.StartsWith("Inquiry", StringComparison.Ordinal)));
        Assert.Contains(dead.Length > 0 ? "Dawn-Dead" : "Dawn-Quiet", night.Learned);
        Assert.Empty(night.Evening.Table.Errors);
    }

    /// <summary>He is taken out of the game, only to watch it, while the others wait to hear whom the Mafia has shot.</summary>
    [Fact]
    public void APlayerWhoComesTooLateAtNightIsNoVictim()
    {
        var table = new Table(5, plays: true, change: static match => match with { SetupName = "Hybird", Deck = Night.Deck.Write() });
        var (state, told) = ("", new List<string>());
        table.Server.Run(() => MasterBroadcast.SubscripBroadcast(this, (StateMachineStateChangedEvent news) => { state = news.To.Name; }));
        table.Phones[0].Process.Run(() => MasterBroadcast.SubscripBroadcast(this, (EventReceivedPopupRequest popup) => told.Add(popup.PopupName)));
        foreach (var phone in table.Phones.Take(4)) phone.Join();
        Assert.True(table.Clock.Until(() => state == "Night", 600));
        table.Phones[4].Join();
        Assert.True(table.Clock.Until(() => state == "Talk", 60));
        Assert.Equal(["Dawn-Quiet"], told);
        Assert.Empty(table.Errors);
    }

    /// <summary>Whoever leaves on the first day is only taken out of the game at dawn.</summary>
    [Fact]
    public void WhoeverHasLeftForGoodDoesNothingByNight()
    {
        var night = new Night();
        night.Evening.Table.Ask(new MasterJobForceLeaveOnePlayer(night.Roles["Godfather"], LeaveReasons.Moderator));
        night.Do("Godfather Shot Doctor");
        Assert.True(night.Evening.Reach("Talk"));
        Assert.Contains(night.Roles["Doctor"], night.Evening.Living);
    }

    /// <summary>The choice would be wasted.</summary>
    [Fact]
    public void WhoeverHasLeftForGoodCannotBeChosen()
    {
        var night = new Night();
        night.Evening.Table.Ask(new MasterJobForceLeaveOnePlayer(night.Roles["Doctor"], LeaveReasons.Moderator));
        night.Do("Godfather Shot Doctor, Godfather Shot Detective");
        Assert.True(night.Evening.Reach("Talk"));
        Assert.DoesNotContain(night.Roles["Detective"], night.Evening.Living);
    }

    /// <summary>The first inquiry about the godfather comes back clean. A second detective must have a chance.</summary>
    [Fact]
    public void TheShadowHidesTheGodfatherOnce()
    {
        var night = new Night();
        string[] Held() => [.. night.Player("Godfather").FindWorker<WorkerBuff>()!.GetAll().Select(static buff => buff.Id)];
        Assert.Contains("Buff-Shadow", Held());
        night.Do("Detective Inquiry Godfather");
        Assert.True(night.Evening.Reach("Talk"));
        Assert.DoesNotContain("Buff-Shadow", Held());
    }

    [Fact]
    public void ADeadMafiosoNoLongerTalksWithTheMafiaAtNight()
    {
        var night = new Night();
        string Room() => night.Player("Silencer").FindWorker<WorkerCommunicate>()!.RoomName;
        Assert.Equal("Mafia", Room());
        Assert.True(night.Evening.Reach("Talk"));
        night.Evening.Table.Ask(new MasterJobRemovePlayer(night.Roles["Silencer"]));
        Assert.True(night.Evening.Reach("Night"));
        night.Evening.Table.Clock.Run(2);
        Assert.NotEqual("Mafia", Room());
    }

    [Fact]
    public void APlayerWhoReturnsByNightSeesHisChoiceAndTheTimeLeft()
    {
        var night = new Night();
        night.Do("Godfather Shot Doctor");
        var table = night.Evening.Table;
        var phone = table.Restart(table.Phones.FindIndex(phone => phone.Id == night.Roles["Godfather"]));
        phone.Process.Run(static () => GameProcess.Current.The<Screen>());
        phone.Join();
        table.Clock.Run(3);
        Assert.Equal([night.Roles["Doctor"], null], phone.Process.Scenes.All<AbilityIcon>().Select(static icon => icon.Target));
        Assert.Contains(phone.Process.Scenes.Find<TimerPanel>()!.Below<Label>(), static label => label.Text == "تا صبح");
    }

    [Fact]
    public void ADetectiveWhoWasAwayAtDawnStillGetsHisAnswer()
    {
        var night = new Night();
        night.Do("Detective Inquiry Silencer");
        var (table, detective, others) = (night.Evening.Table, night.Phone("Detective"), new List<string>());
        night.Phone("Doctor").Process.Run(() => MasterBroadcast.SubscripBroadcast(this, (EventReceivedPopupRequest told) => others.Add(told.PopupName)));
        table.Network.Cut(detective.Process);
        Assert.True(night.Evening.Reach("Talk"));
        table.Network.Restore(detective.Process);
        Assert.DoesNotContain("Inquiry-Mafia", night.Learned);
        detective.Join();
        table.Clock.Run(3);
        Assert.Contains("Inquiry-Mafia", night.Learned);
        Assert.Contains("Dawn-Quiet", others);
        Assert.DoesNotContain("Inquiry-Mafia", others);

        // The next night, the old answer could be taken for a new one.
        Assert.True(night.Evening.Reach("Night"));
        night.Learned.Clear();
        detective.Join();
        table.Clock.Run(3);
        Assert.Empty(night.Learned);
    }

    [Fact]
    public void AnExpelledChallengerLeavesTheNextTurnToOthers()
    {
        var night = new Night();
        Assert.True(night.Evening.Reach("Talk"));
        var table = night.Evening.Table;
        table.Ask(new MasterJobRemovePlayer(Challenge()));
        Assert.True(table.Clock.Until(() => night.Spoke.Count == 2, 60));
        Challenge();

        // A player asks the speaker for the next turn, and gets it.
        string Challenge()
        {
            table.Clock.Run(5);
            var (speaker, asker) = (night.Spoke[^1], night.Evening.Living.First(id => !night.Spoke.Contains(id)));
            CustomDynamicData[] request = [new("EntityId", night.Evening.Entity(asker)), new("ControllerId", asker), new("RequestAcceptor", speaker)];
            table.Phones.First(phone => phone.Id == asker).Send(CommandNames.ChallengeRequest, request);
            table.Clock.Run(1);
            table.Phones.First(phone => phone.Id == speaker).Send(CommandNames.AcceptPlayerRequest, request);
            table.Clock.Run(1);
            Assert.Equal(asker, table.Ask(new MasterJobGetSpeakChallenger()).Player?.ConnectionId);
            return asker;
        }
    }

    [Fact]
    public void AModeratorsPauseBeginsAfterTheCurrentTurn()
    {
        var night = new Night();
        Assert.True(night.Evening.Reach("Talk"));
        var table = night.Evening.Table;
        Assert.True(table.Clock.Until(() => night.Evening.Speaker is not null, 10));
        table.Ask(new MasterJobPauseRequest(0));
        Assert.True(table.Clock.Until(() => table.Ask(new MasterJobGetTimerDetail()).Tag == TimerTag.Extra, 60));
        Assert.Single(night.Spoke);
        table.Ask(new MasterJobBreakTimer());
        Assert.True(table.Clock.Until(() => night.Spoke.Count == 2, 10));
    }

    [Theory]
    [InlineData("Talk", 4)]
    [InlineData("LastWord", 1)]
    public void AModeratorsPauseInTheLastSpeechOfADayBeginsBeforeTheNight(string state, int speeches)
    {
        var evening = new Evening(4, seed: 2, plays: false, setup: "Hybird") { Votes = new() { [Table.Id(1)] = 3 } };
        var (table, spoken) = (evening.Table, 0);
        table.Server.Run(() => MasterBroadcast.SubscripBroadcast(this, (TurnSpeakPlayerStartEvent _) => { spoken++; }));
        Assert.True(evening.Reach(state));
        spoken = 0;
        Assert.True(table.Clock.Until(() => spoken == speeches, 300));
        table.Ask(new MasterJobPauseRequest(0));
        var days = evening.States.Count(static state => state == "Talk");
        Assert.True(table.Clock.Until(() => table.Ask(new MasterJobGetTimerDetail()).Tag == TimerTag.Extra, 300));
        Assert.Equal(days, evening.States.Count(static state => state == "Talk"));
        Assert.False(table.Ask(new MasterJobIsNight()).IsNight);
        table.Ask(new MasterJobBreakTimer());
        Assert.True(evening.Reach("Night", 5));
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void ASilencedPlayerIsSkippedForOneDay()
    {
        var (night, told) = (new Night(), new List<string>());
        night.Phone("Doctor").Process.Run(() => MasterBroadcast.SubscripBroadcast(this, (EventReceivedPopupRequest popup) => told.Add(popup.PopupName)));
        night.Do("Silencer Silence Doctor");
        Assert.Equal(6, SpeakersOfTheDay().Length);
        Assert.Contains("Dawn-Silenced", told);
        Assert.DoesNotContain("Dawn-Silenced", night.Learned);
        Assert.DoesNotContain(night.Roles["Doctor"], night.Spoke);
        Assert.True(night.Evening.Reach("Night"));
        Assert.Contains(night.Roles["Doctor"], SpeakersOfTheDay());

        string[] SpeakersOfTheDay()
        {
            night.Spoke.Clear();
            Assert.True(night.Evening.Reach("Vote"));
            return [.. night.Spoke];
        }
    }

    [Fact]
    public void AfterADeathTheNumberOfDeadOnEachSideIsAnnounced()
    {
        var (night, queries) = (new Night(), 0);
        night.Evening.Table.Server.Run(() => MasterBroadcast.SubscripBroadcast(this, (StatusQueryStartEvent _) => { queries++; }));
        night.Do("Godfather Shot Detective");
        Assert.True(night.Evening.Reach("Talk"));
        var (table, told) = (night.Evening.Table, new List<string>());
        var me = table.Phones.First(phone => phone.Id == night.Roles["Doctor"]).Process;
        me.Run(() => MasterBroadcast.SubscripBroadcast(this, (CreateCustomPopupEvent news) => told.Add(news.Info)));
        foreach (var id in night.Evening.Living)
            table.Phones.First(phone => phone.Id == id).Send(CommandNames.StatusQueryVote, new CustomDynamicData("ControllerId", id));
        table.Clock.Run(16);
        // Dead independents, citizens and Mafia members.
        Assert.Equal(["Partition Status Query=> 0 <= 1 <= 0 <="], told);
        // The next morning nobody is missing.
        Assert.True(night.Evening.Reach("Talk"));
        table.Clock.Run(5);
        Assert.Equal(1, queries);
    }

    /// <summary>Half of the players, while three of seven would do in a classic match.</summary>
    [Fact]
    public void TheCitysQuestionSaysHowManyMustAsk()
    {
        var evening = new Evening(7, seed: 2, plays: false, setup: "Hybird", screens: true, deck: Night.Deck);
        Assert.True(evening.Reach("Talk"));
        var me = evening.Table.Phones[0].Process;
        me.Run(() => MasterBroadcast.Broadcast(new StatusQueryStartEvent()).Detach(this));
        evening.Table.Clock.Run(.5);
        Assert.Contains(me.Scenes.Find<StatusQueryPanel>()!.Below<Label>(), static label => label.Text == "4 نفر لازم است");
    }

    [Fact]
    public void ADeadPlayerLosesHisBuffs()
    {
        var night = new Night();
        night.Do("Silencer Silence Doctor, Godfather Shot Doctor");
        Assert.True(night.Evening.Reach("Talk"));
        var doctor = night.Evening.Table.Ask(new MasterJobGetAllPlayers(true)).Players.First(player => player.ConnectionId == night.Roles["Doctor"]);
        Assert.DoesNotContain(night.Roles["Doctor"], night.Evening.Living);
        Assert.Empty(doctor.Entity.FindWorker<WorkerBuff>()!.GetAll());
    }

    [Fact]
    public void PhonesShowTheNextSpeakerAndTheEndOfAVote()
    {
        var evening = new Evening(4, seed: 2, plays: false, setup: "Hybird", screens: true);
        var (clock, me, spoken) = (evening.Table.Clock, evening.Table.Phones[0].Process, new List<string>());
        me.Run(() => MasterBroadcast.SubscripBroadcast(this, (TurnSpeakPlayerStartEvent turn) => spoken.Add(turn.ControllerId)));
        Assert.True(evening.Reach("Talk"));
        Assert.True(clock.Until(() => spoken.Count == 1, 10));
        clock.Run(1);
        // An open role description would cover the first speech.
        Assert.DoesNotContain(me.Scenes.All<RolesView>(), static view => view.IsVisible);
        var order = me.Scenes.Find<MasterWorkerDirectionHud>()!;
        var expected = evening.Living.Where(id => order.Before(id) is not null).OrderBy(order.Before).ToArray();
        Assert.True(evening.Reach("Night"));
        Assert.Equal(3, expected.Length);
        Assert.Equal(spoken[1..], expected);

        Assert.True(evening.Reach("Vote"));
        Assert.True(clock.Until(() => me.Scenes.Find<VotePanel>() is { buttonAddVote.Active: true }, 30));
        var panel = me.Scenes.Find<VotePanel>()!;
        Assert.True(clock.Until(() => panel.textTarget.Text.EndsWith("تمام شد.", StringComparison.Ordinal), 10));
        Assert.False(panel.buttonAddVote.Active);
        Assert.Empty(evening.Table.Errors);
    }

    /// <summary>Also if the deck asks for the votes of the whole table, of which his own is one.</summary>
    [Theory]
    [InlineData(5, false)]
    [InlineData(6, true)]
    public void AllOthersTogetherCanVoteAPlayerOut(int votes, bool leaves)
    {
        var evening = new Evening(7, seed: 3, plays: false, setup: "Hybird",
            deck: Night.Deck with { Settings = Night.Deck.Settings with { ExitVotePercent = 1 } });
        Assert.True(evening.Reach("Night"));
        evening.Votes = new() { [Table.Id(1)] = votes };
        Assert.True(evening.Reach("Dusk"));
        Assert.Equal(leaves, evening.States.Contains("LastWord"));
    }

    /// <summary>His last votes alone don't explain why he leaves, and the other one stays.</summary>
    [Theory]
    [InlineData(4, true)]
    [InlineData(5, false)]
    public void PlayersReadThatTheFirstVoteHasBrokenATie(int votes, bool isTie)
    {
        var (evening, told) = (new Evening(7, seed: 3, plays: false, setup: "Hybird", deck: Night.Deck), new List<string>());
        foreach (var seat in (int[])[1, 2])
            evening.Table.Phones.First(phone => phone.Id == Table.Id(seat)).Process
                .Run(() => MasterBroadcast.SubscripBroadcast(this, (EventReceivedPopupRequest popup) => told.AddRange(popup.RTexts)));
        Assert.True(evening.Reach("Night"));
        evening.Votes = new() { [Table.Id(1)] = 5, [Table.Id(2)] = 4 };
        Assert.True(evening.Reach("Defence"));
        evening.Votes = new() { [Table.Id(1)] = votes, [Table.Id(2)] = 4 };
        Assert.True(evening.Reach("LastWord"));
        evening.Table.Clock.Run(1);
        Assert.Equal(isTie ? 2 : 0, told.Count(static text => text.StartsWith("رأی‌ها برابر شد.", StringComparison.Ordinal)));
        Assert.Equal(isTie ? 1 : 0, told.Count(static text => text.Contains("تو بیرون می‌روی", StringComparison.Ordinal)));
    }

    [Fact]
    public void WhoeverStaysAloneAtTheTableIsNotVotedOut()
    {
        var evening = new Evening(4, seed: 2, plays: false, setup: "Hybird") { Votes = new() { [Table.Id(1)] = 3 } };
        Assert.True(evening.Reach("Defence"));
        evening.Votes = [];
        Assert.True(evening.Reach("LastVote"));
        foreach (var seat in (int[])[2, 3, 4]) evening.Table.Ask(new MasterJobForceLeaveOnePlayer(Table.Id(seat), LeaveReasons.TimeIsUp));
        Assert.True(evening.End());
        Assert.Equal([Table.Id(1)], evening.Living);
        Assert.NotEqual(TeamNames.Unknown, evening.Winners[Table.Id(1)]);
    }

    [Fact]
    public void TheJokerWinsAloneWhenTheCityVotesHimOut()
    {
        var night = new Night();
        night.Evening.Votes = new() { [night.Roles["Joker"]] = 6 };
        Assert.True(night.Evening.End());
        Assert.All(night.Evening.Winners.Values, static winner => Assert.Equal(TeamNames.Independent, winner));
        var best = night.Evening.Boards.Values.First().Split('\n')[0];
        Assert.StartsWith($"1 {night.Roles["Joker"]} ", best, StringComparison.Ordinal);
        Assert.DoesNotContain("Own", best, StringComparison.Ordinal);
        // Everybody may talk about the match now, the dead too.
        var voices = night.Evening.Table.Server.Scenes.Find<MasterWorkerCommunicationLocal>()!;
        Assert.All(night.Evening.Table.Phones, phone => Assert.Equal((false, false), (voices.Of(phone.Id)!.IsDeaf, voices.Of(phone.Id)!.IsMute)));
        Assert.Empty(night.Evening.Table.Errors);
    }

    [Fact]
    public void TheJokerCannotWinOnceTheLastOfTheMafiaHasLeft()
    {
        var night = new Night();
        night.Evening.Votes = new() { [night.Roles["Joker"]] = 4 };
        Assert.True(night.Evening.Reach("LastVote"));
        foreach (var role in (string[])["Godfather", "Silencer"])
            night.Evening.Table.Ask(new MasterJobForceLeaveOnePlayer(night.Roles[role], LeaveReasons.TimeIsUp));
        Assert.True(night.Evening.End());
        Assert.Equal([TeamNames.Citizen], night.Evening.Winners.Values.Distinct());
        Assert.Empty(night.Evening.Table.Errors);
    }
}
