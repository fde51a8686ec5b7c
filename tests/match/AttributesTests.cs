namespace Tarnwick.Tests.Match;

public class AttributesTests
{
    const string Energy = AttributesData.ATTRIBUTE_ENERGY, Bullet = AttributesData.ATTRIBUTE_BULLET, Health = AttributesData.ATTRIBUTE_HEALTH;

    Table table = Dealt(CharacterNames.Gunslinger, CharacterNames.Gunslinger, CharacterNames.Gunslinger);
    readonly List<string> told = [];

    static Table Dealt(params CharacterNames[] roles) => new(roles.Length, change: match => match with
    {
        SetupName = "GunSlinger",
        Deck = new DeckInformation("میز", [.. roles], DeckInformationSettings.Create(), []).Write(),
    });

    /// <summary>Deals three roles, and records from then on which phones hear about attributes.</summary>
    IEntity Begin()
    {
        table.JoinAll();
        table.Ask(new MasterJobStartTimer(1, TimerTag.PreGame));
        table.Clock.Run(2);
        byte[][] messages = [.. new[] { typeof(MessageAttributeChanged), typeof(MessageWorkerAttributeListChanged) }.Select(static type =>
            BitConverter.GetBytes(MessageManager.WireId(((MessageAttribute)type.GetCustomAttributes(typeof(MessageAttribute), false)[0]).WireName)))];
        table.Network.Sent.Add(sent =>
        {
            if (Array.Exists(messages, message => sent.Bytes.AsSpan().StartsWith(message))) told.Add(sent.To.Name);
        });
        return table.Ask(new MasterJobFindEntityCharacter("player-2")).Entity!;
    }

    /// <summary>The amounts of an attribute on the server and on the owner's phone, which must agree.</summary>
    float[] Amounts(IEntity entity, string name)
    {
        table.Clock.Run(0.5);
        float[] Of(GameProcess process) => [.. process.Scenes.Find<MasterWorkerAttribute>()!.Of(entity.EntityId)!.GetAllAtts()
            .Where(attribute => attribute.AttributeName == name).Select(attribute => attribute.Current)];
        var amounts = Of(table.Server);
        Assert.Equal(amounts, Of(table.Phones[1].Process));
        return amounts;
    }

    void AssertOnlyTheOwnerWasTold()
    {
        Assert.Equal(["player-2"], told.Distinct());
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void AnActionIsPaidForAndAWithdrawnOneIsRefunded()
    {
        var role = Begin();
        var link = table.Server.Scenes.Find<MasterWorkerLinksAttribute>()!;
        var action = new ActionHolder("Gunslinger GiveFakeGun", role.ControllerId, role.EntityId, "player-1", 1);

        float[] After(int actions, Action act)
        {
            for (var i = 0; i < actions; i++) table.Server.Do(act);
            return Amounts(role, Energy);
        }

        Assert.Equal([1], After(1, () => link.ActionAddedCallback(new(action))));
        Assert.Equal([0], After(2, () => link.ActionAddedCallback(new(action))));
        Assert.Equal([2], After(3, () => link.ActionRemovedCallback(new(action))));
        AssertOnlyTheOwnerWasTold();
    }

    [Fact]
    public void OnlyTheOwnerLearnsOfChangedAttributes()
    {
        var role = Begin();

        table.Ask(new MasterJobAddAttributeToWorker(role.EntityId, Bullet, 0, 1));
        Assert.Equal([0], Amounts(role, Bullet));
        table.Ask(new MasterJobAddAttributeToWorker(role.EntityId, Bullet, 1, 1));
        Assert.Equal([1, 1], Amounts(role, Bullet));
        table.Ask(new MasterJobIncreaseAtrribute(role.EntityId, Bullet, -1));
        Assert.Equal([0, 1], Amounts(role, Bullet));
        Assert.True(table.Ask(new MasterJobRemoveAttributeFromWorker(role.EntityId, Bullet)).AttributeFound);
        Assert.Equal([1], Amounts(role, Bullet));
        Assert.True(table.Ask(new MasterJobRemoveAttributeFromWorker(role.EntityId, Bullet)).AttributeFound);
        Assert.False(table.Ask(new MasterJobRemoveAttributeFromWorker(role.EntityId, Bullet)).AttributeFound);
        Assert.False(table.Ask(new MasterJobRemoveAttributeFromWorker(-7, Energy)).AttributeFound);
        AssertOnlyTheOwnerWasTold();

        table.Ask(new MasterJobResetAttributesTo(Energy, 5));
        Assert.Equal([5], Amounts(role, Energy));
    }

    [Fact]
    public void OnlyACommandoLearnsThatHeWasHit()
    {
        table = Dealt(CharacterNames.Gunslinger, CharacterNames.Doctor, CharacterNames.Commando);
        Begin();

        foreach (var phone in table.Phones)
        {
            var victim = table.Ask(new MasterJobGetPlayer(phone.Id)).Player!.Entity;
            table.Server.Do(() => victim.FindWorker<WorkerAttribute>()!.DecreaseAttribute(Health, 1));
        }
        table.Clock.Run(.5);

        var commando = table.Phones.Find(phone =>
            table.Ask(new MasterJobFindEntityCharacter(phone.Id)).Entity!.Character.characterName == CharacterNames.Commando);
        Assert.Equal([commando!.Process.Name], told);
        Assert.Empty(table.Errors);
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(0, false)]
    public void AnActionNeedsEnoughBullets(float bullets, bool holds)
    {
        var entity = new EntityBaseCharacter { Character = new() { characterName = CharacterNames.Citizen, team = TeamNames.Citizen } };
        entity.AddWorker(new WorkerAttribute(entity, [new(Bullet, bullets, 1)]));
        Assert.Equal(holds, new HandClock().Await(new GameProcess("server"), () => ActionConditions.HaveEnoughBullet.Holds(entity)));
    }
}
