using Tarnwick.Look;
using Tarnwick.Match.Client;

namespace Tarnwick.Tests.Match.Scripting;

/// <summary>The second day of a table of seven: the godfather calls the doctor to a duel.</summary>
public class DuelTests
{
    readonly Night night = new();
    readonly List<string> heard = [], read = [];

    public DuelTests()
    {
        Table.Server.Run(() => MasterBroadcast.SubscripBroadcast(this, (SetPlayerRequestEvent told) => heard.Add($"{told.Request?.GetType().Name}")));
        foreach (var phone in new[] { "Godfather", "Doctor" }.Select(night.Phone)) phone.Process.Run(() => phone.Process.The<Screen>());
        foreach (var phone in new[] { "Godfather", "Doctor", "Detective" }.Select(night.Phone))
            phone.Process.Run(() => MasterBroadcast.SubscripBroadcast(this, (EventReceivedPopupRequest told) => read.AddRange(told.RTexts)));
        Assert.True(night.Evening.Reach("Talk"));
        Table.Clock.Run(3);
        night.Do("Godfather Duel Doctor");
    }

    Table Table => night.Evening.Table;

    void Answer(CommandNames answer, string caller = "Godfather") => night.Phone("Doctor").Send(
        answer, new("EntityId", night.Evening.Entity(night.Roles[caller])), new("ControllerId", night.Roles[caller]),
        new("RequestAcceptor", night.Roles["Doctor"]));

    [Fact]
    public void AnAcceptedDuelSendsBothPlayersToDefence()
    {
        // He answers in a later speech.
        var speaker = night.Evening.Speaker;
        Assert.True(Table.Clock.Until(() => night.Evening.Speaker != speaker, 100));
        Answer(CommandNames.AcceptPlayerRequest);
        Table.Clock.Run(1);
        string Name(string role) => Table.Ask(new MasterJobGetPlayer(night.Roles[role])).Player!.DisplayName;
        Assert.Equivalent(
            new[]
            {
                $"{Name("Doctor")} دوئل با تو را پذیرفت. هر دو امروز از خودتان دفاع می‌کنید.",
                $"دوئل با {Name("Godfather")} را پذیرفتی. هر دو امروز از خودتان دفاع می‌کنید.",
                $"{Name("Doctor")} دوئل با {Name("Godfather")} را پذیرفت. هر دو امروز از خودشان دفاع می‌کنند.",
            },
            read.Where(static text => text.Contains("پذیرفت", StringComparison.Ordinal)), strict: true);
        Assert.True(night.Evening.Reach("LastVote"));
        Assert.Equal(new[] { "Godfather", "Doctor" }.Select(role => night.Roles[role]), night.Spoke.TakeLast(2));

        // Each player can do it once, and on the next day nothing of it is left.
        Assert.True(night.Evening.Reach("Talk"));
        night.Do("Godfather Duel Doctor");
        Assert.Equal(1, heard.Count(static request => request == "PlayerDualRequest"));
        Assert.True(night.Evening.Reach("Vote"));
        Assert.True(night.Evening.Reach("Night"));
        Assert.Equal("Night", night.Evening.States[^1]);
        Assert.DoesNotContain("Defence", night.Evening.States.Skip(night.Evening.States.LastIndexOf("Vote")));
        Assert.Empty(Table.Errors);
    }

    /// <summary>The caller has left before the other player answers, or both leave after it.</summary>
    [Theory]
    [InlineData("Godfather", "")]
    [InlineData("", "Godfather Doctor")]
    public void NobodyDefendsHimselfForADuelWithoutPlayers(string before, string after)
    {
        void Leave(string roles)
        {
            foreach (var role in roles.Split(' ', StringSplitOptions.RemoveEmptyEntries))
                Table.Ask(new MasterJobForceLeaveOnePlayer(night.Roles[role], LeaveReasons.Moderator));
        }

        Leave(before);
        Answer(CommandNames.AcceptPlayerRequest);
        Table.Clock.Run(1);
        Leave(after);
        Assert.True(night.Evening.Reach("Night"));
        Assert.DoesNotContain("Defence", night.Evening.States);
    }

