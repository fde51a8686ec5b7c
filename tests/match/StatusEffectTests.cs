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

    [Fact]
    public void EverybodySeesWhoseLineIsLostUntilHeIsBack()
    {
        var lost = table.Phones[2];
        bool Seen() => Effects(table.Phones[0].Process, lost.Id).HaveStatusEffect(StatusEffectsData.DISCONNECT);
        // What a phone says of its own line counts for nothing.
        lost.Send(CommandNames.PlayerStats, new("EntityId", table.Server.Scenes.Find<MasterWorkerPlayers>()!.GetPlayerByUniqId(lost.Id)!.EntityId), new("DC", 1));
        table.Clock.Run(11);
        Assert.False(Seen());

        table.Network.Cut(lost.Process);
        Assert.True(table.Clock.Until(Seen, 20));
        table.Network.Restore(lost.Process);
        lost.Join();
        table.Clock.Run(12);
        Assert.False(Seen());
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void WhatFliesArrivesOnEveryPhone()
    {
        var arrived = new List<string>();
        foreach (var phone in table.Phones)
            phone.Process.Run(() => MasterBroadcast.SubscripBroadcast(this, (OnInterActionEndedEvent told) => { arrived.Add($"{phone.Id} {told.InterActorTag}"); }));
        IEntity? hit = null;
        var target = table.Server.Scenes.Find<MasterWorkerPlayers>()!.GetPlayerByUniqId(table.Phones[3].Id)!.Entity;
        table.Clock.Await(table.Server, () => MasterJobManager.DoJob(new MasterJobInterActionPlayers(
            "Gun", default, [new(target, target.TargetObject.WorldPosition, 1, entity => hit = entity)])));
        table.Clock.Run(1);
        Assert.Same(target, hit);
        Assert.Equal(table.Phones.Select(phone => $"{phone.Id} Gun"), arrived.Order());
    }
}
