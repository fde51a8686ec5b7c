using Tarnwick.Look;
using Tarnwick.Match.Client;
using Tarnwick.Scenes;

namespace Tarnwick.Tests.Match.Client;

public class LeaveGameTests
{
    [Fact]
    public void LeavingNeedsAConfirmationUntilAnotherPlayerHasLeft()
    {
        var table = new Table(5, plays: true);
        GameProcess[] phones = [table.Phones[0].Process, table.Phones[1].Process];
        foreach (var phone in phones)
        {
            phone.Use(Controls.Theme);
            phone.Run(() => phone.The<Screen>().Resize(new(450, 1000)));
            phone.Scenes.Define(LobbyScene.Name, LobbyScene.Compose);
        }
        table.JoinAll();

        bool Leaves(GameProcess phone, string button)
        {
            phone.Do(() => phone.The<Input>().TapOn(phone.Scenes.All<Button>().Single(shown => shown.Name == button || shown.Text == button)));
            table.Clock.Run(2);
            return phone.Scenes.Active?.Name == LobbyScene.Name;
        }

        Assert.False(Leaves(phones[0], "Leave"));
        Assert.False(Leaves(phones[0], "نه، می‌مانم"));
        Assert.False(Leaves(phones[0], "Leave"));
        Assert.True(Leaves(phones[0], "می‌روم"));

        Assert.True(table.Clock.Until(() => phones[1].Scenes.Find<MasterWorkerSafeToLeave>()!.GameIsSafeToLeave, 200));
        Assert.True(Leaves(phones[1], "Leave"));
        table.Clock.Run(200);
        var leavers = table.Ask(new MasterJobGetLeavedGames()).LeavedPlayers;
        Assert.Equal([(table.Phones[0].Id, false), (table.Phones[1].Id, true)], leavers.Select(static leaver => (leaver.UniqId, leaver.Excused)));

        PlayerDetails[] result = [];
        table.Phones[2].Process.Run(() => MasterBroadcast.SubscripBroadcast(this, (PostGameProcessEvent over) => result = over.PlayerDetails[PlayerTypeEnum.InGame]));
        table.Ask(new MasterJobGameOver(TeamNames.Citizen, true));
        table.Clock.Run(1);
        Assert.Equal([table.Phones[0].Id], result.Where(static player => player.Left).Select(static player => player.UniqId));
        Assert.Empty(table.Errors);
    }

    /// <summary>A question is open when leaving becomes harmless, so its warning would be wrong.</summary>
    [Theory]
    [InlineData("LeaveGame", "death")]
    [InlineData("LeaveGame", "end")]
    [InlineData("LeaveGame", "lost connection")]
    [InlineData("PlayAgain", "end")]
    public void TheQuestionGoesWithItsReason(string question, string reason)
    {
        var table = new Table(5);
        var phone = table.Phones[0];
        phone.Process.Run(() => phone.Process.The<Screen>());
        table.JoinAll();
        table.Deal(TeamNames.Mafia, TeamNames.Citizen, TeamNames.Citizen, TeamNames.Citizen, TeamNames.Citizen);
        bool IsAsked() => phone.Process.Scenes.All<PopupGroup>().Any(group => group.Request?.GetPopupName() == question);
        phone.Process.Run(() =>
        {
            if (question == "PlayAgain") phone.Process.Scenes.Find<MasterWorkerLeaveGameHud>()!.AskToPlayAgain(static () => { });
            else phone.Process.The<Input>().KeyDown(Key.Escape);
        });
        Assert.True(IsAsked());

        if (reason == "death") table.Ask(new MasterJobRemovePlayer(phone.Id));
        else if (reason == "end") table.Ask(new MasterJobGameOver(TeamNames.Citizen, true));
        else table.Network.Cut(phone.Process);
        Assert.True(table.Clock.Until(() => !IsAsked(), 60));
        Assert.False(IsHeldBack(phone.Process));
        Assert.Empty(table.Errors);
    }

    /// <summary>With the host's window, the table ends for everybody. His friends only leave it.</summary>
    [Theory]
    [InlineData(true, "CloseGame")]
    [InlineData(false, "LeaveGame")]
    public void ClosingTheWindowAsksOnceEachTime(bool isHost, string question)
    {
        var table = new Table(2);
        var phone = table.Phones[0].Process;
        phone.Use(new OriginAddress("192.0.2.7", 9500, isHost));
        phone.Run(() => phone.The<Screen>());
        table.JoinAll();

        void Answer(string text)
        {
            table.Clock.Run(1);
            phone.Do(() => phone.The<Input>().TapOn(phone.Scenes.All<Button>().Single(shown => shown.Text == text)));
        }

        Assert.True(IsHeldBack(phone));
        Assert.False(IsHeldBack(phone));
        table.Clock.Run(1);
        Assert.Contains(phone.Scenes.All<PopupGroup>(), group => group.Request?.GetPopupName() == question);
        phone.Do(() => phone.The<Input>().KeyDown(Key.Escape));
        Assert.True(IsHeldBack(phone));
        Answer("نه، می‌مانم");
        Assert.True(IsHeldBack(phone));
        Assert.Null(phone.ExitCode);
        Answer("می‌روم");
        Assert.Equal(0, phone.ExitCode);
        Assert.Empty(table.Errors);
    }

    /// <summary>Whether the player is asked first when he closes the window.</summary>
    static bool IsHeldBack(GameProcess phone)
    {
        var isAsked = false;
        phone.Do(() => isAsked = phone.Scenes.Find<IAsksBeforeClosing>()!.AskBeforeClosing());
        return isAsked;
    }
}
