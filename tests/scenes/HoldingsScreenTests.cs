using System.Numerics;
using Tarnwick.Match.Client;
using Tarnwick.Tests.Match;
using Tarnwick.Tests.Match.Scripting;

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
    public void TouchesSelectAnAbilityAndOneOfItsAllowedTargets()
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

        // The only ability is selected by itself. Whoever then touches it wants to use it. Another touch closes its targets, and the next opens them again.
        table.Table.Clock.Run(11);
        Assert.NotEmpty(Targets);
        Touch(icon.Name);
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

    /// <summary>The card would cover the abilities.</summary>
    [Fact]
    public void AnOpenCardClosesWhenTheNightBeginsForWhoeverCanAct()
    {
        table.Do(() => table.Role("player-2").FindWorker<WorkerAbility>()!.Add(ScriptedTable.Shot));
        table.Table.Clock.Run(11);
        Me.Run(Me.Scenes.Find<UiContentCharacterCard>()!.DetailsAsked!);
        table.Table.Clock.Run(1);
        Assert.NotNull(Me.Scenes.Find<RolesView>());
        table.Table.Ask(new MasterJobGoNight(60, true));
        table.Table.Clock.Run(1);
        Assert.Null(Me.Scenes.Find<RolesView>());
        Assert.Empty(table.Table.Errors);
    }

    [Fact]
    public void TheRoleCardOpensTheExtraRulesIfThereAreAny()
    {
        var addons = table.Table.Server.Scenes.Find<MasterWorkerAddons>()!;
        table.Table.Clock.Run(1);
        var roles = Me.Scenes.Find<RolesView>()!;
        Assert.False(roles.addonPanelButton.IsActive);

        table.Do(() => addons.AddAddon("Extra").Detach("test"));
        Touch("Add-ons");
        var rules = Me.Scenes.Find<AddonsView>()!;
        Assert.Contains(rules.Below<Label>(), static label => label.Text == "Extra");
        Touch(rules.buttonClose.Name);
        Touch(roles.buttonClose.Name);
        Touch("Add-on Extra");
        Assert.True(rules.IsVisible);

        table.Do(() => addons.RemoveAddon("Extra"));
        Assert.Equal((ViewState.Hidden, false), (rules.State, roles.addonPanelButton.IsActive));
        Assert.Empty(table.Table.Errors);
    }

    [Fact]
    public void AReturningPhoneShowsExistingBuffsAndAddOns()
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

    /// <summary>The player's two other rows are empty, and leave no gap.</summary>
    [Fact]
    public void ABuffIsInTheRowThatItsScriptNamesAndNeedsNoMoreRoomThanAnyMark()
    {
        table.Do(() => table.Player("player-3").FindWorker<WorkerBuff>()!.Add(ScriptedTable.Gag, ["player-2"]));
        Me.Do(() =>
        {
            var buff = Marked.Single().Below<UiContentStatusEffect>().Single();
            buff.LayoutNow();
            Assert.Equal(("Primary", buff.Rect.Size), (buff.Parent!.Name, ((Widget)buff.Parent.Parent!).Rect.Size));
        });
    }

    /// <summary>The joker's mask would tell his role to whoever looks over his shoulder.</summary>
    [Fact]
    public void AMarkThatTellsTheRoleIsHiddenWithTheCard()
    {
        table.Do(() => table.Player("player-2").FindWorker<WorkerBuff>()!.Add(ScriptedTable.Mask, ["player-2"]));
        foreach (var status in new[] { ShowStatus.Hide, ShowStatus.Show })
        {
            Me.Run(() => Me.Scenes.Find<MasterWorkerCharacterHud>()!.RoleCardStatusChange(status));
            Assert.Equal(status == ShowStatus.Show ? 1 : 0, ((Widget)Marked.Single().Below<UiContentStatusEffect>().Single().Parent!).Opacity);
        }
    }

    [Fact]
    public void BuffsKeepOffTheFaceInTheMiddle()
    {
        Me.Run(() => Me.The<Screen>().Resize(new(1280, 800)));
        var speaker = table.Table.Ask(new MasterJobGetPlayer("player-1")).Player!;
        table.Do(() =>
        {
            foreach (var id in new[] { "player-3", "player-4" }) table.Player(id).FindWorker<WorkerBuff>()!.Add(ScriptedTable.Gag, ["player-2"]);
            MasterJobManager.DoJob(new MasterJobTurnToPlayer(
                TurnTitle.Defense, [speaker], 60, 1, "", ChallengePermision: false, ShowDirection: false, CommunicationAction: true)).Detach(this);
        });
        Assert.True(table.Table.Clock.Until(() => Me.Scenes.All<SeatView>().Any(static seat => seat.Forward == 1), 3));
        table.Table.Clock.Run(.5);
        Me.Do(() =>
        {
            var face = Me.Scenes.All<SeatView>().Single(static seat => seat.Forward == 1);
            face.LayoutNow();
            var buffs = Marked.Select(static seat => seat.Below<UiContentStatusEffect>().Single()).ToArray();
            Assert.Equal(2, buffs.Length);
            Assert.All(buffs, buff => Assert.False(buff.Drawn().Meets(new(face.OnCanvas.Centre - new Vector2(75, 120), new(150, 160)))));
        });
        Assert.Empty(table.Table.Errors);
    }

    [Fact]
    public void AnAddOnsTextShowsItsVariables() => Me.Do(() =>
    {
        var names = new NameVariables { ["Runs"] = 1 };
        var addon = new Template<Addon>("Extra", () => new() { Components = [new LocalNameVariables { Values = names }, new Addon()] }).Copy();
        var card = new AddonCard(new(addon, []), new() { title = "اضافه", text = "{Runs} بار" });
        names["Runs"] = 2;
        Assert.Contains(card.Below<Label>(), static label => label.Text == "2 بار");
    });

    /// <summary>Each phone's player touches the first ability that he can use, and then the first target.</summary>
    [Fact]
    public void ANightOfTheScriptedMatchIsPlayedByTouches()
    {
        var match = new Table(Night.Deck.Roles.Length, plays: true, change: static match => match with { SetupName = "Hybird", Deck = Night.Deck.Write() });
        foreach (var phone in match.Phones)
        {
            phone.Process.FramesASecond = 15;
            phone.Process.Run(static () => GameProcess.Current.The<Screen>());
        }
        match.JoinAll();
        AbilityIcon[] Shown() => [.. match.Phones.SelectMany(static phone => phone.Process.Scenes.All<AbilityIcon>())];
        // Searching seven screens in each frame of a day would take too long.
        while (match.Clock.Time < 1200 && Shown().Count(static icon => icon.State == AbilityState.Ready) < 6) match.Clock.Run(.5);
        Assert.Equal(6, Shown().Count(static icon => icon.State == AbilityState.Ready));

        foreach (var phone in match.Phones)
        {
            if (phone.Process.Scenes.All<AbilityIcon>().LastOrDefault() is not { } icon) continue;
            if (!icon.IsSelected) Tap(icon);
            if (phone.Process.Scenes.All<UiContentTarget>().FirstOrDefault() is { } target) Tap(target);
            void Tap(Button button)
            {
                phone.Process.Run(() => phone.Process.The<Input>().TapOn(button));
                match.Clock.Run(.7);
            }
        }

        Assert.Equal(4, Shown().Count(static icon => icon.Target is not null));
        Assert.DoesNotContain(Shown(), static icon => icon.State == AbilityState.Ready);
        // The two Mafia members see each other's roles.
        Assert.Equal(2, match.Phones.Sum(static phone => phone.Process.Scenes.All<SeatView>().Count(static seat => seat.Role.Length > 0)));
        Assert.Empty(match.Errors);
    }
}
