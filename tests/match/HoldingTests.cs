namespace Tarnwick.Tests.Match;

/// <summary>Who is told what scripts give to players, and what it does.</summary>
public class HoldingTests
{
    readonly ScriptedTable table = new();

    static readonly string[] second = ["player-2"];

    /// <summary>For each kind: how the server gives it to the second player and takes it away, and how many of it a phone sees.</summary>
    (string Kind, Action Give, Action Take, Func<int, int?> Count)[] Kinds()
    {
        var (player, role) = (table.Player("player-2"), table.Role("player-2"));
        table.Do(() => table.Table.Server.Scenes.Find<MasterWorkerBelongs>()!.CreateBelongs(new BelongsCreateInfo("Team", "Night")));
        var team = table.Table.Server.Scenes.Find<MasterWorkerBelongs>()!.FindBelongs("Team", "Night")!;
        var addons = table.Table.Server.Scenes.Find<MasterWorkerAddons>()!;
        return
        [
            ("stat", () => role.FindWorker<WorkerStat>()!.Add(ScriptedTable.Shots, second), () => role.FindWorker<WorkerStat>()!.Remove("Shots"),
                phone => table.WorkerOn<WorkerStat>(phone, role)?.Count),
            ("buff", () => player.FindWorker<WorkerBuff>()!.Add(ScriptedTable.Mark, second), () => player.FindWorker<WorkerBuff>()!.Remove("Mark"),
                phone => table.WorkerOn<WorkerBuff>(phone, player)?.Count),
            ("ability", () => role.FindWorker<WorkerAbility>()!.Add(ScriptedTable.Shot), () => role.FindWorker<WorkerAbility>()!.Remove("Shot"),
                phone => table.WorkerOn<WorkerAbility>(phone, role)?.Count),
            ("team", () => player.FindWorker<WorkerBelongs>()!.Add(team, second), () => player.FindWorker<WorkerBelongs>()!.Remove("Team", "Night"),
                phone => table.WorkerOn<WorkerBelongs>(phone, player)?.Count),
            ("score", () => player.FindWorker<WorkerHyBirdScore>()!.Add(new("Hit", 2, "Shot", second), 8),
                () => player.FindWorker<WorkerHyBirdScore>()!.Remove("Hit"), phone => table.WorkerOn<WorkerHyBirdScore>(phone, player)?.Count),
            ("add-on", () => addons.AddAddon("Extra").Detach("test"), () => addons.RemoveAddon("Extra"),
                phone => table.Table.Phones[phone].Process.Scenes.Find<MasterWorkerAddons>()!.GetAllActiveAddons().Length),
        ];
    }

    [Fact]
    public void GainsAndLossesAreSentOnlyToTheirAudience()
    {
        var kinds = Kinds();
        foreach (var (kind, give, take, count) in kinds)
        {
            table.Do(give);
            Assert.Equal((kind, 1, 0), (kind, count(1), count(0) ?? 0));
            table.Do(take);
            Assert.Equal((kind, 0), (kind, count(1)));
        }
        Assert.Equal(second, table.Told.Distinct());

        foreach (var kind in kinds) table.Do(kind.Give);
        table.Table.Restart(1).Join();
        table.Table.Clock.Run(4);
        foreach (var (kind, _, _, count) in kinds) Assert.Equal((kind, 1), (kind, count(1)));
        Assert.Equal(2, table.WorkerOn<WorkerStat>(1, table.Role("player-2"))!.GetValueStat("Shots"));
        Assert.Equal(2, table.WorkerOn<WorkerHyBirdScore>(1, table.Player("player-2"))!.GetAllTotalData().Single().TotalScore);
        Assert.Empty(table.Table.Errors);
    }

    [Theory]
    [InlineData(3, 2, 5)]
    [InlineData(0, 2, -7)]
    [InlineData(1, 2, -1)]
    public void AStatStaysWithinItsBounds(float expected, float start, float change)
    {
        var role = table.Role("player-2");
        var stats = role.FindWorker<WorkerStat>()!;
        table.Do(() =>
        {
            stats.IncreaseValueStat("Shots", 1, second);
            stats.Add(ScriptedTable.Shots, second);
            Assert.Equal(start, stats.GetValueStat("Shots"));
            stats.IncreaseValueStat("Shots", change, second);
            stats.Add(ScriptedTable.Shots, second);
        });
        Assert.Equal((1, expected), (stats.Count, stats.GetValueStat("Shots")));
        Assert.Equal(expected, table.WorkerOn<WorkerStat>(1, role)!.GetValueStat("Shots"));

        table.Do(() => stats.SetValueStat("Shots", 1, ["player-1", "player-2"]));
        Assert.Equal(second, table.Told.Distinct());
    }

