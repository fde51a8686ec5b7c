namespace Tarnwick.Lobby;

/// <summary>An item that unlocks something for its owner, usually for a limited time.</summary>
public sealed record FeatureInfo(string Name, string Class, bool HasExpiration, Date ExpirationTime)
{
    public bool IsActive => !HasExpiration || !ExpirationTime.LessThanAppRunTime;
}

/// <summary>Knows the player's active features. With a booster, his seats are free.</summary>
public sealed class MasterWorkerFeatures : MasterWorkerAsync
{
    public const string Booster = nameof(Booster);

    FeatureInfo[] features = [];
    Routine? countdown;
    string? icon;

    /// <summary>All places that show the price of a seat.</summary>
    public required IReadOnlyList<SeatNote> seats { get; init; }

    /// <summary>Widgets that are only visible to owners of a class of features.</summary>
    public IReadOnlyDictionary<string, Widget> overlays { get; init; } = new Dictionary<string, Widget>();

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this,
            (MasterJobHaveActiveFeatureClass job) => new MasterJobHaveActiveFeatureClassCallback(Find(job.FeatureClass) is not null));
        return Task.CompletedTask;
    }

    /// <summary>The active feature of a class that lasts longest.</summary>
    FeatureInfo? Find(string kind) =>
        features.Where(feature => feature.Class == kind && feature.IsActive)
            .MaxBy(static feature => feature.HasExpiration ? feature.ExpirationTime.TotalSeconds : long.MaxValue);

    public void ItemsChanged(UserItemsChangedEvent changed)
    {
        features = [.. changed.Items.Where(static item => item.Catalog == "Feature")
            .Select(static item => new FeatureInfo(item.ItemId, item.Class, item.HasExpirationTime, item.Expiration))];
        FindIcon().Detach(this);
        countdown?.Stop();
        countdown = Run(CountDown);
    }

    async Task CountDown(Routine me)
    {
        var isLimited = Find(Booster) is { HasExpiration: true };
        await me.EachSecond(() =>
        {
            foreach (var (kind, overlay) in overlays) overlay.Active = Find(kind) is not null;
            return ShowBooster();
        });
        if (!isLimited) return;
        // Another one can be bought now. The time left came in whole seconds, so the backend may still be in the last one.
        await me.Seconds(1);
        await MasterJobManager.DoJob(new MasterJobSyncInventoryAndCurrency());
    }

    async Task FindIcon()
    {
        if (Find(Booster) is not { } booster) return;
        if (await Goods.Find(booster.Name) is { Icon.Path: { } path }) icon = path;
        ShowBooster();
    }

    bool ShowBooster()
    {
        var booster = Find(Booster);
        var left = booster?.ExpirationTime.CurrentRemaining() ?? default;
        var told = booster switch
        {
            null => "",
            { HasExpiration: false } => "همیشه مهمان مایی",
            _ when left is { TotalDays: > 0, Hour: > 0 } => $"تا {left.TotalDays} روز و {left.Hour} ساعت دیگر مهمان مایی",
            _ when left.TotalDays > 0 => $"تا {left.TotalDays} روز دیگر مهمان مایی",
            _ when left.Hour > 0 => $"تا {left.Hour} ساعت دیگر مهمان مایی",
            _ => $"تا {left.Minute + 1} دقیقه‌ی دیگر مهمان مایی",
        };
        foreach (var seat in seats) (seat.GuestIcon, seat.Guest) = (icon, told);
        return booster is { HasExpiration: true };
    }
}
