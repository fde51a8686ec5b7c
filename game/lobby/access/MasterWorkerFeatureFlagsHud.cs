namespace Tarnwick.Lobby;

/// <summary>A part of the lobby that the backend can open, announce and close.</summary>
/// <param name="flag">Its name at the backend.</param>
/// <param name="governed">Hidden completely while the feature is closed.</param>
/// <param name="panelComingSoon">Covers the feature while it is only announced.</param>
/// <param name="isOpen">Whether it is open as long as the backend doesn't mention it.</param>
public sealed record FeatureFlag(string flag, Widget governed, Button button, Widget panelComingSoon, bool isOpen = false)
{
    public void Init() => SetFlag(isOpen ? 0 : 1);

    /// <param name="status">0 for open, 1 for closed, 2 and 3 for announced; other values are ignored.</param>
    public void SetFlag(int status)
    {
        if (status is < 0 or > 3) return;
        button.Interactable = status == 0;
        governed.Active = status != 1;
        panelComingSoon.Active = status >= 2;
    }
}

/// <summary>Shows the parts of the lobby that the backend has opened for this version of the program.</summary>
public sealed class MasterWorkerFeatureFlagsHud : MasterWorkerAsync
{
    public required FeatureFlag[] _flags { get; init; }

    public override Task PreActivation()
    {
        foreach (var flag in _flags) flag.Init();
        return Task.CompletedTask;
    }

    public override Task ActiveMasterWorker()
    {
        SyncFeatures().Detach(this);
        return Task.CompletedTask;
    }

    async Task SyncFeatures()
    {
        await Later.WhenDrawn();
        var callback = await VellApi.SyncFeatureFlags();
        if (!callback.Success) return;
        foreach (var told in callback.FeatureFlags) Array.Find(_flags, known => known.flag == told.Feature)?.SetFlag(told.Status);
    }
}
