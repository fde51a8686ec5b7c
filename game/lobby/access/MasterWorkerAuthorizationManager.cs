namespace Tarnwick.Lobby;

/// <summary>Knows what the player may do, and tells him why not the rest.</summary>
public sealed class MasterWorkerAuthorizationManager : MasterWorkerAsync
{
    public readonly MasterWorkerEvent<CheckLocalAccessForFeatureEvent> onCheckLocalAccessForFeature = new();

    /// <summary>None until the backend has answered once: then everything is allowed.</summary>
    FeatureAccessData[]? _featureAccessDataArray;

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobInitAuthorizationManager _) => Load());
        MasterJobManager.SubscriptJob(this, (MasterJobCheckAccessForFeature job) => CheckAccess(job));
        MasterJobManager.SubscriptJob(this, async (MasterJobCheckLocalAccessForFeature job) =>
            new MasterJobCheckLocalAccessForFeatureCallback(await CheckLocalAccessForFeature(job.Feature, job.ShowResponse)));
        return Task.CompletedTask;
    }

    async Task Load()
    {
        var callback = await VellApi.GetFeatureAccessList();
        if (callback.Success) _featureAccessDataArray = callback.FeatureAccessDataArray;
        else Process.Log.Error("Authorization", $"callback.Success False: {callback.ErrorCode}");
    }

    /// <summary>What isn't listed has no rule.</summary>
    public FeatureAccessData? GetFeatureAccessData(string feature)
    {
        if (_featureAccessDataArray is null) Process.Log.Error("Authorization", "_featureAccessDataArray Is null");
        return Array.Find(_featureAccessDataArray ?? [], rule => rule.ENGFeature == feature);
    }

    async Task<MasterJobCheckAccessForFeatureCallback> CheckAccess(MasterJobCheckAccessForFeature job)
    {
        if (GetFeatureAccessData(job.Feature) is not { } rule) return new(true, null);
        if (!rule.Access && job.ShowWhy)
            await MasterJobManager.DoJob(new MasterJobAddPopupMaster(
                "Authorization", "FeatureAccess", PopupGroupName.Authorization, BackgroundButton: true, [Close], CustomDynamicData: [.. Explain(rule)]));
        return new(rule.Access, rule);

        void Close() => MasterJobManager.DoJob(new MasterJobHidePopup(PopupGroupName.Authorization)).Detach(this);
    }

    static IEnumerable<CustomDynamicData> Explain(FeatureAccessData rule)
    {
        yield return new("ENGFeature", rule.ENGFeature);
        yield return new("FAFeature", rule.FAFeature);
        yield return new("ConditionsCount", rule.Conditions.Length);
        foreach (var (i, condition) in rule.Conditions.Index())
        {
            yield return new($"ENGName{i}", condition.EngName);
            yield return new($"FAName{i}", condition.FaName);
            yield return new($"CurrentValue{i}", condition.CurrentValue);
            yield return new($"TargetValue{i}", condition.TargetValue);
            yield return new($"Pass{i}", condition.Pass);
        }
    }

    public async Task<bool> CheckLocalAccessForFeature(string feature, bool showResponse)
    {
        if (feature != FeatureName.ENTER_SOCIAL) return true;
        var missing = (await VellApi.GetProfile())?.Display switch
        {
            not { Authenticate: true } => FeatureAccessResponse.SHOW_COMPLETE_PROFILE_PHONE_NUMBER,
            { BirthDateConfirm: false } => FeatureAccessResponse.SHOW_COMPLETE_PROFILE_BIRTH_DATE,
            _ => null,
        };
        await onCheckLocalAccessForFeature.RaiseAndBroadcast(new(
            feature, missing is null, showResponse && missing is not null ? missing : FeatureAccessResponse.DO_NOTHING));
        return missing is null;
    }
}
