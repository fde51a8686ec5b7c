namespace Tarnwick.Backend;

/// <summary>Keeps the forbidden words on the phone, and loads them again only if they have changed.</summary>
sealed class MasterWorkerFilters : VellMasterWorker
{
    const string Version = "FiltersVersion", Words = "FiltersJson";

    FilterInfo? filters;

    static Preferences Kept => GameProcess.Current.The<Preferences>();

    public override void ActiveMasterWorker()
    {
        AtLogin<string>("filter_version", Update);
        Serve((VellSyncFiltersDataJob job) => Post<VellSyncFiltersDataJobCallback>("GetFilters", [.. Phone, "version"], job, Keep));
        Serve((VellGetFiltersDataJob _) => new VellGetFiltersDataJobCallback(filters));
    }

    void Update(string version)
    {
        if (Kept.Get(Version) == version) filters = new Payload(Kept.Get(Words)).Read<FilterInfo>("");
        else VellApi.SyncFilter().Detach(this);
    }

    Task Keep(VellSyncFiltersDataJobCallback reply, Payload told)
    {
        filters = reply.FilterInfo!;
        Kept.Set(Version, filters.Version);
        Kept.Set(Words, told.Read<string>("filter_info"));
        return Task.CompletedTask;
    }
}
