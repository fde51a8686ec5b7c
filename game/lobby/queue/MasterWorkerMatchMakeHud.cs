namespace Tarnwick.Lobby;

/// <summary>
/// Leads the player to a table with strangers: sees to it that he may sit down, has him wait with the others, and shows him who comes.
/// </summary>
public sealed partial class MasterWorkerMatchMakeHud(QueueView view, WarningLightHud viewWarningLightsInfo, SeatNote seat) : MasterWorkerAsync, IUpdated
{
    /// <summary>Seconds that a player waits at most for the checks before he may sit down.</summary>
    const double Patience = 10;

    /// <summary>Seconds after which the player is told why he can't sit down yet.</summary>
    const double Silence = 1.5;

    public QueueView view { get; } = view;
    public WarningLightHud viewWarningLightsInfo { get; } = viewWarningLightsInfo;
    public SeatNote seat { get; } = seat;

    /// <summary>The buttons that lead to a match. They open once the checks are done; if a match waits for the player, they lead back there.</summary>
    public List<Button> matchButtons { get; } = [];

    readonly OneAtATime turn = new();
    bool haveMatch = true, limitSync, canPlay;
    int randomMatchCurrencyAmount = 100;
    Routine? looking;

    static CustomDynamicDataHandler Known => PublicData.Instance.dataHandler;

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobRandomMatchCheckAccess _) => { CheckReconnect().Detach(this); });
        ModulesHandler = new(new CheckReconnect());
        view.Back.Pressed = view.buttonLeaveQueue.Pressed = ButtonClickStopFindingMatch;
        view.buttonSend.Pressed = () => OnSendButtonClicked().Detach(this);
        view.messageInputField.Submitted = _ => OnSendButtonClicked().Detach(this);
        view.warningLights.Pressed = () => ShowWarningLightInformationView().Detach(this);
        seat.buttonReCheckAccess.Pressed = () => CheckReconnect().Detach(this);
        Gate();
        CheckReconnect().Detach(this);
        SetMatchCurrency().Detach(this);
        return Task.CompletedTask;
    }

    // Whether he may play at all.

    bool IsKnown => limitSync && canPlay;

    void Gate()
    {
        foreach (var button in matchButtons) button.Interactable = IsKnown;
    }

    public async Task CheckReconnect()
    {
        looking?.Stop();
        looking = Run(async me =>
        {
            await me.Seconds(Silence);
            seat.IsLooking = true;
        });
        var answer = await ModulesHandler!.ModuleRequest(new CheckReconnectArgs());
        looking.Stop();
        (seat.IsLooking, seat.IsLost) = (false, answer.LastMatchStatus == LastMatchStatus.CantCommunicateWithServer);
        (haveMatch, canPlay) = (answer is { Success: true, LastMatchStatus: LastMatchStatus.HaveLastMatch }, true);
        Gate();
        if (answer.LastMatchStatus == LastMatchStatus.CantCommunicateWithServer)
            await MasterJobManager.DoJob(new MasterJobAddPopupMessage("Login", "NoInternet", BackgroundButton: true));
    }

    public void PlayerLimitSyncCompleted()
    {
        limitSync = true;
        Gate();
    }

    async Task SetMatchCurrency()
    {
        if ((await VellApi.GetGameData()).GameDataInfo is { } data) seat.Price = randomMatchCurrencyAmount = data.RandomMatchGold;
    }

    // The way into the queue.

    /// <summary>Sits the player down, if nothing speaks against it. What does is explained to him by whoever says no.</summary>
    /// <param name="checkCurrency">Whether he pays for his seat.</param>
    public void ButtonClickPlay(bool checkCurrency) => turn.Do(() => Play(checkCurrency)).Detach(this);

    async Task Play(bool checkCurrency)
    {
        if (inFindingMatch) return;
        EventTracerExtensions.AddEvent("Start Finding Match");
        if (!await AccessToPlay()) return;
        var gates = new Gates(FeatureName.QUEUE, ReportJobName.LIMIT_PLAY_RANKED_MATCH)
        {
            IsForTalk = true, Price = checkCurrency && VellApi.UniqueId.Length > 0 ? randomMatchCurrencyAmount : 0, Ways = matchButtons,
        };
        if (!await gates.Pass()) return;
        await MasterJobManager.DoJob(new MasterJobSimpleTutorial(EnumSimpleTutorial.RandomMatch));
        var answer = await ConnectToRandomMatchMaker();
        if (!answer.Connected && await Help(answer.ErrorCode)) answer = await ConnectToRandomMatchMaker();
        if (answer is { Connected: false, ErrorCode: VellErrorCode.ProfileUnComplete or VellErrorCode.CurrencyIsNotEnough }) return;
        if (!answer.Connected) await Explain(answer.ErrorCode);
        await MasterJobManager.DoJob(new MasterJobCheckVersion(Sync: true));
        EventTracerExtensions.AddEvent("Tap ScoreMatch btn");
        Known.Add(PublicDataKeys.RandomMatchMakeTime, (float)Process.Time);
    }

    /// <summary>A player may be quicker than the backend: then he is kept waiting, not sent away.</summary>
    async Task<bool> AccessToPlay()
    {
        if (!IsKnown)
        {
            var end = Process.Time + Patience;
            bool IsOver() => IsKnown || Process.Time > end;
            await MasterJobManager.DoJob(new MasterJobShowWaiter("Waiters", "Please Wait", IsOver));
            await Wait.Until(IsOver);
        }
        // The other match may be over by now. If not, he is offered the way back again.
        else if (haveMatch) await CheckReconnect();
        if (!IsKnown) await Popups.Tell("Lobby", "ErrorInAccess");
        return IsKnown && !haveMatch;
    }

    async Task<MasterJobConnectToMatchMakerCallback> ConnectToRandomMatchMaker()
    {
        var profile = (await VellApi.GetProfile())?.Display;
        // The backend tells the load balancer's address only to players with an account.
        var balancer = profile is null && Process.Has<OriginAddress>(out var known) ? known : new("", -1);
        isExpected = true;
        var answer = await Waiting.For(async () => await MasterJobManager.DoJob(new MasterJobConnectToMatchMaker(
            EnumConnectMatchType.Random, balancer.Ip, balancer.Port, Known.Text(PublicDataKeys.UniqId),
            Known.Text(PublicDataKeys.DisplayName), VellApi.DeviceId,
            (await MasterJobManager.DoJob(new MasterJobGetPublicIp())).PublicIp ?? "", profile?.Score ?? 0, profile?.TotalRandomMatch ?? 0,
            [new("Type", "Random"), new("MapId", (profile?.AgeGroup ?? "").ToInt()), new(PublicDataKeys.SetupId, Variant.Chosen.Setup),
                new("CharacterCustom", Known.Text(PublicDataKeys.CharacterCustomJson))])));
        isExpected = answer.Connected;
        return answer;
    }

    /// <summary>The services may miss what this phone believed to be there. Whether the player has it now.</summary>
    async Task<bool> Help(VellErrorCode error)
    {
        if (error == VellErrorCode.CurrencyIsNotEnough) return (await MasterJobManager.DoJob(new MasterJobHelpWithGold(randomMatchCurrencyAmount))).HasEnough;
        if (error != VellErrorCode.ProfileUnComplete) return false;
        await MasterJobManager.DoJob(new MasterJobShowCompleteProfile(CompleteProfileStep.PhoneNumber));
        return await VellApi.GetProfile() is { Display.Authenticate: true };
    }

    static Task Explain(VellErrorCode error) => error switch
    {
        VellErrorCode.MatchMakerIsFull or VellErrorCode.AccessDenied => Popups.Tell("Lobby", $"{error}"),
        VellErrorCode.YouAreBannedFromMatchQueueInThisSession => Popups.Tell("Lobby", "MaxWarningLightsError"),
        // An address at which nobody answers is no better than none.
        VellErrorCode.Ok or VellErrorCode.PostFailed or VellErrorCode.ErrorInAccess => Popups.Tell("Lobby", "ErrorInAccess"),
        _ => Popups.Tell("Login", "InvalidRequest"),
    };

    // The lights that misconduct lights.

    public async Task ShowWarningLightInformationView()
    {
        // The last match may have been booked after the lobby had opened.
        await MasterJobManager.DoJob(new MasterJobSyncProfile());
        viewWarningLightsInfo.Tell((await VellApi.GetStaticInfo() ?? (await VellApi.SyncStaticInfo()).Info)?.WarningLightInfo);
        viewWarningLightsInfo.Show();
    }

    /// <param name="lit">How many burn; -1 when nobody knows.</param>
    public void SetWarningLights(int lit)
    {
        if (lit < 0) return;
        foreach (var (index, light) in viewWarningLightsInfo.uiContentWarningLights.Index()) light.LightOn = index < lit;
        view.warningLights.Active = lit > 0;
    }
}
