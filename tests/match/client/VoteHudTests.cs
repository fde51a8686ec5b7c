using Tarnwick.Look;
using Tarnwick.Match.Client;

namespace Tarnwick.Tests.Match.Client;

public class VoteHudTests
{
    /// <summary>The phone hears of the candidate before it hears of the vote.</summary>
    [Fact]
    public void APlayerWhoReturnsDuringAVoteSeesItsQuestionAndHisVote()
    {
        var table = new Table(4);
        table.JoinAll();
        table.Deal(TeamNames.Mafia, TeamNames.Citizen, TeamNames.Citizen, TeamNames.Citizen);
        Player[] candidates = [.. new[] { 2, 3 }.Select(number =>
            table.Clock.Await(table.Server, () => MasterJobManager.DoJob(new MasterJobGetPlayer(Table.Id(number)))).Player!)];
        table.Server.Do(() => MasterJobManager.DoJob(
            new MasterJobTurnForVoting(TurnTitle.FirstVote, candidates, 20, 1, VotingTag.First, ShowDirection: false)).Detach(this));
        var votes = table.Server.Scenes.Find<MasterWorkerPlayerVote>()!;
        Assert.True(table.Clock.Until(() => votes.VoteTarget is not null, 30));
        var voter = table.Clock.Await(table.Server, () => MasterJobManager.DoJob(new MasterJobGetPlayer(Table.Id(1)))).Player!;
        table.Phones[0].Send(CommandNames.PlayerAddVote, new CustomDynamicData("EntityId", voter.EntityId));
        table.Clock.Run(1);

        var me = table.Restart(0);
        me.Process.Use(Controls.Theme);
        me.Process.Run(() => me.Process.The<Screen>());
        me.Join();
        table.Clock.Run(5);

        var panel = me.Process.Scenes.Find<VotePanel>()!;
        var target = table.Phones.Find(phone => phone.Id == votes.VoteTarget!.Entity.ControllerId)!;
        Assert.Equal($"بازیکن {target.Id[^1]} دفاع کند؟", panel.textTarget.Text);
        Assert.Equal((false, true), (panel.buttonAddVote.Active, panel.buttonRemoveVote.Active));

        Assert.True(table.Clock.Until(() => panel.textTarget.Text.EndsWith("تمام شد.", StringComparison.Ordinal), 30));
        me.Process.Run(() => MasterBroadcast.Broadcast(new VoteChangedEvent(voter.Entity, null, Reset: true)).Detach(this));
        Assert.Equal((false, false), (panel.buttonAddVote.Active, panel.buttonRemoveVote.Active));
        Assert.Empty(table.Errors);
    }
}