    /// <summary>Whichever comes first, the speaker can grant the challenge, and the other player can answer.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoeverAlsoAsksForAChallengeKeepsHisDuel(bool duelFirst)
    {
        var caller = duelFirst ? "Godfather" : "Silencer";
        void Challenge() => night.Phone(caller).Send(CommandNames.ChallengeRequest, new CustomDynamicData("ControllerId", night.Roles[caller]));
        var (speaker, others) = (night.Evening.Speaker, new[] { "Doctor", caller }.Select(role => night.Roles[role]));
        Assert.True(Table.Clock.Until(() => night.Evening.Speaker != speaker && !others.Contains(night.Evening.Speaker), 200));
        Table.Clock.Run(2);
        Challenge();
        Table.Clock.Run(1);
        if (!duelFirst) night.Do($"{caller} Duel Doctor");
        // In the last speech of a day, a question that waits for the next one would never be asked.
        Assert.Equal(duelFirst ? "ChallengeRequest" : "PlayerDualRequest", heard[^1]);

        speaker = night.Evening.Speaker;
        Table.Phones.First(phone => phone.Id == speaker).Send(
            CommandNames.AcceptPlayerRequest, new("EntityId", night.Evening.Entity(night.Roles[caller])), new("RequestAcceptor", speaker!));
        Assert.True(Table.Clock.Until(() => night.Evening.Speaker is { } next && next != speaker, 100));
        Assert.Equal(night.Roles[caller], night.Evening.Speaker);
        Answer(CommandNames.AcceptPlayerRequest, caller);
        Table.Clock.Run(1);
        Assert.Contains(read, static text => text.Contains("پذیرفت", StringComparison.Ordinal));
        Assert.Empty(Table.Errors);
    }

    /// <summary>A returning player's phone, with a screen.</summary>
    Phone Watched(string role, int width = 450, int height = 1000)
    {
        var phone = Table.Restart(Table.Phones.IndexOf(night.Phone(role)));
        phone.Process.Use(Controls.Theme);
        phone.Process.Run(() => phone.Process.The<Screen>().Resize(new(width, height)));
        phone.Join();
        return phone;
    }

    /// <summary>Phones show one request of a player at a time.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void APromisedVoteIsNotTakenForAGrantedChallengeNorTheReverse(bool challengeFirst)
    {
        var (called, caller) = (Watched("Doctor"), Watched("Godfather"));
        var speaker = night.Evening.Speaker;
        Assert.True(Table.Clock.Until(() => night.Evening.Speaker is { } next && next != speaker && next != called.Id && next != caller.Id, 200));
        speaker = night.Evening.Speaker;
        void Challenge() => caller.Send(CommandNames.ChallengeRequest, new CustomDynamicData("ControllerId", caller.Id));
        Action[] steps = challengeFirst ? [Challenge, () => Answer(CommandNames.RejectPlayerRequest)] : [() => Answer(CommandNames.RejectPlayerRequest), Challenge];
        foreach (var step in steps)
        {
            Table.Clock.Run(1);
            step();
        }
        Table.Clock.Run(1);
        bool Shows(Phone phone, string text) => phone.Process.Scenes.All<Button>().Any(button => button.IsActive && !button.TouchPasses && button.Text == text);
        if (challengeFirst)
        {
            Table.Phones.First(phone => phone.Id == speaker).Send(
                CommandNames.AcceptPlayerRequest, new("EntityId", night.Evening.Entity(caller.Id)), new("RequestAcceptor", speaker!));
            Table.Clock.Run(1);
            Assert.True(Shows(called, "رأیم با تو"));
        }
        else
        {
            Answer(CommandNames.AcceptPlayerRequest);
            Table.Clock.Run(1);
            Assert.True(Shows(caller, "چالش خواستی"));
            Assert.True(Table.Clock.Until(() => night.Evening.Speaker != speaker, 100));
            Table.Clock.Run(1);
            Assert.Equal("PlayerVoteRequest", heard[^1]);
        }
        Assert.Empty(Table.Errors);
    }

    [Fact]
    public void AReturningPlayerIsNotAskedAgainForADuelThatHeAccepted()
    {
        Answer(CommandNames.AcceptPlayerRequest);
        Table.Clock.Run(1);
        var phone = Watched("Doctor");
        Table.Clock.Run(5);
        Assert.DoesNotContain(phone.Process.Scenes.All<Label>(), static label => label.Text.Contains("تو را به دوئل خوانده است", StringComparison.Ordinal));
    }

