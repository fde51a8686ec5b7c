namespace Tarnwick.Lobby;

/// <summary>
/// The conditions for a place in the lobby, checked each time the player goes there. A refusal is explained to him. He is asked for missing data, such as his
/// phone number, and then goes on.
/// </summary>
/// <param name="Feature">One of <see cref="FeatureName"/>. It also decides what his profile must contain.</param>
/// <param name="Limit">One of <see cref="ReportJobName"/>: a penalty that would keep him away.</param>
public sealed record Gates(string Feature, string Limit = ReportJobName.LIMIT_NONE)
{
    const string Microphone = "android.permission.RECORD_AUDIO";

    /// <summary>Seconds that the player has to allow the microphone in the system's settings.</summary>
    const double SettingsTime = 60;

    const double CooldownTime = 4;

    /// <summary>Whether the player needs a microphone there.</summary>
    public bool IsForTalk { get; init; }

    /// <summary>Checks only the profile; the backend's conditions are checked later.</summary>
    public bool AsksProfileOnly { get; init; }

    /// <summary>The price in gold. Players with a booster don't pay.</summary>
    public int Price { get; init; }

    /// <summary>Buttons that lead there. They are disabled for a while after a penalty has kept the player away.</summary>
    public IReadOnlyList<Button> ButtonsToLock { get; init; } = [];

    public async Task<bool> Pass()
    {
        if (Limit != ReportJobName.LIMIT_NONE && (await Waiting.ForSlow(() => MasterJobManager.DoJob(new MasterJobCheckLimitFor(Limit)))).Result)
        {
            RunCooldown().Detach(this);
            return false;
        }
        if (Feature != FeatureName.NONE)
        {
            if (!(await MasterJobManager.DoJob(new MasterJobCheckLocalAccessForFeature(Feature, ShowResponse: true))).Access) return false;
            if (!AsksProfileOnly
                && !(await Waiting.ForSlow(() => MasterJobManager.DoJob(new MasterJobCheckAccessForFeature(Feature, ShowWhy: true)))).HaveAccess) return false;
        }
        return (!IsForTalk || await HasMicrophone()) && (Price == 0 || await CanPay());
    }

    async Task RunCooldown()
    {
        Button[] lockedButtons = [.. ButtonsToLock.Where(static button => button.Interactable)];
        foreach (var button in lockedButtons) button.Interactable = false;
        await Wait.Seconds(CooldownTime);
        foreach (var button in lockedButtons) button.Interactable = true;
    }

    static async Task<bool> HasMicrophone()
    {
        if (await IsGranted()) return true;
        var (end, isClosed) = (GameProcess.Current.Time + SettingsTime, false);
        var question = (await MasterJobManager.DoJob(new MasterJobAddPopupMaster(
            "Lobby", "MicrophoneRecognizeCrash", PopupGroupName.Message, BackgroundButton: false,
            [static () => GameProcess.Current.The<Device>().OpenPermissionSettings(), () => isClosed = true]))).Request;
        await Wait.Seconds(1);
        await MasterJobManager.DoJob(new MasterJobRequestPermission(Microphone));
        while (!await IsGranted())
        {
            if (isClosed || GameProcess.Current.Time > end) return false;
            await Wait.Seconds(.5);
        }
        if (question is not null) await MasterJobManager.DoJob(new MasterJobWithdrawPopup(question));
        return true;
    }

    static async Task<bool> IsGranted() => (await MasterJobManager.DoJob(new MasterJobHasPermission(Microphone))).Has;

    async Task<bool> CanPay() =>
        (await MasterJobManager.DoJob(new MasterJobHaveActiveFeatureClass(MasterWorkerFeatures.Booster))).Result
        || Array.Exists(await VellApi.GetCurrencies(), balance => balance.CurrencyName == CurrenciesData.CURRENCY_GOLD && balance.Amount >= Price)
        || (await MasterJobManager.DoJob(new MasterJobHelpWithGold(Price))).HasEnough;
}
