/*
 * Checks that marks set on players on the match server reach the phones that may know them, and
 * end when they should. xUnit makes a new instance for each test, so each starts with four freshly
 * joined phones. Tests change effects on the server through Mark or send a phone's command through
 * Gesture; both then run the clock for half a second, so that packets arrive. Everywhere compares
 * the result on the server and the phones as text.
 */
namespace Tarnwick.Tests.Match;

public class StatusEffectTests
{
    const string Group = StatusEffectsData.GROUP_TYPE_ENDTIMER;

    readonly Table table = new(4);

    public StatusEffectTests()
    {
        foreach (var phone in table.Phones) phone.Process.FramesASecond = 15;
        table.JoinAll();
    }

    static Player Seat(GameProcess process, string id) => process.Scenes.Find<MasterWorkerPlayers>()!.GetPlayerByUniqId(id)!;

    static WorkerStatusEffect Effects(GameProcess process, string id) => Seat(process, id).Entity.FindWorker<WorkerStatusEffect>()!;

    /// <summary>Changes a player's effects on the server, and lets the phones hear of it.</summary>
    void Mark(Phone marked, Action<WorkerStatusEffect> change)
    {
        table.Server.Do(() => change(Effects(table.Server, marked.Id)));
        table.Clock.Run(0.5);
    }

    /// <summary>The marks of all players, as a process knows them.</summary>
    string Marks(GameProcess process) => string.Join(", ", table.Phones
        .SelectMany(phone => Effects(process, phone.Id).GetAllStatusEffect().Select(effect => $"{effect.StatusName} on {phone.Id[^1]}")));

    /// <summary>
    /// The text follows seat order and then the order of GetAllStatusEffect, so a changed order
    /// fails just as a missing mark does.
    /// </summary>
    void Everywhere(string marks)
    {
        Assert.Equal(marks, Marks(table.Server));
        Assert.All(table.Phones, phone => Assert.Equal(marks, Marks(phone.Process)));
    }

    [Fact]
    public void ATimedMarkIsSeenByAllAndExpires()
    {
        Mark(table.Phones[1], effects => effects.AddDurableStatusEffect(new("x", "Like", 5, Group), SyncInfo.Everybody));
        table.Clock.Run(2);
        // The second Like neither shows twice nor prolongs the first: at the last check 0.5 + 2 +
        // 0.5 + 2.5 = 5.5 seconds have passed, so the first one's 5 seconds are over, and the 50
        // don't count.
        Mark(table.Phones[1], effects => effects.AddDurableStatusEffect(new("y", "Like", 50, Group), SyncInfo.Everybody));
        Everywhere("Like on 2");
        table.Clock.Run(2.5);
        Everywhere("");
    }

    [Fact]
    public void AllMarksOfAGroupAreCleared()
    {
        Mark(table.Phones[0], effects =>
        {
            // Repeated adding gives one entry per name, whether one applier stacks it or several
            // own it. The owned Cover is listed last, though it was added before Vote.
            for (var times = 0; times < 3; times++) effects.AddStackableStatusEffect(new("x", "Target", Group), SyncInfo.Everybody);
            foreach (var applier in new[] { "a", "b", "a" }) effects.AddStatusEffectStackOwner(new(applier, "Cover", Group), SyncInfo.Everybody);
            effects.AddStatusEffect(new("x", "Vote", Group), SyncInfo.Everybody);
            effects.AddStatusEffect(new("x", "Like", "other"), SyncInfo.Everybody);
            effects.AddStatusEffect(new("x", "Dislike", ""), SyncInfo.Everybody);
        });
        Everywhere("Target on 1, Vote on 1, Like on 1, Dislike on 1, Cover on 1");
        table.Ask(new MasterJobRemoveAllByGroupStatusEffect(Group));
        table.Clock.Run(0.5);
        Everywhere("Like on 1, Dislike on 1");
        // Null doesn't stand for all groups: it takes Dislike away, but leaves Like, whose group
        // is "other".
        table.Ask(new MasterJobRemoveAllByGroupStatusEffect(null));
        table.Clock.Run(0.5);
        Everywhere("Like on 1");

        // A new effect of the same name starts counting again.
        Mark(table.Phones[0], effects => effects.AddStackableStatusEffect(new("x", "Target", Group), SyncInfo.Everybody));
        // One removal is enough only if clearing the group also dropped the three earlier stacks;
        // otherwise three of four would be left.
        Mark(table.Phones[0], effects => effects.RemoveStackableStatusEffect(new("x", "Target", Group)));
        Everywhere("Like on 1");
        Assert.Empty(table.Errors);
    }

