namespace Tarnwick.Match.Client;

/// <summary>Tells the player that the match server can't be reached, and lets him come back or leave.</summary>
public sealed class MasterWorkerDisconnect : MasterWorkerAsync
{
    public readonly Signal OnReconnectToMainServerEvent = new();
    public readonly Signal OnLeaveGameEvent = new();

    bool asks;

    public override Task ActiveMasterWorker()
    {
        MasterBroadcast.SubscripBroadcast(this, (NetworkConnectionDisconnected _) => OnDisconnectFromServer());
        return Task.CompletedTask;
    }

    /// <summary>After the match everybody is sent home anyway. One question is enough, however often the line is lost meanwhile.</summary>
    public async Task OnDisconnectFromServer()
    {
        if (asks || (await MasterJobManager.DoJob(new MasterJobGameIsOver())).GameIsOver) return;
        asks = true;
        await MasterJobManager.DoJob(new MasterJobAddPopupMaster(
            "InGame", "DisconnectedFromMainServer", PopupGroupName.Message, BackgroundButton: false,
            [() => Answer(OnReconnectToMainServerEvent), () => Answer(OnLeaveGameEvent)]));
    }

    void Answer(Signal answer)
    {
        asks = false;
        answer.Raise();
    }
}
