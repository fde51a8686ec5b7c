namespace Tarnwick.Match.Client;

/// <summary>Tells the player that the connection to the match server is lost, and lets him return or leave.</summary>
public sealed class MasterWorkerDisconnect : MasterWorkerAsync
{
    public readonly Signal OnReconnectToMainServerEvent = new();
    public readonly Signal OnLeaveGameEvent = new();

    /// <summary>Title and text if a friend's services don't answer; empty if only the player's internet can be the reason.</summary>
    public Func<string[]> Silence { get; init; } = static () => [];

    /// <summary>Title and text if a friend's services answer, but his match doesn't; empty in the player's own.</summary>
    public Func<string[]> ClosedWay { get; init; } = static () => [];

    Routine? checking;
    bool isAsking, wasThere;

    public override Task ActiveMasterWorker()
    {
        MasterBroadcast.SubscripBroadcast(this, (SetOwnerIdEvent _) => { wasThere = true; });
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
        checking?.Stop();
        if (VellApi.UniqueId.Length > 0) checking = Run(me => Check(me, question));
    }

    /// <summary>
    /// Tells the player if the match is over, and returning would be in vain. It is checked again and again, because services that close still answer for a
    /// moment after their matches have ended.
    /// </summary>
    async Task Check(Routine me, BasePopupRequest? question)
    {
        const double Pause = 3;
        for (; ; await me.Seconds(Pause))
        {
            var last = await VellApi.SyncLastMatch();
            if (!isAsking) return;
            var isBrokenOff = last.Info is { BrokenOff: true };
            var why = last.ErrorCode == VellErrorCode.PostFailed ? Silence() : last.Success && !isBrokenOff && !wasThere ? ClosedWay() : [];
            if (last.ErrorCode != VellErrorCode.DontHaveLastMatch && !isBrokenOff && why.Length == 0) continue;
            if (question is not null) await MasterJobManager.DoJob(new MasterJobWithdrawPopup(question));
            if (why.Length > 0) await Ask(why);
            else await SendHome(isBrokenOff ? "MatchBrokenOff" : "MatchIsOver");
            return;
        }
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
        checking?.Stop();
        answer.Raise();
    }
}