    /// <summary>The table's check for secrets reads every packet, so it reports a player who hears of the end of a mark that he didn't know.</summary>
    [Fact]
    public void TheEndOfAMarkIsSentToThoseWhoKnowOfIt()
    {
        table.Deal(TeamNames.Mafia, TeamNames.Mafia, TeamNames.Citizen, TeamNames.Citizen);
        Mark(table.Phones[3], effects =>
        {
            effects.AddDurableStatusEffect(new("player-1", StatusEffectsData.SIMPLE_MAFIA, 5, Group), SyncInfo.Everybody);
            effects.AddStackableStatusEffect(new("player-1", StatusEffectsData.SHOT_TARGET, Group), SyncInfo.Only("player-1", "player-3"));
            effects.AddStatusEffect(new("player-3", StatusEffectsData.GUARDED, Group), SyncInfo.Only("player-3"));
            effects.AddDurableStatusEffect(new("player-3", "Doctor - Sr", 5, Group), SyncInfo.Only("player-3"));
            foreach (var sniper in new[] { "player-2", "player-3" })
                effects.AddStatusEffectStackOwner(new(sniper, StatusEffectsData.SNIPE, Group), SyncInfo.Only(sniper));
        });
        // One text per phone, in seat order. SyncInfo alone doesn't decide who is told:
        // MafiaSimple is meant for everybody but reaches only the two Mafia phones, and ShotTarget
        // names player-3, a citizen, who doesn't get it.
        string[] known =
        [
            "MafiaSimple on 4, ShotTarget on 4", "MafiaSimple on 4, Snipe on 4", "Guarded on 4, Doctor - Sr on 4, Snipe on 4", "",
        ];
        Assert.Equal(known, table.Phones.Select(phone => Marks(phone.Process)));

        Mark(table.Phones[3], effects => effects.RemoveAllStatusEffects());
        Everywhere("");
        Assert.Empty(table.Errors);
    }

    /// <summary>Phones aren't told which turns interrupt another, so they must not freeze the players themselves.</summary>
    [Fact]
    public void PlayersAreUnfrozenAfterALastWord()
    {
        // The 45 seconds outlast the waits below, so the mark must vanish through the end of the
        // interruption and not through its own time.
        Mark(table.Phones[0], effects => effects.AddStatusEffect(
            new StatusEffectDurable("x", StatusEffectsData.FREEZE_ACTIONS, 45, StatusEffectsData.GROUP_TYPE_ENDINTERRUPT), SyncInfo.Everybody));
        table.Ask(new MasterJobAddToInterruptList(0, "player-2", 3, InterruptType.LastWord));
        // The job's task is wrapped in a finished one, so Await hands it over still running, and
        // the marks can be checked during the last word.
        var spoken = table.Clock.Await(table.Server, () => Task.FromResult(MasterJobManager.DoJob(new MasterJobCheckInterruptList())));
        table.Clock.Run(5);
        Everywhere("FreezeActions on 1");
        Assert.True(table.Clock.Until(() => spoken.IsCompleted, 10));
        table.Clock.Run(0.5);
        Everywhere("");
    }

    [Fact]
    public void PlayersWhoHaveVotedAreMarked()
    {
        var (voter, candidate) = (Seat(table.Server, "player-1").EntityId, Seat(table.Server, "player-3").EntityId);
        table.Server.Do(() => table.Server.Scenes.Find<MasterWorkerPlayerVote>()!.SetPlayerVote(voter, candidate, reset: false));
        table.Clock.Run(0.5);
        Everywhere("Vote on 1");
        table.Server.Do(() => table.Server.Scenes.Find<MasterWorkerPlayerVote>()!.ResetVotes());
        table.Clock.Run(0.5);
        Everywhere("");

        // A status query sets the same mark by another route, and closing it clears the marks as
        // ResetVotes does for votes.
        table.Ask(new MasterJobStartStatusQuery(true));
        foreach (var phone in table.Phones.Take(2)) phone.Send(CommandNames.StatusQueryVote, new CustomDynamicData("ControllerId", phone.Id));
        table.Clock.Run(0.5);
        Everywhere("Vote on 1, Vote on 2");
        table.Ask(new MasterJobStartStatusQuery(false));
        table.Clock.Run(0.5);
        Everywhere("");
    }