    [Fact]
    public void AChallengeDoesNotTakeTheQuestionAway()
    {
        var phone = Watched("Doctor");
        var speaker = night.Evening.Speaker;
        Assert.True(Table.Clock.Until(() => night.Evening.Speaker is { } next && next != speaker && next != night.Roles["Godfather"], 200));
        Table.Clock.Run(2);
        night.Phone("Godfather").Send(CommandNames.ChallengeRequest, new CustomDynamicData("ControllerId", night.Roles["Godfather"]));
        Table.Clock.Run(2);
        Assert.Equal("ChallengeRequest", heard[^1]);
        Assert.Contains(phone.Process.Scenes.All<Label>(), static label => label.Text.Contains("تو را به دوئل خوانده است", StringComparison.Ordinal));
    }

    [Fact]
    public void ADefendantIsToldToDefendHimself()
    {
        Answer(CommandNames.AcceptPlayerRequest);
        Table.Clock.Run(1);
        var phone = Watched("Doctor");
        Assert.True(night.Evening.Reach("Vote"));
        var texts = new HashSet<string>();
        Assert.True(Table.Clock.Until(() =>
        {
            texts.UnionWith(phone.Process.Scenes.All<Label>().Select(static label => label.Text));
            return phone.Process.Scenes.Find<TurnPanel>() is not null;
        }, 200));
        Assert.Contains(phone.Process.Scenes.Find<TurnPanel>()!.Below<Label>(), static label => label.Text == "از خودت دفاع کن!");
        Assert.DoesNotContain("کسی به دفاع نمی‌رود", texts);
    }

    [Fact]
    public void APromisedVoteIsSeenAndWithdrawnLikeTheChallengers()
    {
        Answer(CommandNames.RejectPlayerRequest);
        Table.Clock.Run(1);
        Answer(CommandNames.AcceptPlayerRequest);
        void Send(CommandNames command) => night.Phone("Godfather").Send(
            command, new CustomDynamicData("EntityId", night.Evening.Entity(night.Roles["Godfather"])));
        var isOpen = false;
        Table.Server.Run(() => MasterBroadcast.SubscripBroadcast(this,
            (StartVotingForSpecificPlayerEvent vote) => { isOpen = vote.ControllerId == night.Roles["Detective"]; }));
        Assert.True(Table.Clock.Until(() => isOpen, 1000));
        string[] Voters() => [.. night.Player("Detective").FindWorker<WorkerPlayerVote>()!.VoterList.Select(static voter => voter.ControllerId)];
        bool HandIsUp(string role) => night.Player(role).FindWorker<WorkerStatusEffect>()!.HaveStatusEffect(StatusEffectsData.VOTE);
        Send(CommandNames.PlayerAddVote);
        Table.Clock.Run(1);
        Assert.Equivalent(new[] { "Godfather", "Doctor" }.Select(role => night.Roles[role]), Voters(), strict: true);
        Assert.True(HandIsUp("Godfather") && HandIsUp("Doctor"));
        Send(CommandNames.PlayerRemoveVote);
        Table.Clock.Run(1);
        Assert.Empty(Voters());
        Assert.False(HandIsUp("Godfather") || HandIsUp("Doctor"));
        Assert.Empty(Table.Errors);
    }

    /// <summary>There is little room by day, and the buttons of the player's own turn take most of it.</summary>
    [Fact]
    public void AllPossibleOpponentsOfADuelCanBeTouched()
    {
        var phone = Watched("Detective");
        Assert.True(Table.Clock.Until(() => night.Evening.Speaker == phone.Id, 400));
        Table.Clock.Run(5);
        void Tap(Widget widget) => phone.Process.Do(() => phone.Process.The<Input>().TapOn(widget));
        Tap(phone.Process.Scenes.Find<AbilityIcon>()!);
        Table.Clock.Run(.5);
        var lowest = phone.Process.Scenes.All<UiContentTarget>().MaxBy(static target => target.OnCanvas.Centre.Y)!;
        var id = lowest.Name["Target ".Length..];
        Assert.Contains(phone.Process.Scenes.All<UiContentMiniPopup>(), static bubble => bubble.IsVisible);
        phone.Process.Do(() => Assert.All(phone.Process.Scenes.All<UiContentMiniPopup>(), static bubble =>
            Assert.InRange(bubble.Covered.Bottom, 0, bubble.Canvas!.Room.Y)));
        Tap(lowest);
        Table.Clock.Run(1);
        // The duel was explained before.
        Assert.DoesNotContain(phone.Process.Scenes.All<UiContentMiniPopup>(), static bubble => bubble.IsVisible);
        Assert.Equal(id, night.Player("Detective").FindWorker<WorkerPlayerRequest>()!.Request?.RequestAcceptor);
    }

