namespace Tarnwick.Backend;

/// <summary>
/// The web API for the rest of the game. One client serves a process in all scenes, until a restart. A request that nobody serves gets an empty answer, so test
/// for success, not for an error.
/// </summary>
public static partial class VellApi
{
    static Client Running => GameProcess.Current.The<Client>();

    /// <summary>Together with the unique id it proves the player's identity, so it must never be logged or shown.</summary>
    public static string DeviceId => GameProcess.Current.The<Device>().Id;

    /// <summary>Id of the signed-in account; empty before.</summary>
    public static string UniqueId
    {
        get => Running.UniqueId;
        internal set => Running.UniqueId = value;
    }

    /// <summary>Starts the client, unless it is already running.</summary>
    public static void Initialize()
    {
        if (Running.Workers.Length > 0) return;
        // Addresses that the program was started with come before those in the content.
        if (!GameProcess.Current.Has<DataBaseUrls>(out _) && DataFile.Read<DataBaseUrls>("backend") is { } urls) DataBaseManager.Setup(urls);
        // After a sign-in they are told in this order: the player's id must be known before anybody asks for his data.
        Running.Workers =
        [
            new MasterWorkerDataBasePost(),
            new MasterWorkerAuthentication(),
            new MasterWorkerProfile(),
            new MasterWorkerCurrency(),
            new MasterWorkerInventory(),
            new MasterWorkerShop(),
            new MasterWorkerReport(),
            new MasterWorkerGameData(),
            new MasterWorkerCustomData(),
            new MasterWorkerInProgressMatches(),
            new MasterWorkerBan(),
            new MasterWorkerGift(),
            new MasterWorkerMatchHistory(),
            new MasterWorkerNews(),
            new MasterWorkerAccounting(),
            new MasterWorkerLink(),
            new MasterWorkerLeaderboard(),
            new MasterWorkerFilters(),
            new MasterWorkerRoulette(),
            new MasterWorkerCoolDowns(),
            new MasterWorkerReward(),
            new MasterWorkerHintAPI(),
            new MasterWorkerTipAPI(),
            new MasterWorkerMedalAPI(),
            new MasterWorkerScoreData(),
            new MasterWorkerReportPool(),
            new MasterWorkerStaticInfo(),
            new MasterWorkerOffer(),
            new MasterWorkerErrorHandlerAPI(),
            new MasterWorkerAuthAPI(),
            new MasterWorkerTestLobbyAPI(),
            new MasterWorkerDownloadManagerAPI(),
            new MasterWorkerNetworkAPI(),
            new MasterWorkerSocialApiExtensions(),
            new MasterWorkerSocialAsks(),
            new MasterWorkerReportModelAPI(),
            new MasterWorkerFeatureFlags(),
            new MasterWorkerRoundManagerAPI(),
            new MasterWorkerAuthorizationAPI(),
            new MasterWorkerReferralManagerAPI(),
            new MasterWorkerDailyReward(),
            new MasterWorkerConversationTicketingAPI(),
        ];
        foreach (var worker in Running.Workers) worker.ActiveMasterWorker();
    }

    /// <summary>Ends the client. The next one starts without a player.</summary>
    public static Task UnInitialize()
    {
        foreach (var worker in Running.Workers) worker.End();
        GameProcess.Current.Use(new Client());
        return Task.CompletedTask;
    }

    /// <summary>Facts about the player, his phone and this program, by the names of the form fields.</summary>
    internal static IEnumerable<FieldInfo> Facts(params IEnumerable<string> names) =>
        names.Select(static name => new FieldInfo(name, Fact(name)));

    static string? Fact(string name) => name switch
    {
        "device_id" or "private_id" => DeviceId,
        "unique_id" or "public_id" => UniqueId,
        "version" or "app_version" => GameProcess.Current.The<Device>().AppVersion,
        "device_model" => GameProcess.Current.The<Device>().Model,
        "device_info" => GetDeviceInfo.GetDeviceInformation().Serialize(),
        "mac_address" => GetDeviceInfo.GetMacAddress(),
        "bundle_identity" => BundleIdentity,
        "bundle_version" => GameProcess.Current.The<Preferences>().Get("AssetBundleVersion", "-1"),
        "release_store" => PublicData.Instance.dataHandler.Text(PublicDataKeys.ReleaseStore),
        "key" => DataBaseManager.Urls.SupportKey,
        // No longer looked up, but older backends need the fields.
        "login_public_ip" or "current_public_ip" => "",
        _ when GetDeviceInfo.GetDeviceInformation().data.Find(fact => fact.key == name) is { } fact => fact.value,
        _ => throw new ArgumentOutOfRangeException(nameof(name), name, "Nobody knows such a fact."),
    };

    /// <summary>Names of all facts about this device.</summary>
    internal static string[] DeviceFacts => [.. GetDeviceInfo.GetDeviceInformation().data.Select(static fact => fact.key)];

    const string BundleIdentity = "tarnwick";

    static Task<TCallback> Ask<TCallback>(IMasterJobArgs<TCallback> job)
        where TCallback : IMasterJobCallback => MasterJobManager.DoJob(job);

    sealed class Client
    {
        public VellMasterWorker[] Workers { get; set; } = [];
        public string UniqueId { get; set; } = "";
    }
}
