using Tarnwick.Match.Client;
using Tarnwick.Tests.Match;

namespace Tarnwick.Tests.Scenes;

public class HoldingsScreenTests
{
    readonly ScriptedTable table = new(watched: 1);

    GameProcess Me => table.Table.Phones[1].Process;
    string[] Targets => [.. Me.Scenes.All<UiContentTarget>().Select(static target => target.Name).Order()];
    IEnumerable<SeatView> Marked => Me.Scenes.All<SeatView>().Where(static seat => seat.Below<UiContentStatusEffect>().Any());
    string[] Uses => [.. ScriptedTable.Core(table.Table.Server).List()!.Select(static use => (use as SceneObject).Names()!.Get<string>("Target-Id"))];

    void Touch(string button)
    {
        Me.Run(() => Me.The<Input>().TapOn(Me.Scenes.All<Button>().Single(known => known.Name == button)));
        table.Table.Clock.Run(.5);
    }

    [Fact]
    public void AnAbilityIsAimedByTouchesAtThoseOnlyWhomTheServerAccepts()
    {
        table.Do(() =>
        {
            table.Role("player-2").FindWorker<WorkerAbility>()!.Add(ScriptedTable.Shot);
            table.Player("player-4").FindWorker<WorkerDie>()!.Die();
        });
        Assert.Null(Me.Scenes.Find<AbilityIcon>());
        table.Table.Ask(new MasterJobGoNight(60, true));
        table.Table.Clock.Run(.5);
        var icon = Me.Scenes.Find<AbilityIcon>()!;
        Assert.Equal(AbilityState.Cooling, icon.State);
        Touch(icon.Name);
        Assert.Empty(Targets);

        // His only choice is offered to him; a touch puts it off, and another takes it up.
        table.Table.Clock.Run(11);
        Assert.NotEmpty(Targets);
        Touch(icon.Name);
        Assert.Empty(Targets);
        Touch(icon.Name);
        Assert.Equal(["Target player-1", "Target player-3"], Targets);
        Touch("Target player-3");
        Assert.Equal(["player-3"], Uses);
        Assert.Equal(("player-3", AbilityState.Cooling), (icon.Target, icon.State));
        Assert.Empty(Targets);

        table.Do(() => table.Role("player-2").FindWorker<WorkerAbility>()!.Remove("Shot"));
        Assert.Null(Me.Scenes.Find<AbilityIcon>());
        Assert.Empty(table.Table.Errors);
    }

    [Fact]
    public void TheRoleCardLeadsToTheExtraRulesWhereThereAreAny()
    {
        var addons = table.Table.Server.Scenes.Find<MasterWorkerAddons>()!;
        table.Table.Clock.Run(1);
        var roles = Me.Scenes.Find<RolesView>()!;
        Assert.False(roles.addonPanelButton.IsActive);

        table.Do(() => addons.AddAddon("Extra").Detach("test"));
        Touch("Add-ons");
        var rules = Me.Scenes.Find<AddonsView>()!;
        Assert.Contains(rules.Below<Label>(), static label => label.Text == "Extra");

        table.Do(() => addons.RemoveAddon("Extra"));
        Assert.Equal((ViewState.Hidden, false), (rules.State, roles.addonPanelButton.IsActive));
        Assert.Empty(table.Table.Errors);
    }

    [Fact]
    public void WhoeverComesBackSeesTheBuffsAndAddOnsThatWereThereBefore()
    {
        string[] me = ["player-2"];
        table.Do(() =>
        {
            table.Player("player-3").FindWorker<WorkerBuff>()!.Add(ScriptedTable.Shield, me);
            table.Player("player-3").FindWorker<WorkerBuff>()!.Add(ScriptedTable.Gag, me);
            table.Table.Server.Scenes.Find<MasterWorkerAddons>()!.AddAddon("Extra").Detach("test");
        });
        Assert.Equal("player-3", Marked.Single().Player.ConnectionId);

        var again = table.Table.Restart(1);
        again.Process.Run(static () => GameProcess.Current.The<Screen>());
        again.Join();
        table.Table.Clock.Run(2);
        Assert.Equal("player-3", Marked.Single().Player.ConnectionId);
        Assert.Equal(["Extra"], again.Ask(new MasterJobGetAllAddonInfos()).AddonInfos);

        table.Table.Clock.Run(5);
        table.Do(() => table.Table.Server.Scenes.Find<MasterWorkerAddons>()!.RemoveAddon("Extra"));
        Assert.Empty(Marked);
        Assert.Empty(again.Ask(new MasterJobGetAllAddonInfos()).AddonInfos);
        Assert.Empty(table.Table.Errors);
    }
}
