namespace Tarnwick.Lobby;

/// <summary>Lets the player turn the wheel. The prize is decided before it turns, and waits as a gift whatever happens meanwhile.</summary>
public sealed class MasterWorkerRouletteHud(WheelWindow view) : MasterWorkerAsync
{
    /// <summary>Seconds for which the wheel turns, and until the prize is offered.</summary>
    const double Turning = 8, UntilPrize = 10;

    const string FreeTicket = "FreeFirstSpinnerTicket";

    readonly OneAtATime turn = new();
    bool _inSpin;
    RouletteInfoData? wheel;

    public Signal onSpinEndsEvent { get; } = new();
    public Signal onFreeEnergyGotEvent { get; } = new();

    public override Task ActiveMasterWorker()
    {
        view.Spin.Pressed = () => Spin().Detach(this);
        view.Free.Pressed = () => turn.Do(ButtonClickFreeAds).Detach(this);
        view.Back.Pressed = HideView;
        return Task.CompletedTask;
    }

    public async Task ShowView()
    {
        EventTracerExtensions.AddEvent("Tap wheel of luck in Main Menu");
        wheel = (await VellApi.GetRouletteData() ?? []).FirstOrDefault();
        view.Note.Clear();
        if (wheel is null) view.Note.Empty("چرخ را برده‌اند تعمیر", "زود برمی‌گردد.");
        else if (!_inSpin) view.Wheel.Setup(wheel.Rewards);
        view.Wheel.Active = view.Turn.Active = wheel is not null;
        view.Show();
    }

    void HideView()
    {
        EventTracerExtensions.AddEvent("Tap Exit Wheel of luck");
        view.Hide();
    }

    async Task Spin()
    {
        if (_inSpin || wheel is not { } turned) return;
        (_inSpin, view.Spin.Interactable) = (true, false);
        try
        {
            // The ticket of a new day isn't announced.
            if (!await CanPay()) await SyncTickets();
            if (!await CanPay())
            {
                await Popups.Tell("Lobby", "SpinFailedDontHaveEnergy");
                return;
            }
            var answer = await VellApi.SpinRoulette(turned.Id);
            if (answer.Success)
            {
                var price = new Dictionary<string, object> { ["costItemId"] = turned.CostItemId, ["costItemAmount"] = $"{turned.CostItemAmount}" };
                EventTracerExtensions.AddEvent("Spin Wheel of luck", $"{turned.Id}", price);
                view.Wheel.Spin(answer.Slot, Turning);
                await Wait.Seconds(UntilPrize);
                EventTracerExtensions.AddEvent("Claim Reward Wheel of luck 1", $"{turned.Id}", price);
            }
            else await Popups.Tell("Lobby", "SpinFailed");
            // During a match a prize would disturb, so it waits.
            if (IsDestroyed) return;
            // Even without an answer, the ticket may be used up and the prize waiting.
            await SyncTickets();
            onSpinEndsEvent.Raise();
        }
        finally { (_inSpin, view.Spin.Interactable) = (false, true); }

        async Task<bool> CanPay() => (await MasterJobManager.DoJob(new MasterJobUserHaveItemCount(turned.CostItemId, turned.CostItemAmount))).Result;
    }

    static async Task SyncTickets()
    {
        await MasterJobManager.DoJob(new MasterJobSyncInventoryAndCurrency());
        await VellApi.SyncCurrencies();
    }

    async Task ButtonClickFreeAds()
    {
        EventTracerExtensions.AddEvent("Tap Reward video btn");
        var reward = await MasterJobManager.DoJob(new MasterJobGetRewardDetail(FreeTicket));
        if (!reward.CanTake || !(await MasterJobManager.DoJob(new MasterJobShowAds())).Success) return;
        EventTracerExtensions.AddEvent("Complete Reward Video");
        var answer = await Waiting.For(() => VellApi.FreeRouletteAds(reward.Id));
        if (answer.Success) EventTracerExtensions.AddEvent("Clam Energy Reward in Wheel of luck");
        else Refusal.Of(answer.ErrorCode).Tell();
        await SyncTickets();
        onFreeEnergyGotEvent.Raise();
        if (answer.Success && !IsDestroyed) await Popups.Tell("Lobby", "CongratsSpinNow");
    }
}
