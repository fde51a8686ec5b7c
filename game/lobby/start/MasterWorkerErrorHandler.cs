namespace Tarnwick.Lobby;

/// <summary>The reaction to an error in a scene: a popup, a report to the backend.</summary>
/// <param name="message">What they are told.</param>
public sealed record ErrorHudInfo(
    EnumError enumError, string scene, bool showPopup = false, string popupGroup = "", string popupName = "",
    PopupGroupName popupType = PopupGroupName.Message, bool sendToServer = false, string message = "");

/// <summary>Does about an error what is written for it.</summary>
public sealed class MasterWorkerErrorHandler : MasterWorkerAsync
{
    /// <summary>The first that fits counts.</summary>
    public ErrorHudInfo[] errorsHud { get; init; } = DataFile.Read<ErrorHudInfo[]>("errors") ?? [];

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobError job) => Handle(job.EnumError).Detach(this));
        MasterBroadcast.SubscripBroadcast(this, (VellLoggedInEvent _) => TellOfCrash().Detach(this));
        return Task.CompletedTask;
    }

    /// <summary>The last time, the program broke off.</summary>
    async Task TellOfCrash()
    {
        if (!Process.Has<LastWords>(out var words)) return;
        await Later.WhenDrawn();
        await words.Tell(static async text => (await VellApi.SendErrorToServer($"{EnumError.CrashReport}", "", text)).Success);
    }

    async Task Handle(EnumError code)
    {
        // A match has the scene of its variant beside its own.
        if (Array.Find(errorsHud, info => info.enumError == code && Process.Scenes.Loaded.Any(scene => scene.Name == info.scene)) is not { } info)
        {
            Process.Log.Error("Errors", $"Could not find errorHud: {code}");
            return;
        }
        if (info.showPopup)
            await MasterJobManager.DoJob(new MasterJobAddPopupMaster(info.popupGroup, info.popupName, info.popupType, BackgroundButton: true, []));
        if (info.sendToServer) await VellApi.SendErrorToServer(info.enumError, info.scene, info.message);
    }
}
