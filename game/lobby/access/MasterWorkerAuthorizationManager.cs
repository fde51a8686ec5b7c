namespace Tarnwick.Lobby;

/// <summary>Knows what the player may do, and tells him the reasons for a refusal.</summary>
public sealed class MasterWorkerAuthorizationManager : MasterWorkerAsync
{
    public readonly MasterWorkerEvent<CheckLocalAccessForFeatureEvent> onCheckLocalAccessForFeature = new();

    /// <summary>Null until the backend has answered once; until then everything is allowed.</summary>
    FeatureAccessData[]? _featureAccessDataArray;

    /// <summary>Whether the player's data have changed since the last answer.</summary>
    bool isOld;

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobInitAuthorizationManager _) => Load());
        MasterJobManager.SubscriptJob(this, (MasterJobCheckAccessForFeature job) => CheckAccess(job));
        MasterJobManager.SubscriptJob(this, async (MasterJobCheckLocalAccessForFeature job) =>
            new MasterJobCheckLocalAccessForFeatureCallback(await CheckLocalAccessForFeature(job.Feature, job.ShowResponse)));
        MasterBroadcast.SubscripBroadcast(this, (VellSyncProfileEvent _) => { isOld = true; });
        return Task.CompletedTask;
    }

    async Task Load()
    {
        var callback = await VellApi.GetFeatureAccessList();
        if (callback.Success) (_featureAccessDataArray, isOld) = (callback.FeatureAccessDataArray, false);
        else Process.Log.Error("Authorization", $"callback.Success False: {callback.ErrorCode}");
    }

    /// <summary>A feature's rule; null without one.</summary>
    public FeatureAccessData? GetFeatureAccessData(string feature)
    {
        if (_featureAccessDataArray is null) Process.Log.Error("Authorization", "_featureAccessDataArray Is null");
        return Array.Find(_featureAccessDataArray ?? [], rule => rule.ENGFeature == feature);
    }

    async Task<MasterJobCheckAccessForFeatureCallback> CheckAccess(MasterJobCheckAccessForFeature job)
    {
        // The player may have met the conditions in the meantime.
        if (isOld || GetFeatureAccessData(job.Feature) is { Access: false }) await Load();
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

    /// <summary>Strangers needn't know who somebody is, but friends must be able to find him again.</summary>
    public async Task<bool> CheckLocalAccessForFeature(string feature, bool showResponse)
    {
        if (feature is not (FeatureName.ENTER_SOCIAL or FeatureName.JOIN_LOBBY or FeatureName.CREATE_LOBBY or FeatureName.QUEUE)) return true;
        for (var asked = ""; ;)
        {
            var missing = Missing(feature, await VellApi.GetProfile());
            // The player may have added the missing data on another phone.
            if (missing.Length > 0 && (await VellApi.SyncProfile()).Success) missing = Missing(feature, await VellApi.GetProfile());
            if (missing.Length > 0 && missing == asked) return false;
            await onCheckLocalAccessForFeature.RaiseAndBroadcast(new(
                feature, missing.Length == 0, showResponse && missing.Length > 0 ? missing : FeatureAccessResponse.DO_NOTHING));
            if (missing.Length == 0 || !showResponse) return missing.Length == 0;
            asked = missing;
        }
    }

    static string Missing(string feature, ProfileInfo? profile) => profile?.Display switch
    {
        // Without an account there is no profile to check; the services decide who may play with whom.
        null when feature == FeatureName.QUEUE => "",
        not { Authenticate: true } when feature != FeatureName.QUEUE => FeatureAccessResponse.SHOW_COMPLETE_PROFILE_PHONE_NUMBER,
        { BirthDateConfirm: false } => FeatureAccessResponse.SHOW_COMPLETE_PROFILE_BIRTH_DATE,
        _ => "",
    };
}
