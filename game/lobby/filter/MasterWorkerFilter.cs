namespace Tarnwick.Lobby;

/// <summary>Checks texts that players write for others, by the word lists from the backend.</summary>
public sealed class MasterWorkerFilter : MasterWorkerAsync
{
    readonly BaseFilter[] filters = [new TextFilter()];

    public override Task ActiveMasterWorker()
    {
        LoadWords().Detach(this);
        MasterJobManager.SubscriptJob(this, (MasterJobFilterValidateName job) =>
            new MasterJobFilterValidateNameCallback(NameRules.FaultOf(job.Text, IsBad, job.MinLength), job.Text));
        MasterJobManager.SubscriptJob(this, (MasterJobFilter job) => new MasterJobFilterCallback(GetFilter(job.Type)?.Filter(job.FilterArgs)));
        MasterJobManager.SubscriptJob(this, (MasterJobCheckForFiltering _) => new MasterJobCheckForFilteringCallback(false));
        return Task.CompletedTask;
    }

    async Task LoadWords()
    {
        var known = await VellApi.GetFilter();
        // Only signed-in players can load the word lists.
        if (known is null && VellApi.UniqueId.Length > 0) known = (await VellApi.SyncFilter()).FilterInfo;
        if (known is null)
        {
            if (VellApi.UniqueId.Length > 0) Process.Log.Error("Filter", "There are no words to look for: all texts pass.");
            return;
        }
        foreach (var told in known.Filters) GetFilter(FilterType.Text)!.Init(new TextFilterInitArgs(told.Words));
    }

    BaseFilter? GetFilter(FilterType type) => Array.Find(filters, filter => filter.Type == type);

    bool IsBad(string text) => GetFilter(FilterType.Text)!.Filter(new TextFilterArgs(text)) is TextFilterCallback { Filtered: true };
}
