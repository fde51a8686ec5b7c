namespace Tarnwick.Lobby;

/// <summary>Tells something useful to those who wait for a table: all there is to tell, before anything is told again.</summary>
/// <param name="view">Where they wait.</param>
public sealed class MasterWorkerTipHud(QueueView view) : MasterWorkerAsync
{
    readonly HashSet<TipInfo> told = [];
    TipInfo[] _tipsData = [];
    Routine? rotation;

    /// <summary>Seconds between two tips, until the backend says otherwise.</summary>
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

    /// <summary>None as long as nobody has told any.</summary>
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
