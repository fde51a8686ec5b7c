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
        MasterBroadcast.SubscripBroadcast(this, (SeatTakenEvent _) =>
        {
            // Whoever sat down again from here would only throw himself out there.
            asks = true;
            return SendHome("OtherWindow");
        });
        return Task.CompletedTask;
    }

    /// <summary>After the match everybody is sent home anyway. One question is enough, however often the line is lost meanwhile.</summary>
    public async Task OnDisconnectFromServer()
    {
        if (asks || (await MasterJobManager.DoJob(new MasterJobGameIsOver())).GameIsOver) return;
        asks = true;
        var question = (await MasterJobManager.DoJob(new MasterJobAddPopupMaster(
            "InGame", "DisconnectedFromMainServer", PopupGroupName.Message, BackgroundButton: false,
            [() => Answer(OnReconnectToMainServerEvent), () => Answer(OnLeaveGameEvent)]))).Request;
        // The table may have been cleared meanwhile: then he would try in vain.
        if (VellApi.UniqueId.Length == 0) return;
        var last = await VellApi.SyncLastMatch();
        var isBrokenOff = last.Info is { BrokenOff: true };
        if (!asks || last.ErrorCode != VellErrorCode.DontHaveLastMatch && !isBrokenOff) return;
        if (question is not null) await MasterJobManager.DoJob(new MasterJobWithdrawPopup(question));
        await SendHome(isBrokenOff ? "MatchBrokenOff" : "MatchIsOver");
    }

    Task SendHome(string why) => MasterJobManager.DoJob(new MasterJobAddPopupMaster(
        "InGame", why, PopupGroupName.Message, BackgroundButton: false, [() => Answer(OnLeaveGameEvent)]));

    void Answer(Signal answer)
    {
        asks = false;
        answer.Raise();
    }
}
