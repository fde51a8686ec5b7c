namespace Tarnwick.Lobby;

/// <summary>Shows tips to players in the queue. No tip is repeated before all were shown.</summary>
/// <param name="view">The queue's screen.</param>
public sealed class MasterWorkerTipHud(QueueView view) : MasterWorkerAsync
{
    readonly HashSet<TipInfo> told = [];
    TipInfo[] _tipsData = [];
    Routine? rotation;

    /// <summary>Seconds between two tips, unless the backend sets another time.</summary>
    public int showPeriod { get; set; } = 30;

    public override Task ActiveMasterWorker()
    {
        Init().Detach(this);
        return Task.CompletedTask;
    }

    async Task Init()
    {
        await Later.WhenDrawn();
        if (await VellApi.SyncTips() is { Success: true, TipsDetail: { } tips }) (showPeriod, _tipsData) = (tips.ShowPeriod, tips.TipsInfo);
        else Process.Log.Error("Tips", "Callback is not Success!");
    }

    public void RunMatchQueueTip()
    {
        StopMatchQueueTip();
        rotation = Run(async me =>
        {
            while (FetchTip() is { } tip)
            {
                view.tipText.Text = tip.Description.Length > 0 ? tip.Description : tip.Title;
                await me.Seconds(Math.Max(showPeriod, 1));
            }
        });
    }

    public void StopMatchQueueTip() => rotation?.Stop();

    /// <summary>The next tip; null if there are none.</summary>
    public TipInfo? FetchTip()
    {
        if (_tipsData.Length == 0) return null;
        if (told.Count == _tipsData.Length) told.Clear();
        TipInfo[] left = [.. _tipsData.Except(told)];
        var tip = left[Process.Random.Next(left.Length)];
        told.Add(tip);
        return tip;
    }
}
