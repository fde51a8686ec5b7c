namespace Tarnwick.Tests.Match;

public class AbilityTests
{
    readonly ScriptedTable table = new();

    /// <summary>Targets of the ability uses that were granted.</summary>
    string[] Uses => [.. ScriptedTable.Core(table.Table.Server).List()!.Select(static use => (use as SceneObject).Names()!.Get<string>("Target-Id"))];

    void Give(string id, double wait = 11)
    {
        table.Do(() => table.Role(id).FindWorker<WorkerAbility>()!.Add(ScriptedTable.Shot));
        table.Table.Clock.Run(wait);
    }

    /// <summary>Requests a use as the button's script does.</summary>
    void Use(int phone, string target)
    {
        var abilities = table.WorkerOn<WorkerAbility>(phone, table.Role(table.Table.Phones[phone].Id))!;
        table.Table.Phones[phone].Process.Do(() => abilities.CommandAbility(abilities.Find("Shot")!.Ability, "Use", [new("Target-Id", target)]));
        table.Table.Clock.Run(.5);
    }

    [Fact]
    public void AnAbilityIsUsedOnlyOnAllowedTargets()
    {
        Give("player-2");
        table.Do(() =>
        {
            var circles = table.Table.Server.Scenes.Find<MasterWorkerBelongs>()!;
            circles.CreateBelongs(new BelongsCreateInfo("Team", "Night"));
            foreach (var id in new[] { "player-2", "player-3" })
                table.Player(id).FindWorker<WorkerBelongs>()!.Add(circles.FindBelongs("Team", "Night")!, []);
            table.Player("player-4").FindWorker<WorkerDie>()!.Die();
        });

        foreach (var refused in new[] { "player-2", "player-3", "player-4", "nobody", "" }) Use(1, refused);
        Assert.Empty(Uses);
        Use(1, "player-1");
        Use(1, "player-1");
        Assert.Equal(["player-1"], Uses);
        table.Table.Clock.Run(11);
        Use(1, "player-1");
        Assert.Equal(2, Uses.Length);
    }

    [Fact]
    public void AGuessAcceptsOnlyOtherRolesOfTheDeck()
    {
        table.Do(() => table.Role("player-2").FindWorker<WorkerAbility>()!.Add(ScriptedTable.Guess));
        var deck = table.Table.Ask(new MasterJobGetCharactersFromCharacterSetup()).SpawnCharacterList;
        var own = ((EntityBaseCharacter)table.Role("player-2")).Character.characterName;
        var other = deck.First(role => role != own);
        foreach (var role in new[] { "", "nobody", $"{own}", $"{CharacterNames.Reporter}", $"{other}" })
        {
            table.Table.Phones[1].Send(CommandNames.UseAbility, new("Ability-Id", "Guess"), new("Command", "Use"), new("Target-Id", "player-1"),
                new("Role-Id", role));
            table.Table.Clock.Run(.5);
        }
        var use = Assert.IsType<SceneObject>(Assert.Single(ScriptedTable.Core(table.Table.Server).List()!));
        Assert.Equal($"{other}", use.Names()!["Role-Id"]);
    }

    [Fact]
    public void AReturningPhoneShowsTheServersCoolDown()
    {
        Give("player-2", wait: 4);
        var (match, role) = (table.Table, table.Role("player-2"));
        match.Restart(1).Join();
        match.Clock.Run(3);
        var (expected, known) = (0d, 0d);
        match.Server.Do(() => expected = role.FindWorker<WorkerAbility>()!.Find("Shot")!.Rest);
        match.Phones[1].Process.Do(() => known = table.WorkerOn<WorkerAbility>(1, role)!.Find("Shot")!.Rest);
        Assert.InRange(expected, 1, 4);
        Assert.Equal(expected, known, .2);
    }

    [Fact]
    public void APhoneCanNeitherUseOthersAbilitiesNorForgeItsPlayer()
    {
        Give("player-2");
        CustomDynamicData[] forged = [new("Ability-Id", "Shot"), new("Command", "Use"), new("Target-Id", "player-1"), new("Self-Controller-Id", "player-4")];
        table.Table.Phones[2].Send(CommandNames.UseAbility, forged);
        table.Table.Clock.Run(.5);
        Assert.Empty(Uses);

        table.Table.Phones[1].Send(CommandNames.UseAbility, forged);
        table.Table.Clock.Run(.5);
        var use = Assert.IsType<SceneObject>(Assert.Single(ScriptedTable.Core(table.Table.Server).List()!));
        Assert.Equal("player-2", use.Names()!["Self-Controller-Id"]);
    }

    [Fact]
    public void ANewAbilityStartsWithACoolDownAndABuffCanForbidIt()
    {
        Give("player-2", wait: 0);
        Use(1, "player-1");
        table.Table.Clock.Run(11);
        table.Do(() => table.Role("player-2").FindWorker<WorkerBuff>()!.Add(ScriptedTable.Shield, []));
        Use(1, "player-1");
        Assert.Empty(Uses);
        Assert.Equal("use", ScriptedTable.Core(table.Table.Server).Names()!["Failed"]);
        table.Do(() => table.Role("player-2").FindWorker<WorkerBuff>()!.Remove("Shield"));
        Use(1, "player-1");
        Assert.Single(Uses);
    }

    [Fact]
    public void OnlyTheOwnerLearnsWhomHisAbilityIgnores()
    {
        Give("player-2");
        var role = table.Role("player-2");
        var shot = role.FindWorker<WorkerAbility>()!.Get(0)!.Ability;
        table.Do(() => new InstructionList
        {
            new InstructionAbilityAddIdToIgnoreListWithRelated { m_Entity = role.TargetObject, m_Ability = shot.Object, m_Id = "player-1" },
        }.Start(new(), shot));

        Use(1, "player-1");
        Assert.Empty(Uses);
        Assert.Equal(["player-1"], AbilityTargetSelectionInfo.IgnoredBy(table.WorkerOn<WorkerAbility>(1, role)!.Get(0)!.Ability)!);
        // The phone also runs the script that gives the stat.
        Assert.Equal(1, table.WorkerOn<WorkerStat>(1, role)!.Count);
        Assert.Equal(["player-2"], table.Told.Distinct());
        Use(1, "player-3");
        Assert.Equal(["player-3"], Uses);
    }

    [Fact]
    public void ARoleStartsWithItsAbilities()
    {
        var role = new EntityBaseCharacter
        {
            Character = new() { characterName = CharacterNames.Hybird_Mafia_Silencer, team = TeamNames.Mafia, starterAbilities = ["Shot"] },
        };
        table.Table.Ask(new MasterJobSpawn(new()
        {
            SceneObject = new("Role", () => new() { Components = [role] }), IsEntity = true, ControllerId = "player-9", Name = "Role",
        }));
        Assert.Equal("Shot", role.FindWorker<WorkerAbility>()!.Get(0)!.Id);
    }
}
