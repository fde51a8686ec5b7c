namespace Tarnwick.Match.Client;

/// <summary>Tells the player that the connection to the match server is lost, and lets him return or leave.</summary>
public sealed class MasterWorkerDisconnect : MasterWorkerAsync
{
    public readonly Signal OnReconnectToMainServerEvent = new();
    public readonly Signal OnLeaveGameEvent = new();

    /// <summary>Title and text if a friend's services don't answer; empty if only the player's internet can be the reason.</summary>
    public Func<string[]> Silence { get; init; } = static () => [];

    bool isAsking;

    public override Task ActiveMasterWorker()
    {
        MasterBroadcast.SubscripBroadcast(this, (NetworkConnectionDisconnected _) => OnDisconnectFromServer());
        MasterBroadcast.SubscripBroadcast(this, (SeatTakenEvent _) =>
        {
            // If the player has joined from another window, returning from here would close that one.
            isAsking = true;
            return SendHome("OtherWindow");
        });
        return Task.CompletedTask;
    }

    /// <summary>After the match everybody leaves anyway. Asks only once, even if the connection is lost again meanwhile.</summary>
    public async Task OnDisconnectFromServer()
    {
        if (isAsking || (await MasterJobManager.DoJob(new MasterJobGameIsOver())).GameIsOver) return;
        isAsking = true;
        var question = await Ask([]);
        // The match may be over, and returning would be in vain.
        if (VellApi.UniqueId.Length == 0) return;
        var last = await VellApi.SyncLastMatch();
        var isBrokenOff = last.Info is { BrokenOff: true };
        var silence = last.ErrorCode == VellErrorCode.PostFailed ? Silence() : [];
        if (!isAsking || last.ErrorCode != VellErrorCode.DontHaveLastMatch && !isBrokenOff && silence.Length == 0) return;
        if (question is not null) await MasterJobManager.DoJob(new MasterJobWithdrawPopup(question));
        if (silence.Length > 0) await Ask(silence);
        else await SendHome(isBrokenOff ? "MatchBrokenOff" : "MatchIsOver");
    }

    /// <param name="why">Title and text, if it isn't the player's internet.</param>
    async Task<BasePopupRequest?> Ask(string[] why) => (await MasterJobManager.DoJob(new MasterJobAddPopupMaster(
        "InGame", "DisconnectedFromMainServer", PopupGroupName.Message, BackgroundButton: false,
        [() => Answer(OnReconnectToMainServerEvent), () => Answer(OnLeaveGameEvent)], why))).Request;

    Task SendHome(string why) => MasterJobManager.DoJob(new MasterJobAddPopupMaster(
        "InGame", why, PopupGroupName.Message, BackgroundButton: false, [() => Answer(OnLeaveGameEvent)]));

    void Answer(Signal answer)
    {
        isAsking = false;
        answer.Raise();
    }
}
