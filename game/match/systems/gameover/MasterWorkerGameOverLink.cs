namespace Tarnwick.Match.Systems;

/// <summary>Tells a phone how its match ended.</summary>
public sealed class MasterWorkerGameOverLink : MasterWorkerLink<MasterWorkerGameOver>
{
    protected override void OnSetup() => MessageManager.SubscribeReusable<MessageGameOver>(this, told =>
        Worker.GameOvered(new(told.WinnerTeam, told.Time, told.PlayerDetails, told.Scored, told.Allocated)).Detach(this));
}
