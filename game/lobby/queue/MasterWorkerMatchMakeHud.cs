using Tarnwick.Lobby.Account;

namespace Tarnwick.Lobby;

/// <summary>
/// Leads the player to a table with strangers: sees to it that he may sit down, has him wait with the others, and shows him who comes.
/// </summary>
public sealed partial class MasterWorkerMatchMakeHud : MasterWorkerAsync, IUpdated
{
    const string Microphone = "android.permission.RECORD_AUDIO";

    /// <summary>How long a player who wants to sit down is kept waiting for what decides whether he may.</summary>
    const double Patience = 10;

    const double CooldownTime = 4;

    /// <summary>After so many seconds he is told why he can't sit down yet.</summary>
    const double Silence = 1.5;

    public required QueueView view { get; init; }
    public required NotEnoughGoldView viewNotGold { get; init; }
    public required WarningLightsView viewWarningLightsInfo { get; init; }
    public required SeatNote seat { get; init; }

    /// <summary>What leads to a match. They open once it is known whether the player may: if another match waits for him, they lead back there.</summary>
    public List<Button> matchButtons { get; } = [];

    bool isAsking, haveMatch = true, limitSync, canPlay;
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
        viewWarningLightsInfo.buttonClose.Pressed = viewWarningLightsInfo.Hide;
        viewNotGold.buttonClose.Pressed = viewNotGold.Hide;
        seat.buttonReCheckAccess.Pressed = () => CheckReconnect().Detach(this);
        viewNotGold.buttonStore.Pressed = () =>
        {
            viewNotGold.Hide();
            Shortage.SellGold().Detach(this);
        };
        viewNotGold.buttonFreeGold.Pressed = () => ButtonClickGetFreeCoin().Detach(this);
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

    /// <summary>Whoever was just refused can't ask again at once.</summary>
    async Task RunCooldown()
    {
        foreach (var button in matchButtons) button.Interactable = false;
        await Wait.Seconds(CooldownTime);
        Gate();
    }

    // The way into the queue.

    /// <summary>Sits the player down, if nothing speaks against it. What does is explained to him by whoever says no.</summary>
    /// <param name="checkCurrency">Whether he pays for his seat.</param>
    public void ButtonClickPlay(bool checkCurrency) => Play(checkCurrency).Detach(this);

    async Task Play(bool checkCurrency)
    {
        if (isAsking || inFindingMatch) return;
        isAsking = true;
        try
        {
            EventTracerExtensions.AddEvent("Start Finding Match");
            if (!await AccessToPlay()) return;
            if (!(await MasterJobManager.DoJob(new MasterJobCheckAccessForFeature(FeatureName.QUEUE, ShowWhy: true))).HaveAccess) return;
            await MasterJobManager.DoJob(new MasterJobSimpleTutorial(EnumSimpleTutorial.RandomMatch));
            await ConnectToRandomMatchMaker(checkCurrency);
        }
        finally { isAsking = false; }
    }

    /// <summary>A player may be quicker than the backend: then he is kept waiting, not sent away.</summary>
    async Task<bool> AccessToPlay()
    {
        if (!IsKnown)
        {
            var end = Process.Time + Patience;
            bool IsOver() => IsKnown || Process.Time > end;
            await ShowWaiter(IsOver);
            await Wait.Until(IsOver);
        }
        // The other match may be over by now. If not, he is offered the way back again.
        else if (haveMatch) await CheckReconnect();
        if (!IsKnown) await Tell("Lobby", "ErrorInAccess");
        return IsKnown && !haveMatch;
    }

