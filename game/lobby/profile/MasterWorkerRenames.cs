namespace Tarnwick.Lobby;

/// <summary>Changes the player's name. If it fails, he is told why.</summary>
public readonly record struct MasterJobUpdateDisplayName(string DisplayName) : IMasterJobArgs<MasterJobUpdateDisplayNameCallback>;

/// <param name="Text">The name as it was accepted.</param>
public readonly record struct MasterJobUpdateDisplayNameCallback(bool Success, string Text) : IMasterJobCallback;

/// <summary>Lets the player change his name, at the backend's price.</summary>
public sealed class MasterWorkerRenames(MasterWorkerPlayerProfileHud profile, RenameSheet view) : MasterWorkerAsync
{
    static readonly Dictionary<VellErrorCode, Refusal> refusals = new() { [VellErrorCode.AuthAccessDenied] = new("FailedConnection") };

    readonly Errand errand = new(static error =>
    {
        // The player has spent his gems elsewhere meanwhile.
        if (error == VellErrorCode.CurrencyIsNotEnough) MasterWorkerShortage.Tell(isGold: false).Detach(nameof(MasterWorkerRenames));
        else Refusal.Of(error, refusals).Tell();
    });

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, async (MasterJobUpdateDisplayName job) =>
        {
            var (isNew, name) = await UpdateDisplayName(job.DisplayName);
            return new MasterJobUpdateDisplayNameCallback(isNew, name);
        });
        return Task.CompletedTask;
    }

    /// <summary>The price in gems. A guest's first own name is free.</summary>
    static async Task<int> Price() =>
        await VellApi.GetProfile() is { Display.FreeNameChange: true } ? 0 : (await VellApi.GetGameData()).GameDataInfo?.RenameGems ?? 0;

    public void Ask() => Open().Detach(this);

    /// <summary>Checks the limits first, so that the player doesn't choose a name in vain.</summary>
    async Task Open()
    {
        EventTracerExtensions.AddEvent("Tap rename btn");
        if (await new Gates(FeatureName.NONE, ReportJobName.LIMIT_RENAME).Pass()) view.Show(await Price());
    }

    async Task<(bool IsNew, string Name)> UpdateDisplayName(string wanted)
    {
        if (!await AuthorizationManagerExtensions.CheckFullAccess("Rename", ReportJobName.LIMIT_RENAME)) return (false, wanted);
        var (result, name) = await MasterJobManager.DoJob(new MasterJobFilterValidateName(wanted, NameRules.Shortest));
        if (result != NameFilterValidationCallbackEnum.Valid)
        {
            await Popups.Tell("Profile", $"{result}");
            return (false, wanted);
        }
        if (name == PublicData.Instance.dataHandler.Text(PublicDataKeys.DisplayName)) return (false, name);
        var gems = (await VellApi.GetCurrencies())?.FirstOrDefault(static balance => balance.CurrencyName == CurrenciesData.CURRENCY_GEM)?.Amount ?? 0;
        if (gems < await Price())
        {
            await MasterWorkerShortage.Tell(isGold: false);
            return (false, name);
        }
        var isNew = await errand.Run(this, () => VellApi.UpdateDisplayName(name));
        await VellApi.SyncCurrencies();
        if (!isNew) return (false, name);
        EventTracerExtensions.AddEvent("Success Rename");
        await VellApi.SyncProfile();
        await profile.SetDisplayName(name, VellApi.UniqueId, -1, (await VellApi.GetProfile())?.Display.YearsInGame() ?? 0);
        return (true, name);
    }
}
