namespace Tarnwick.Tests.Match;

public class StatusEffectTests
{
    const string Group = StatusEffectsData.GROUP_TYPE_ENDTIMER;

    readonly Table table = new(4);

    public StatusEffectTests() => table.JoinAll();

    static WorkerStatusEffect Effects(GameProcess process, string id) =>
        process.Scenes.Find<MasterWorkerPlayers>()!.GetPlayerByUniqId(id)!.Entity.FindWorker<WorkerStatusEffect>()!;

    [Fact]
    public void ALastingMarkIsSeenByAllAndEndsByItself()
    {
        var marked = table.Phones[1].Id;
        table.Server.Do(() => Effects(table.Server, marked).AddDurableStatusEffect(new(marked, "Disconnect", 5, Group), SyncInfo.Everybody));
        table.Clock.Run(1);
        Assert.All(table.Phones, phone => Assert.True(Effects(phone.Process, marked).HaveStatusEffect("Disconnect")));
        table.Clock.Run(5);
        Assert.All(table.Phones, phone => Assert.False(Effects(phone.Process, marked).HaveStatusEffect("Disconnect")));
    }

    [Fact]
    public void AGroupIsClearedWhole()
    {
        table.Server.Do(() =>
        {
            var effects = Effects(table.Server, table.Phones[0].Id);
            for (var times = 0; times < 3; times++) effects.AddStackableStatusEffect(new("x", "Target", Group), SyncInfo.Everybody);
            foreach (var applier in new[] { "a", "b", "a" }) effects.AddStatusEffectStackOwner(new(applier, "Cover", Group), SyncInfo.Everybody);
            effects.AddStatusEffect(new("x", "Like", "other"), SyncInfo.Everybody);
            effects.RemoveAllStatusEffectByGroup(Group);
            Assert.Equal(["Like"], effects.GetAllStatusEffect().Select(effect => effect.StatusName));
        });
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void NobodyMarksInAnothersName()
    {
        var (me, other) = (table.Phones[0], table.Phones[1]);
        var entity = table.Server.Scenes.Find<MasterWorkerPlayers>()!.GetPlayerByUniqId(other.Id)!.EntityId;
        me.Send(CommandNames.AddStatusEffect, new("EntityId", entity), new("ApplierId", other.Id), new("ApplierEntityId", entity), new("Name", "Like"), new("Self", true));
        me.Send(CommandNames.AddStatusEffect, new("EntityId", entity), new("ApplierId", me.Id), new("ApplierEntityId", entity), new("Name", "Like"), new("Self", true));
        table.Clock.Run(1);
        Assert.Empty(Effects(table.Server, other.Id).GetAllStatusEffect());
    }
}
