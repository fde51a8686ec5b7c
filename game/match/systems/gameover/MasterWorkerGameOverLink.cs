namespace Tarnwick.Match.Systems;

/// <summary>Takes the match's result on a phone.</summary>
public sealed class MasterWorkerGameOverLink : MasterWorkerLink<MasterWorkerGameOver>
{
    protected override void OnSetup() => MessageManager.SubscribeReusable<MessageGameOver>(this, told =>
        Worker.GameOvered(new(told.WinnerTeam, told.Time, told.PlayerDetails, told.Scored, told.Allocated)).Detach(this));
}
