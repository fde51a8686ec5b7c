namespace Tarnwick.Match.Client;

/// <summary>Says plainly whether it is the player's turn, and who comes next.</summary>
public sealed class MasterWorkerTurnManagerHud(TurnPanel panelSelfTurn) : MasterWorkerAsync, IMasterWorkerOwnerId
{
    public string OwnerId { get; set; } = "";

    public override Task ActiveMasterWorker()
    {
        DeActivePanels();
        MasterBroadcast.SubscripBroadcast(this, (TurnSpeakPlayerStartEvent turn) => { panelSelfTurn.Active = turn.ControllerId == OwnerId; });
        MasterBroadcast.SubscripBroadcast(this, (TurnSpeakPlayerEndEvent _) => DeActivePanels());
        return Task.CompletedTask;
    }

    public void DeActivePanels() => panelSelfTurn.Active = false;
}
