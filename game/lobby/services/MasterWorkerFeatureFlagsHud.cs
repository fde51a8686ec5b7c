namespace Tarnwick.Lobby;

/// <summary>A part of the lobby that the backend opens when it is ready.</summary>
/// <param name="flag">By which the backend knows it.</param>
/// <param name="governed">What is not there at all until then.</param>
/// <param name="panelComingSoon">Lies over it while it is only announced.</param>
public sealed record FeatureFlag(string flag, Widget governed, Button button, Widget panelComingSoon)
{
    public void Inactive() => governed.Active = panelComingSoon.Active = false;

    /// <param name="status">0 open, 1 closed, 2 and 3 announced; whatever else a newer backend may say changes nothing.</param>
    public void SetFlag(int status)
    {
        if (status is < 0 or > 3) return;
        button.Interactable = status == 0;
        governed.Active = status != 1;
        panelComingSoon.Active = status >= 2;
    }
}

/// <summary>Shows of the lobby what the backend has opened for this version of the program.</summary>
public sealed class MasterWorkerFeatureFlagsHud : MasterWorkerAsync
{
    public required FeatureFlag[] _flags { get; init; }

    public override Task PreActivation()
    {
        foreach (var flag in _flags) flag.Inactive();
        return Task.CompletedTask;
    }

    public override Task ActiveMasterWorker()
    {
        SyncFeatures().Detach(this);
        return Task.CompletedTask;
    }

    async Task SyncFeatures()
    {
        var callback = await VellApi.SyncFeatureFlags();
        if (!callback.Success) return;
        foreach (var told in callback.FeatureFlags) Array.Find(_flags, known => known.flag == told.Feature)?.SetFlag(told.Status);
    }
}
