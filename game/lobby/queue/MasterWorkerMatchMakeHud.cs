namespace Tarnwick.Lobby;

/// <summary>Lets the player join the random queue: checks the conditions, and shows him who else is waiting.</summary>
public sealed partial class MasterWorkerMatchMakeHud(QueueView view, WarningLightHud viewWarningLightsInfo, SeatNote seat) : MasterWorkerAsync, IUpdated
{
    /// <summary>Most seconds that the player waits for these checks.</summary>
    const double LongestChecks = 10;

    /// <summary>Seconds after which the player is told that the checks are still running.</summary>
    const double Silence = 1.5;

    public QueueView view { get; } = view;
    public WarningLightHud viewWarningLightsInfo { get; } = viewWarningLightsInfo;
    public SeatNote seat { get; } = seat;

    /// <summary>Buttons that lead to a match. They are enabled after the checks. If a running match waits for the player, they lead back there.</summary>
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
        EnableButtons();
        CheckReconnect().Detach(this);
        SetMatchCurrency().Detach(this);
        return Task.CompletedTask;
    }

    // Whether the checks are complete.

    bool IsKnown => limitSync && canPlay;

    void EnableButtons()
    {
        foreach (var button in matchButtons) button.Interactable = IsKnown;
    }

    public async Task CheckReconnect()
    {
        looking?.Stop();
        looking = Run(async me =>
        {
            await me.Seconds(Silence);
            seat.IsSearching = true;
        });
        var answer = await ModulesHandler!.ModuleRequest(new CheckReconnectArgs());
        looking.Stop();
        (seat.IsSearching, seat.IsUnreachable) = (false, answer.LastMatchStatus == LastMatchStatus.CantCommunicateWithServer);
        // Without an answer a match may wait, too. Then it is checked again before he pays for another one.
        (haveMatch, canPlay) = (answer.LastMatchStatus != LastMatchStatus.HaveNotLastMatch, true);
        EnableButtons();
        if (answer.LastMatchStatus == LastMatchStatus.CantCommunicateWithServer)
            await Popups.Tell("Login", "NoInternet", Connection.SilenceTexts);
    }

    public void PlayerLimitSyncCompleted()
    {
        limitSync = true;
        EnableButtons();
    }

    async Task SetMatchCurrency()
    {
        if ((await VellApi.GetGameData()).GameDataInfo is { } data) seat.Price = randomMatchCurrencyAmount = data.RandomMatchGold;
    }

    // Joining the queue.

    /// <summary>Joins the queue if all conditions are met; otherwise the player is told why not.</summary>
    /// <param name="checkCurrency">Whether the player must pay for his seat.</param>
    public void ButtonClickPlay(bool checkCurrency) => turn.Do(() => Play(checkCurrency)).Detach(this);

    async Task Play(bool checkCurrency)
    {
        if (inFindingMatch) return;
        EventTracerExtensions.AddEvent("Start Finding Match");
        if (!await AccessToPlay()) return;
        var gates = new Gates(FeatureName.QUEUE, ReportJobName.LIMIT_PLAY_RANKED_MATCH)
        {
            IsForTalk = true, Price = checkCurrency && VellApi.UniqueId.Length > 0 ? randomMatchCurrencyAmount : 0, ButtonsToLock = matchButtons,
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

    /// <summary>If the player is faster than the backend, he has to wait, but isn't refused.</summary>
    async Task<bool> AccessToPlay()
    {
        if (!IsKnown)
        {
            var end = Process.Time + LongestChecks;
            bool IsOver() => IsKnown || Process.Time > end;
            await MasterJobManager.DoJob(new MasterJobShowWaiter("Waiters", "Please Wait", IsOver));
            await Wait.Until(IsOver);
        }
        // The other match may have ended. If not, the player is asked again whether he wants to return.
        else if (haveMatch) await CheckReconnect();
        if (!IsKnown) await Popups.Tell("Lobby", "ErrorInAccess");
        return IsKnown && !haveMatch;
    }

    async Task<MasterJobConnectToMatchMakerCallback> ConnectToRandomMatchMaker()
    {
        var profile = (await VellApi.GetProfile())?.Display;
        // The backend tells the load balancer's address only to players with an account.
        var balancer = profile is null && Process.Has<OriginAddress>(out var known) ? known : new("", -1);
        var answer = await Waiting.For(async () => await MasterJobManager.DoJob(new MasterJobConnectToMatchMaker(
            EnumConnectMatchType.Random, balancer.Ip, balancer.Port, Known.Text(PublicDataKeys.UniqId),
            Known.Text(PublicDataKeys.DisplayName), VellApi.DeviceId,
            (await MasterJobManager.DoJob(new MasterJobGetPublicIp())).PublicIp ?? "", profile?.Score ?? 0, profile?.TotalRandomMatch ?? 0,
            [new("Type", "Random"), new("MapId", (profile?.AgeGroup ?? "").ToInt()), new(PublicDataKeys.SetupId, Variant.Chosen.Setup),
                new("CharacterCustom", Known.Text(PublicDataKeys.CharacterCustomJson))])));
        wantsToWait = answer.Connected;
        return answer;
    }

    /// <summary>The services' data may differ from this phone's. Returns whether the player can pay now.</summary>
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
        VellErrorCode.Ok or VellErrorCode.PostFailed or VellErrorCode.ErrorInAccess => Connection.TellNoWay(error),
        _ => Popups.Tell("Login", "InvalidRequest"),
    };

    // Warning lights for misconduct.

    public async Task ShowWarningLightInformationView()
    {
        // The last match may have been booked after the lobby was opened.
        await MasterJobManager.DoJob(new MasterJobSyncProfile());
        viewWarningLightsInfo.ShowRules((await VellApi.GetStaticInfo() ?? (await VellApi.SyncStaticInfo()).Info)?.WarningLightInfo);
        viewWarningLightsInfo.Show();
    }

    /// <param name="lit">Number of lights that are on; -1 if unknown.</param>
    public void SetWarningLights(int lit)
    {
        if (lit < 0) return;
        foreach (var (index, light) in viewWarningLightsInfo.uiContentWarningLights.Index()) light.LightOn = index < lit;
        view.warningLights.Active = lit > 0;
    }
}
