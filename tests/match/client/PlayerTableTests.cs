using Tarnwick.Look;
using Tarnwick.Match.Client;

namespace Tarnwick.Tests.Match.Client;

public class PlayerTableTests
{
    readonly Table table = new(5, plays: true);
    readonly Phone me;

    public PlayerTableTests()
    {
        me = table.Phones[0];
        me.Process.Use(Controls.Theme);
        me.Process.Run(() => me.Process.The<Screen>().Resize(new(450, 1000)));
        table.JoinAll();
    }

    [Fact]
    public void ANewRoleIsShownForAWhile_AndACardTurnedDownStaysSoOnTheServer()
    {
        Assert.True(table.Clock.Until(() => me.Process.Scenes.Find<RolesView>() is { State: ViewState.Visible }, 60));
        var (view, card) = (me.Process.Scenes.Find<RolesView>()!, me.Process.Scenes.Find<UiContentCharacterCard>()!);
        table.Clock.Run(2);
        Assert.True(view.card.IsFaceUp);
        table.Clock.Run(10);
        Assert.Equal(ViewState.Hidden, view.State);

        me.Process.Run(card.Press);
        table.Clock.Run(1);
        me.Process.Run(view.buttonHide.Press);
        table.Clock.Run(1);

        Assert.False(card.IsShown);
        var role = table.Server.Scenes.Find<MasterWorkerCharacters>()!.GetCharacterByUniqueId(me.Id)!;
        Assert.Equal(ShowStatus.Hide, role.FindWorker<WorkerPlayerCharacterStatus>()!.RoleCardStatus);
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void OnlyTheLastRequestHasTargets_AndNoneForTheDead()
    {
        var dead = table.Phones[1].Id;
        table.Clock.Await(table.Server, async () => await MasterJobManager.DoJob(new MasterJobRemovePlayer(dead)));
        table.Clock.Run(1);
        var touched = new List<string>();
        me.Process.Run(() =>
        {
            Ask("first");
            Ask("second");
        });
        table.Clock.Run(1);

        var targets = me.Process.Scenes.All<UiContentTarget>().ToArray();
        Assert.Equal(table.Phones.Skip(2).Select(static phone => $"Target {phone.Id}"), targets.Select(static target => target.Name).Order());
        me.Process.Run(targets[0].Press);
        Assert.Equal(["second"], touched);

        me.Process.Run(() => MasterBroadcast.Broadcast(new TurnSpeakPlayerEndEvent(me.Id, 0, false, false, false, TurnTitle.Speaking, 1)).Detach("test"));
        table.Clock.Run(1);
        Assert.Empty(me.Process.Scenes.All<UiContentTarget>());

        void Ask(string who) => MasterJobManager.DoJob(new MasterJobCreateTargets([me.Id], _ => touched.Add(who))).Detach("test");
    }
}