    async Task ConnectToRandomMatchMaker(bool checkCurrency)
    {
        if (!(await MasterJobManager.DoJob(new MasterJobHasPermission(Microphone))).Has)
        {
            await MasterJobManager.DoJob(new MasterJobAddPopupMaster(
                "Lobby", "MicrophoneRecognizeCrash", PopupGroupName.Message, BackgroundButton: false, [null, () => Process.The<Device>().OpenPermissionSettings()]));
            await Wait.Seconds(1);
            await MasterJobManager.DoJob(new MasterJobRequestPermission(Microphone));
            return;
        }
        if (!(await MasterJobManager.DoJob(new MasterJobCheckAccessForFeature(FeatureName.QUEUE, ShowWhy: true))).HaveAccess)
        {
            await Tell("Report", "AccessLimitForQueue");
            return;
        }
        // Without an account there is nothing to ask of it; the services decide who may sit with whom.
        var profile = (await VellApi.GetProfile())?.Display;
        if (profile is { BirthDateConfirm: false })
        {
            await MasterJobManager.DoJob(new MasterJobShowCompleteProfile(CompleteProfileStep.Age));
            return;
        }
        if ((await MasterJobManager.DoJob(new MasterJobCheckLimitFor(ReportJobName.LIMIT_PLAY_RANKED_MATCH))).Result)
        {
            RunCooldown().Detach(this);
            return;
        }
        if (profile is not null && checkCurrency && !await IsGuest() && await Gold() < randomMatchCurrencyAmount)
        {
            await ShowNotEnoughGoldView();
            return;
        }
        var isAnswered = false;
        await ShowWaiter(() => isAnswered);
        try
        {
            // Only players with an account are told by the backend where the tables are.
            var balancer = profile is null && Process.Has<OriginAddress>(out var known) ? known : new("", -1);
            isExpected = true;
            var answer = await MasterJobManager.DoJob(new MasterJobConnectToMatchMaker(
                EnumConnectMatchType.Random, balancer.Ip, balancer.Port, Known.Text(PublicDataKeys.UniqId), Known.Text(PublicDataKeys.DisplayName), VellApi.DeviceId,
                (await MasterJobManager.DoJob(new MasterJobGetPublicIp())).PublicIp ?? "", profile?.Score ?? 0, profile?.TotalRandomMatch ?? 0,
                [new("Type", "Random"), new("MapId", (profile?.AgeGroup ?? "").ToInt()), new(PublicDataKeys.SetupId, Variant.Chosen.Setup)]));
            isExpected = answer.Connected;
            isAnswered = true;
            if (!answer.Connected && !await Explain(answer.ErrorCode)) return;
        }
        finally { isAnswered = true; }
        await MasterJobManager.DoJob(new MasterJobCheckVersion(Sync: true));
        EventTracerExtensions.AddEvent("Tap ScoreMatch btn");
        Known.Add("RandomMatchMakeTime", (float)Process.Time);
    }

    /// <summary>A booster pays for every seat.</summary>
    static async Task<bool> IsGuest() => (await MasterJobManager.DoJob(new MasterJobHaveActiveFeatureClass(MasterWorkerFeatures.Booster))).Result;

    static async Task<int> Gold() => Array.Find(await VellApi.GetCurrencies(), static balance => balance.CurrencyName == "GO")?.Amount ?? 0;

    /// <summary>Says why he didn't get into the queue. Whether the program itself may be at fault.</summary>
    async Task<bool> Explain(VellErrorCode error)
    {
        switch (error)
        {
            case VellErrorCode.ProfileUnComplete:
                await MasterJobManager.DoJob(new MasterJobShowCompleteProfile(CompleteProfileStep.PhoneNumber));
                return false;
            case VellErrorCode.CurrencyIsNotEnough:
                await ShowNotEnoughGoldView();
                return false;
            case VellErrorCode.MatchMakerIsFull or VellErrorCode.AccessDenied:
                await Tell("Lobby", $"{error}");
                return true;
            case VellErrorCode.YouAreBannedFromMatchQueueInThisSession:
                await Tell("Lobby", "MaxWarningLightsError");
                return true;
            // An address at which nobody answers is no better than none.
            case VellErrorCode.Ok or VellErrorCode.PostFailed or VellErrorCode.ErrorInAccess:
                await Tell("Lobby", "ErrorInAccess");
                return true;
            default:
                await Tell("Login", "InvalidRequest");
                return true;
        }
    }

    static async Task Tell(string group, string name) =>
        await MasterJobManager.DoJob(new MasterJobAddPopupMaster(group, name, PopupGroupName.Message, BackgroundButton: true, []));

    static Task ShowWaiter(Func<bool> isOver) => MasterJobManager.DoJob(new MasterJobShowWaiter("Waiters", "Please Wait", isOver));

    public async Task ShowNotEnoughGoldView()
    {
        viewNotGold.Tell(await Gold(), randomMatchCurrencyAmount);
        viewNotGold.Show();
    }

    // The lights that misconduct lights.

    public async Task ShowWarningLightInformationView()
    {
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
