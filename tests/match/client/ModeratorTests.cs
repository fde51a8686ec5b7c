using Tarnwick.Look;
using Tarnwick.Match.Client;

namespace Tarnwick.Tests.Match.Client;

public class ModeratorTests
{
    readonly Table table = new(6, seed: 3, match => match with { MatchType = MatchType.Party, WatchMenUniqIds = ["moderator"] }, plays: true);
    readonly Phone moderator;

    /// <summary>The moderator's phone and those of two players.</summary>
    readonly GameProcess[] phones;

    public ModeratorTests()
    {
        moderator = new(table, "moderator", "گرداننده", 99);
        moderator.Process.Run(() =>
        {
            PublicData.Instance.dataHandler.Add(PublicDataKeys.MedalId, 4);
            PublicData.Instance.dataHandler.Add(PublicDataKeys.MedalLevel, 1);
        });
        phones = [moderator.Process, table.Phones[0].Process, table.Phones[1].Process];
        foreach (var phone in phones)
        {
            phone.Use(Controls.Theme);
            phone.Run(() => phone.The<Screen>().Resize(new(450, 1000)));
        }
        table.JoinAll();
    }

    void Tap(string button)
    {
        moderator.Process.Do(() => moderator.Process.The<Input>().TapOn(moderator.Process.Scenes.All<Button>().First(shown => shown.Name == button)));
        table.Clock.Run(1);
    }

    bool IsNight(GameProcess phone) => table.Clock.Ask(phone, new MasterJobIsNight()).IsNight;

    /// <summary>The moderator comes while roles are dealt, and only sees his panel.</summary>
    [Fact]
    public void ALateModeratorControlsNightsTurnsAndVotes()
    {
        var microphones = new List<MasterJobSetEnablePlayerMicrophone>();
        Assert.True(table.Clock.Until(() => table.Ask(new MasterJobGetTurnedPlayerData()).Player is not null, 100));
        moderator.Join();
        table.Clock.Run(4);
        Assert.Equal([true, false, false], phones.Select(static phone => phone.Scenes.Find<RulingPanel>() is not null));
        // His buttons are explained once, one after the other.
        Assert.True(table.Clock.Until(() => moderator.Process.Scenes.All<UiContentMiniPopup>()
            .Any(static bubble => bubble.Below<Label>().Any(static label => label.Text == "ببین هر کس چه نقشی دارد.")), 30));
        table.Phones[0].Send(CommandNames.GoNight);
        table.Clock.Run(1);
        Assert.DoesNotContain(phones, IsNight);
        Tap("Night");
        Assert.All(phones, phone => Assert.True(IsNight(phone)));
        Tap("Day");
        Assert.DoesNotContain(phones, IsNight);
        // Or players would be promised in the first real night that they will be woken.
        Assert.Equal(0, table.Ask(new MasterJobDayDetail()).DayCount);

        table.Server.Do(() =>
        {
            MasterJobManager.RemoveSubscriptJob<MasterJobSetEnablePlayerMicrophone>();
            MasterJobManager.SubscriptJob<MasterJobSetEnablePlayerMicrophone>(this, microphones.Add);
        });
        var (third, fourth) = (Table.Id(3), Table.Id(4));
        Tap("Speak");
        Tap($"Target {third}");
        Assert.Contains(new(table.Ask(new MasterJobGetPlayer(third)).Player!.EntityId, true), microphones);

        // Without a vote there are no candidates to choose.
        Tap("Vote on");
        Assert.DoesNotContain(moderator.Process.Scenes.All<Button>(), static button => button.Name.StartsWith("Target", StringComparison.Ordinal));

        Assert.True(table.Clock.Until(() => table.Ask(new MasterJobIsVoteTime()).VoteTime, 2000));
        table.Clock.Run(4);
        Tap("Vote on");
        Tap($"Target {fourth}");
        Assert.All(phones, phone => Assert.Equal(fourth, phone.Scenes.Find<MasterWorkerPlayerVote>()!.VoteTarget?.Entity.ControllerId));

        // In a pause nobody is asked for a vote that wouldn't count.
        bool CanRestart() => moderator.Process.Scenes.Find<RulingPanel>()!.buttonResetVotes.Interactable;
        Assert.True(CanRestart());
        table.Ask(new MasterJobPauseRequest(60));
        Assert.True(table.Clock.Until(() => table.Ask(new MasterJobGetTimerDetail()).Tag == TimerTag.Extra, 60));
        Tap("Vote on");
        Assert.False(CanRestart());
        Assert.DoesNotContain(moderator.Process.Scenes.All<Button>(), static button => button.Name.StartsWith("Target", StringComparison.Ordinal));
        moderator.Send(CommandNames.SetVoteTarget, new("ControllerId", third), new("EntityId", table.Ask(new MasterJobGetPlayer(third)).Player!.EntityId));
        table.Clock.Run(1);
        Assert.DoesNotContain(phones, static phone => phone.Scenes.Find<VotePanel>() is not null);
        Assert.Empty(table.Errors);
    }