    [Fact]
    public void BuffsCanSilenceExpireAndPreventDeath()
    {
        var player = table.Player("player-2");
        var (buffs, voice, life) = (player.FindWorker<WorkerBuff>()!, player.FindWorker<WorkerCommunicate>()!, player.FindWorker<WorkerDie>()!);
        table.Do(() => voice.Change(mute: false));
        Assert.False(voice.IsMute);

        table.Do(() => Assert.Same(buffs.Add(ScriptedTable.Gag, second), buffs.Add(ScriptedTable.Gag, [])));
        table.Table.Clock.Run(1);
        Assert.True(voice.IsMute);
        Assert.Equal(1, table.WorkerOn<WorkerBuff>(1, player)!.Count);
        table.Table.Clock.Run(6);
        Assert.False(voice.IsMute);
        Assert.Equal(0, table.WorkerOn<WorkerBuff>(1, player)!.Count);

        table.Do(() => buffs.Add(ScriptedTable.Shield, []));
        table.Do(() => Assert.False(life.Die()));
        Assert.Equal("death", ScriptedTable.Core(table.Table.Server).Names()!["Failed"]);
        table.Do(() => buffs.Remove("Shield"));
        table.Do(() => Assert.True(life.Die()));
    }

    [Fact]
    public void OnlyPublicVariablesAreMirrored()
    {
        NameVariables Names(GameProcess process) => ScriptedTable.Core(process).Names()!;
        table.Do(() => Names(table.Table.Server)["Secret"] = "Ava");
        Assert.Empty(table.Told);
        table.Do(() => Names(table.Table.Server)["Day"] = 2);
        Assert.Equal(4, table.Told.Distinct().Count());
        foreach (var phone in table.Table.Phones) Assert.Equal((2, false), (Names(phone.Process).Get<int>("Day"), Names(phone.Process).Exists("Secret")));
    }

    [Fact]
    public void AnAddonRunsForItsAudienceAndObeysOnlyThem()
    {
        var addons = table.Table.Server.Scenes.Find<MasterWorkerAddons>()!;
        table.Do(() => addons.AddAddon("Extra").Detach("test"));
        table.Do(() => addons.ExecuteAddon("Extra"));
        int Runs(int phone) =>
            table.Table.Phones[phone].Process.Scenes.Find<MasterWorkerAddons>()!.FindAddon("Extra")?.AddonSceneObject.Names()!.Get<int>("Runs") ?? 0;
        Assert.Equal((0, 1), (Runs(0), Runs(1)));

        foreach (var phone in table.Table.Phones.Skip(1))
        {
            phone.Send(CommandNames.AddOn, new("Addon-Name", "Extra"), new("Says", phone.Id));
            table.Table.Clock.Run(.5);
        }
        Assert.Equal("player-2", ScriptedTable.Core(table.Table.Server).Names()!["Failed"]);
    }

    [Fact]
    public void ScriptsSkipSilencedPlayersAndRemoveMarks()
    {
        ListVariables speakers = ["player-1", "player-2", "player-3"], all = ["player-1", "player-2", "player-3", "nobody"];
        var (silent, roles) = (table.Player("player-2"), all.OfType<string>().SkipLast(1).ToDictionary(static id => id, id => table.Role(id)));
        var spared = (roles["player-3"] as EntityBaseCharacter)!.Character.characterName;
        Run(
            new InstructionAddBuffToEntity { m_Entity = silent.TargetObject, m_Buff = ScriptedTable.Gag },
            new InstructionFilterLocalListByOnTurnedSpeakBuffEntity { m_LocalList = speakers },
            new InstructionAddBuffToLocalListWithIgnoreRoleFilter { m_LocalList = all, m_Buff = ScriptedTable.Mark, ignoreRoles = [spared] },
            new InstructionAddCustomBuffWithRoleIdToListControllerIds { m_LocalList = all, m_Buffs = new() { [spared] = ScriptedTable.Shield } });
        Assert.Equal(["player-1", "player-3"], speakers);
        Assert.Equal(["Gag", "Mark"], Buffs("player-2"));
        Assert.Equal(["Shield"], Buffs("player-3"));

        Run(new InstructionRemoveBuffsWithBuffType { m_Entity = silent.TargetObject, m_Type = "Day" });
        Assert.Equal(["Gag"], Buffs("player-2"));
        Assert.Empty(table.Table.Errors);

        void Run(params Instruction[] script) => table.Do(() =>
        {
            InstructionList list = [.. script];
            list.Start(new(), (EntityPlayer)silent);
        });
        string[] Buffs(string id) => [.. table.Player(id).FindWorker<WorkerBuff>()!.GetAll().Select(static buff => buff.Id)];
    }
}
