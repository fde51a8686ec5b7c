namespace Tarnwick.Lobby;

/// <summary>The reaction to an error in a scene: a popup, and a report to the backend.</summary>
/// <param name="message">Text of the report to the backend.</param>
public sealed record ErrorHudInfo(
    EnumError enumError, string scene, bool showPopup = false, string popupGroup = "", string popupName = "",
    PopupGroupName popupType = PopupGroupName.Message, bool sendToServer = false, string message = "");

/// <summary>Reacts to errors as the file of errors says.</summary>
public sealed class MasterWorkerErrorHandler : MasterWorkerAsync
{
    /// <summary>The reactions; the first that matches is used.</summary>
    public ErrorHudInfo[] errorsHud { get; init; } = DataFile.Read<ErrorHudInfo[]>("errors") ?? [];

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobError job) => Handle(job.EnumError).Detach(this));
        MasterBroadcast.SubscripBroadcast(this, (VellLoggedInEvent _) => TellOfCrash().Detach(this));
        return Task.CompletedTask;
    }

    /// <summary>Reports that the program crashed last time.</summary>
    async Task TellOfCrash()
    {
        if (!Process.Has<CrashLog>(out var words)) return;
        await Later.WhenDrawn();
        await words.Tell(static async text => (await VellApi.SendErrorToServer($"{EnumError.CrashReport}", "", text)).Success);
    }

    async Task Handle(EnumError code)
    {
        // In a match, two scenes are loaded: the match and its variant.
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
