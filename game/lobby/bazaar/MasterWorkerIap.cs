namespace Tarnwick.Lobby;

/// <summary>
/// Purchases with real money. Only the backend decides whether something was paid. It is asked until it has decided, even after the next start.
/// </summary>
public sealed class MasterWorkerIap : MasterWorkerAsync
{
    const double RetryPause = 10;

    readonly BaseMarketHandler market =
        Choose(Process.Has<MarketTargetInfo>(out var told) ? told : DataFile.Read<MarketTargetInfo>("market") ?? new(EnumMarketTarget.ZarinPal));

    bool isAsking;
    readonly BrowserVisit visit = new("Store");
    Payment? visited;

    static BaseMarketHandler Choose(MarketTargetInfo target) =>
        target.market == EnumMarketTarget.SibApp ? new MarketSibApp(target) : new MarketZarinPal(target);

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobGetTargetMarket _) => new MasterJobGetTargetMarketCallback(market.MarketTarget));
        MasterJobManager.SubscriptJob(this, (MasterJobPurchaseProduct job) => Purchase(job));
        MasterJobManager.SubscriptJob(this,
            (MasterJobSkuConsumed job) => new MasterJobSkuConsumedCallback(Payments.Open.Any(payment => payment.ItemId == job.Sku)));
        MasterJobManager.SubscriptJob(this, async (MasterJobRateUs _) =>
        {
            if (!(await MasterJobManager.DoJob(new MasterJobOpenUrl("Rate"))).Success) await TellUnreachable();
        });
        Run(async me =>
        {
            await Later.WhenDrawn();
            while (true)
            {
                if (Payments.Open.Any()) await ProcessPayments(null);
                await me.Seconds(RetryPause);
            }
        });
        return Task.CompletedTask;
    }

    /// <summary>Opens the help page about purchases, if there is one.</summary>
    public async Task PurchaseGuid()
    {
        EventTracerExtensions.AddEvent("Tap purchase problem link");
        await MasterWorkerGlobalLink.OpenUrl(market.HelpTag);
    }

    async Task<MasterJobPurchaseProductCallback> Purchase(MasterJobPurchaseProduct job)
    {
        var failed = new MasterJobPurchaseProductCallback(false, "", "", market.MarketTarget);
        // Continues an abandoned payment, so that the player can't pay twice.
        var payment = Payments.Open.FirstOrDefault(payment => payment.InvoiceId == job.InvoiceId && Process.Date - payment.At < market.PageTime);
        if (payment is null)
        {
            var returnTo = ReturnAddress.New();
            if (await Waiting.For(() => market.Request(job.IsPackage, job.Sku, job.Amount, returnTo)) is not { } asked)
            {
                await TellUnreachable();
                return failed;
            }
            payment = new Payment(VellApi.UniqueId, job.ItemId, Process.Date, asked, job.InvoiceId, IsPackage: job.IsPackage, ReturnTo: returnTo);
            Payments.Add(payment);
        }
        var reference = payment.Token;
        if (!Payments.Save())
        {
            Close(payment, isPaid: false);
            await Popups.Tell("Store", "DiskFull");
            return failed;
        }
        // Waits for the player to return, unless he gives up, buys something else, or the backend has already decided.
        visited = payment;
        var token = await visit.Begin(cancel => market.Visit(payment, cancel));
        await Wait.Until(() => !isAsking);
        // The payment is saved; the next scene's worker continues with it.
        if (IsDestroyed) return failed;
        // The payment may have been decided before the player came back.
        if (!Payments.Open.Contains(payment))
        {
            if (Payments.All.Contains(payment with { IsOpen = false, IsPaid = true })) return new(true, job.Sku, reference, market.MarketTarget);
            if (token is not null) await Popups.Tell("Store", "IllegalPurchase");
            return failed;
        }
        if (token is null) return failed;
        var hasRefused = token.Length == 0;
        if (!hasRefused && token != reference) Payments.Change(payment, payment = payment with { Token = token });
        return await ProcessPayments(payment, hasRefused) ? new(true, job.Sku, payment.Token, market.MarketTarget) : failed;
    }

    /// <summary>Asks the backend about all undecided payments.</summary>
    /// <param name="awaited">The payment from which the player is returning: he is told its result at once.</param>
    /// <param name="hasRefused">Whether he has refused to pay it, which a real gateway doesn't tell the backend.</param>
    async Task<bool> ProcessPayments(Payment? awaited, bool hasRefused = false)
    {
        if (isAsking) return false;
        isAsking = true;
        try
        {
            var isPaid = false;
            foreach (var payment in Payments.Open.ToArray())
            {
                var isAwaited = payment == awaited;
                Task<VellPurchaseGemJobCallback> Ask() => VellApi.Purchase(payment.InvoiceId, payment.Token);
                var answer = await (isAwaited ? Waiting.For(Ask) : Ask());
                switch (answer.ErrorCode)
                {
                    // Already booked: the first answer was lost.
                    case VellErrorCode.InvoiceClosedAlready or VellErrorCode.UsedTokenBefore:
                    case VellErrorCode.Ok when answer.Success:
                        Close(payment, isPaid: true);
                        isPaid |= isAwaited;
                        await Deliver(payment);
                        break;
                    case VellErrorCode.InvalidPurchaseToken or VellErrorCode.InvoiceNotExist:
                    case VellErrorCode.AliveInvoiceWithUnknownStatus when isAwaited && hasRefused:
                        Close(payment, isPaid: false);
                        if (isAwaited) await Popups.Tell("Store", "IllegalPurchase");
                        break;
                    // The player may still be paying.
                    case VellErrorCode.AliveInvoiceWithUnknownStatus: break;
                    // Other errors say nothing about the payment.
                    default:
                        if (isAwaited) await Popups.Tell("Store", "ErrorOnPurchase");
                        break;
                }
            }
            return isPaid;
        }
        finally { isAsking = false; }
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        visit.End();
    }

    void Close(Payment payment, bool isPaid)
    {
        Payments.Change(payment, payment with { IsOpen = false, IsPaid = isPaid });
        if (payment == visited) visit.End();
    }

    /// <summary>Packages arrive as gifts, everything else directly.</summary>
    static async Task Deliver(Payment payment)
    {
        if (!payment.IsPackage)
        {
            if (await Goods.Find(payment.ItemId) is { } item) await GoodNews.Tell(item);
            // The store may sell items that this version doesn't know.
            else await Popups.Tell("Store", "PurchaseSuccessNoIcon");
        }
        await MasterJobManager.DoJob(new MasterJobSyncInventoryAndCurrency());
        await VellApi.SyncCurrencies();
        await MasterJobManager.DoJob(new MasterJobSyncGiftData());
        await MasterJobManager.DoJob(new MasterJobSyncPlayerOffers());
    }

    /// <summary>Shown before a payment has begun, so nothing can be lost.</summary>
    public static Task TellUnreachable() => Popups.Tell("Lobby", "PostFailed");
}
