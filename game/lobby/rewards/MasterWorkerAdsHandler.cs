namespace Tarnwick.Lobby;

/// <summary>Shows one of the game's own advertisements. A player who closes it early gets no reward.</summary>
public sealed class MasterWorkerAdsHandler(PosterView view) : MasterWorkerAsync
{
    const int Seconds = 6;

    readonly Poster[] posters = DataFile.Read<Poster[]>("posters") ?? [];
    TaskCompletionSource<AdRespondType>? watching;

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, async (MasterJobShowAds _) =>
        {
            var outcome = await ShowRewardedAd();
            if (outcome == AdRespondType.Errored) await Popups.Tell("Lobby", "AdsNotAvailable");
            return new MasterJobShowAdsCallback(outcome == AdRespondType.Rewarded, outcome);
        });
        view.buttonClose.Pressed = () => End(AdRespondType.Closed);
        view.buttonDone.Pressed = () => End(AdRespondType.Rewarded);
        return Task.CompletedTask;
    }

    async Task<AdRespondType> ShowRewardedAd()
    {
        End(AdRespondType.Closed);
        if (posters.Length == 0) return AdRespondType.Errored;
        var mine = watching = new();
        var poster = posters[Process.Random.Next(posters.Length)];
        view.ShowPoster(poster, (await MasterJobManager.DoJob(new MasterJobGetAsset(poster.person, EnumItemType.OutfitCustom))).Asset as OutfitCustom);
        view.Show();
        var left = Seconds;
        var reading = Run(me => me.EachSecond(() => (view.Seconds = left--) > 0));
        var outcome = await mine.Task;
        reading.Stop();
        return outcome;
    }

    void End(AdRespondType outcome)
    {
        view.Hide();
        watching?.TrySetResult(outcome);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        watching?.TrySetResult(AdRespondType.Closed);
    }
}