    [Fact]
    public void TheExplanationOfADuelCoversNoButtonOfTheTurnInAWideWindow()
    {
        var phone = Watched("Detective", 1280, 800);
        Assert.True(Table.Clock.Until(() => night.Evening.Speaker == phone.Id, 400));
        Table.Clock.Run(5);
        phone.Process.Do(() => phone.Process.The<Input>().TapOn(phone.Process.Scenes.Find<AbilityIcon>()!));
        Table.Clock.Run(1);
        Assert.Contains(phone.Process.Scenes.All<UiContentMiniPopup>(), static bubble => bubble.IsVisible);
        phone.Process.Do(() => Assert.All(phone.Process.Scenes.Find<TurnPanel>()!.Below<Button>().Where(static button => button.IsActive), button =>
            Assert.Same(button, phone.Process.The<Input>().Under(button.Canvas!.ToScreen(button.OnCanvas.Centre)))));
    }

    [Theory]
    [InlineData(true, false, 3)]
    [InlineData(false, false, 2)]
    [InlineData(true, true, 2)]
    public void APlayerWhoRefusesADuelIsAskedForHisVote(bool givesIt, bool leaves, int votes)
    {
        Answer(CommandNames.RejectPlayerRequest);
        Table.Clock.Run(1);
        Assert.Equal("PlayerVoteRequest", heard[^1]);
        if (givesIt) Answer(CommandNames.AcceptPlayerRequest);
        Table.Clock.Run(1);
        if (leaves) Table.Ask(new MasterJobForceLeaveOnePlayer(night.Roles["Doctor"], LeaveReasons.TimeIsUp));
        // The godfather is one of the two who vote against the detective.
        var against = night.Evening.Entity(night.Roles["Detective"]);
        var counted = 0;
        Table.Server.Run(() =>
        {
            MasterBroadcast.SubscripBroadcast(this,
                (VoterAddedEvent vote) => { if (vote.Entity.EntityId == against) counted = Math.Max(counted, vote.Count); });
            MasterBroadcast.SubscripBroadcast(this, (StartVotingForSpecificPlayerEvent vote) =>
            {
                foreach (var role in vote.ControllerId == night.Roles["Detective"] ? ["Silencer", "Godfather"] : Array.Empty<string>())
                    night.Phone(role).Send(CommandNames.PlayerAddVote, new CustomDynamicData("EntityId", night.Evening.Entity(night.Roles[role])));
            });
        });
        Assert.True(night.Evening.Reach("Vote"));
        Assert.True(Table.Clock.Until(() => night.Evening.States[^1] != "Vote", 300));
        Assert.Equal(votes, counted);
        Assert.Empty(Table.Errors);
    }

    [Fact]
    public void APromisedVoteAlsoCountsInTheLastVoteOfTheDay()
    {
        Answer(CommandNames.RejectPlayerRequest);
        Table.Clock.Run(1);
        Answer(CommandNames.AcceptPlayerRequest);
        var isLastVote = false;
        Table.Server.Run(() => MasterBroadcast.SubscripBroadcast(this, (StartVotingForSpecificPlayerEvent vote) =>
        {
            if (vote.ControllerId != night.Roles["Detective"]) return;
            foreach (var role in isLastVote ? ["Godfather"] : (string[])["Godfather", "Silencer", "Joker"])
                night.Phone(role).Send(CommandNames.PlayerAddVote, new CustomDynamicData("EntityId", night.Evening.Entity(night.Roles[role])));
        }));
        Assert.True(night.Evening.Reach("LastVote"));
        isLastVote = true;
        Assert.True(night.Evening.Reach("Verdict"));
        Assert.Equivalent(new[] { "Godfather", "Doctor" }.Select(role => night.Roles[role]),
            night.Player("Detective").FindWorker<WorkerPlayerVote>()!.VoterList.Select(static voter => voter.ControllerId), strict: true);
        Assert.Empty(Table.Errors);
    }
}