    /// <summary>His own panel lies below the names of the nearest two, where roles are shown otherwise.</summary>
    [Fact]
    public void AModeratorCanReadEverybodysRole()
    {
        moderator.Join();
        table.Clock.Run(4);
        var (phone, seats) = (moderator.Process, moderator.Process.Scenes.All<SeatView>().ToArray());
        phone.Do(() =>
        {
            phone.The<Screen>().ToPng();
            foreach (var seat in seats) seat.Role = "شهروند ساده";
        });
        table.Clock.Run(.5);
        phone.Do(() =>
        {
            phone.The<Screen>().ToPng();
            var orders = phone.Scenes.Find<RulingPanel>()!;
            Assert.Equal(6, seats.Length);
            Assert.All(seats, seat =>
            {
                var role = seat.Below<Label>().Single(label => label.Text == seat.Role);
                Assert.False(orders.Drawn().Holds(orders.Canvas!.FromScreen(role.Canvas!.ToScreen(role.Drawn().Centre))));
            });
        });
        Assert.Empty(table.Errors);
    }

    /// <summary>Nobody else could end his pause, or wake the players whom he has sent to sleep by day.</summary>
    [Fact]
    public void TheMatchGoesOnWithoutAModeratorWhoHasLeft()
    {
        bool IsPause() => table.Ask(new MasterJobGetTimerDetail()).Tag == TimerTag.Extra;
        Assert.True(table.Clock.Until(() => table.Ask(new MasterJobGetTurnedPlayerData()).Player is not null, 100));
        moderator.Join();
        table.Clock.Run(4);
        Tap("Night");
        moderator.Send(CommandNames.ActionSelect, new CustomDynamicData("ActionName", ActionsData.PAUSE_GAME_ACTION_NAME));
        Assert.True(table.Clock.Until(IsPause, 60));

        // He starts his program again, and is still awaited.
        table.Clock.Remove(moderator.Process);
        table.Clock.Run(20);
        var returned = new Phone(table, moderator.Id, "گرداننده", 98);
        returned.Join();
        table.Clock.Run(40);
        Assert.True(IsPause());

        table.Clock.Remove(returned.Process);
        table.Clock.Run(40);
        Assert.False(IsPause());
        Assert.True(table.Clock.Until(() => !IsNight(phones[1]), 10));
        Assert.Empty(table.Errors);
    }

    /// <summary>Otherwise he would be heard under the mark that he is muted, and couldn't be muted again.</summary>
    [Fact]
    public void WhoeverAModeratorMutesStaysMutedInHisTurn()
    {
        Player? Speaker() => table.Ask(new MasterJobGetTurnedPlayerData()).Player;
        bool IsMuted(string id) => table.Ask(new MasterJobGetPlayer(id)).Player!.Entity.FindWorker<WorkerCommunicate>()!.IsMute;
        Assert.True(table.Clock.Until(() => Speaker() is not null, 100));
        moderator.Join();
        table.Clock.Run(4);
        var first = Speaker()!;
        var ids = table.Ask(new MasterJobGetAllPlayers(true)).Players!.Select(static player => player.ConnectionId).ToList();
        var next = ids[(ids.IndexOf(first.ConnectionId) + 1) % ids.Count];

        void Punish(string action)
        {
            Tap("Penalties");
            Tap($"Action {action}");
            Tap($"Target {next}");
        }

        Punish(ActionsData.MUTE_PLAYER_ACTION_NAME);
        table.Server.Do(() => table.Server.Scenes.Find<MasterWorkerTurnManager>()!.CancelTurn(first));
        Assert.True(table.Clock.Until(() => Speaker()?.ConnectionId == next, 20));
        table.Clock.Run(5);
        Assert.True(IsMuted(next));
        Punish(ActionsData.UNMUTE_PLAYER_ACTION_NAME);
        Assert.False(IsMuted(next));
        Assert.Empty(table.Errors);
    }