    /// <summary>
    /// Sends from the first phone whatever the applier, so any applier but player-1 is a false
    /// claim. A refusal isn't reported here; callers see it by the marks that are missing
    /// afterwards.
    /// </summary>
    void Gesture(
        string name, int on = 1, string applier = "player-1", bool self = true, float time = 5,
        CommandNames command = CommandNames.AddStatusEffectDurable)
    {
        table.Phones[0].Send(
            command,
            new("EntityId", Seat(table.Server, $"player-{on}").EntityId), new("ApplierId", applier),
            new("ApplierEntityId", Seat(table.Server, applier).EntityId), new("Name", name), new("Self", self),
            new("SyncType", 0), new("SyncTarget", ""), new("Time", time));
        table.Clock.Run(0.5);
    }

    /// <summary>While a player speaks, the others can show gestures on themselves.</summary>
    [Fact]
    public void APhoneCanShowOnlyGesturesOfItsOwnPlayer()
    {
        table.Server.Use(new Gestures(["emoji 7"]));
        table.Ask(new MasterJobGoToLastDay([]));
        // Each of these claims a wrong applier or aims at another player, and setting self to
        // false doesn't make the last one valid.
        Gesture("Like", applier: "player-2");
        Gesture("Like", on: 2, applier: "player-2");
        Gesture("Like", on: 2);
        Gesture("Like", on: 2, self: false);
        // Refused are effects that belong to the game, an emoji that isn't in the list given to
        // Gestures, and names that are empty or far too long.
        foreach (var name in new[] { "", "FreezeActions", "Vote", "MafiaSimple", "Reporter", "Doctor - Sr", "emoji 8", new('x', 10_000) }) Gesture(name);
        Everywhere("");

        Gesture("Like", time: 1e9f);
        Everywhere("Like on 1");
        // A new gesture replaces the one before. The phone's time isn't taken as it is: neither a
        // billion seconds nor NaN keeps a mark beyond the 25 seconds below.
        Gesture("emoji 7", time: float.NaN);
        Everywhere("emoji 7 on 1");
        table.Clock.Run(25);
        Everywhere("");

        Mark(table.Phones[0], effects =>
        {
            effects.AddDurableStatusEffect(new("player-1", StatusEffectsData.DISCONNECT, 20, Group), SyncInfo.Everybody);
            effects.AddDurableStatusEffect(new("player-2", "Cover", 20, Group), SyncInfo.Everybody);
        });
        Gesture("Like", time: 20);
        // Only Like goes: Disconnect has the right applier but is no gesture, and Cover was
        // applied by player-2.
        foreach (var name in new[] { "Disconnect", "Cover", "Like" }) Gesture(name, command: CommandNames.RemoveStatusDurableEffect);
        Everywhere("Disconnect on 1, Cover on 1");
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void TheSpeakersMarksOnOthersLastUntilTheNextTurn()
    {
        void Speak(string id)
        {
            table.Server.Run(() => table.Server.Scenes.Find<MasterWorkerTurnManager>()!
                .TurnToSpeak(Seat(table.Server, id), 30, 0, "", false, false, endAfterTimesUp: false).Detach(this));
            table.Clock.Run(0.5);
        }

        Speak("player-2");
        Gesture("Target", on: 3, self: false);
        Everywhere("");
        Speak("player-1");
        Gesture("Target", on: 3, self: false);
        // The speaker can mark others but can't show a gesture on himself, so Like is missing from
        // the next check.
        Gesture("Like");
        // He could earn points by covering himself.
        Gesture("Cover", self: false);
        Everywhere("Target on 3");
        // A speaker has one mark at a time: Cover takes Target off player-3 before its 5 seconds
        // are over. The next turn removes Cover when it is about a second old.
        Gesture("Cover", on: 4, self: false);
        Everywhere("Cover on 4");
        Speak("player-2");
        Everywhere("");
    }
}
