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

    void Answer(CommandNames answer) => night.Phone("Doctor").Send(
        answer, new("EntityId", night.Evening.Entity(night.Roles["Godfather"])), new("ControllerId", night.Roles["Godfather"]),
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

    /// <summary>A returning player's phone, with a screen.</summary>
    Phone Watched(string role, int width = 450, int height = 1000)
    {
        var phone = Table.Restart(Table.Phones.IndexOf(night.Phone(role)));
        phone.Process.Use(Controls.Theme);
        phone.Process.Run(() => phone.Process.The<Screen>().Resize(new(width, height)));
        phone.Join();
        return phone;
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