    /// <summary>His choice has nothing to do with the turn that ends meanwhile.</summary>
    [Theory]
    [InlineData("Penalties", $"Action {ActionsData.MUTE_PLAYER_ACTION_NAME}")]
    [InlineData("Don't speak")]
    public void AModeratorGoesOnChoosingWhenATurnEnds(params string[] buttons)
    {
        bool MayChoose() => moderator.Process.Scenes.All<UiContentTarget>().Any();
        Assert.True(table.Clock.Until(() => table.Ask(new MasterJobGetTurnedPlayerData()).Player is not null, 100));
        moderator.Join();
        table.Clock.Run(4);
        Assert.True(table.Clock.Until(() => table.Ask(new MasterJobGetTimerDetail()) is { Tag: TimerTag.Turn, Timer: > 2 and < 5 }, 100));
        foreach (var button in buttons) Tap(button);
        Assert.True(MayChoose());
        Assert.True(table.Clock.Until(() => table.Ask(new MasterJobGetTurnedPlayerData()).Player is null, 20));
        table.Clock.Run(1);
        Assert.True(MayChoose());
        // Or the moderator could let the dead speak.
        table.Ask(new MasterJobRemovePlayer(Table.Id(5)));
        table.Clock.Run(1);
        Assert.Equal(5, moderator.Process.Scenes.All<UiContentTarget>().Count());
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void TheListOfModeratorsShowsTheirMedals()
    {
        moderator.Join();
        table.Clock.Run(4);
        var player = phones[1];
        player.Do(() => player.The<Input>().TapOn(player.Scenes.All<Button>().First(static shown => shown.Name == "Moderators")));
        table.Clock.Run(1);
        Assert.Contains(player.Scenes.Find<WatchMenView>()!.Below<Image>(), static image => image.Picture == "medals/detective-2");
        player.Do(() => player.The<Input>().KeyDown(Key.Escape));
        table.Clock.Run(1);
        Assert.Null(player.Scenes.Find<WatchMenView>());
    }

    [Fact]
    public void EverybodySeesAPauseAndAKick()
    {
        Assert.True(table.Clock.Until(() => table.Ask(new MasterJobGetTurnedPlayerData()).Player is not null, 100));
        moderator.Join();
        table.Clock.Run(4);
        // Without a pause there is nothing to continue, and the speaker's microphone stays as it is.
        var speaker = table.Ask(new MasterJobGetTurnedPlayerData()).Player!.Entity.FindWorker<WorkerCommunicate>()!;
        Assert.False(speaker.IsMute);
        moderator.Send(CommandNames.ActionSelect, new CustomDynamicData("ActionName", ActionsData.UNPAUSE_GAME_ACTION_NAME));
        table.Clock.Run(1);
        Assert.False(speaker.IsMute);
        table.Ask(new MasterJobPauseRequest(60));
        table.Ask(new MasterJobForceLeaveOnePlayer(Table.Id(5), LeaveReasons.Moderator));
        Assert.True(table.Clock.Until(() => table.Ask(new MasterJobGetTimerDetail()).Tag == TimerTag.Extra, 60));
        table.Clock.Run(5);

        bool Says(GameProcess phone, string text) => phone.Scenes.All<Label>().Any(label => label.Text == text);

        var left = $"{table.Ask(new MasterJobGetTimerDetail()).Timer:0}";
        Assert.All(phones, phone => Assert.True(phone.Scenes.Find<PausePanel>() is not null && Says(phone, left) && Says(phone, "اخراج")));
        var voice = moderator.Process.Scenes.All<ActionButton>().Single(static button => button.Name == $"Action {ActionsData.SET_MICROPHONE_ON_ACTION_NAME}");
        Tap(voice.Name);
        Assert.True(voice.IsOn);

        // A hint for players with a gun leaves his penalties open.
        Tap("Penalties");
        table.Ask(new MasterJobHighlightAction(ActionsData.CITITZEN_REALGUNSHOT_ACTION_NAME));
        table.Clock.Run(1);
        Assert.Contains(moderator.Process.Scenes.All<ActionButton>(), static button => button.Name == $"Action {ActionsData.KICK_PLAYER_ACTION_NAME}");
        string[] spared = [];
        moderator.Process.Do(() => MasterBroadcast.SubscripBroadcast(this, (ActionSelectEvent told) => { spared = told.IgnoreList; }));
        moderator.Send(CommandNames.ActionSelect, new CustomDynamicData("ActionName", ActionsData.UNDO_KICK_PLAYER_ACTION_NAME));
        table.Clock.Run(1);
        Assert.Equal(table.Phones.Select(static phone => phone.Id).Except([Table.Id(5)]), spared.Order());
        Assert.NotNull(moderator.Process.Scenes.All<Button>().Single(static target => target.Name.StartsWith("Target", StringComparison.Ordinal)));

        table.Ask(new MasterJobBreakTimer());
        table.Clock.Run(2);
        Assert.All(phones, phone => Assert.Null(phone.Scenes.Find<PausePanel>()));
        Assert.False(voice.IsOn);
        Assert.Empty(table.Errors);
    }
}
