using Tarnwick.Look;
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
        Assert.Empty(table.Errors);
    }
}
