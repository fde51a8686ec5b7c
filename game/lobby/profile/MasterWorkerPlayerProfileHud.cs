using System.Globalization;

namespace Tarnwick.Lobby;

/// <summary>Shows the player's profile in the lobby, and puts on the blackboard what others in a match may see of it.</summary>
public sealed class MasterWorkerPlayerProfileHud(PlayerHead head, HomePage home, MePage me, BehaviourView bpView) : MasterWorkerAsync
{
    const string LastRateUsShown = nameof(LastRateUsShown), DateFormat = "M/d/yyyy";

    /// <summary>Stars from which the player counts as satisfied.</summary>
    const int Liked = 4;

    /// <summary>Matches before the player is asked for his birthday.</summary>
    const int MatchesBeforeQuestions = 3;

    public readonly MasterWorkerEvent<ProfileChangedEvent> onPlayerProfileChangedEvent = new();

    readonly Errand errand = new();

    /// <summary>The ranges for behaviour points. The backend may change their limits.</summary>
    readonly BPRangeData[] bpRangesData =
    [
        new(0, 30, "icons/thumb-down", Palette.PomegranateLight), new(30, 50, "icons/thumb-down", Palette.SaffronLight),
        new(50, 70, "icons/thumb-up", Palette.SaffronLight), new(70, 90, "icons/thumb-up", Palette.TurquoiseLight),
        new(90, 101, "icons/heart", Palette.TurquoiseLight),
    ];

    /// <summary>All figures of the player himself.</summary>
    WorkerCustomization[] Figures => [head.Face.Figure, home.Counter.Figure, me.Face.Figure];

    static CustomDynamicDataHandler Known => PublicData.Instance.dataHandler;

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobGetBpRangeData job) => new MasterJobGetBpRangeDataCallback(GetBPData(job.BP)));
        MasterJobManager.SubscriptJob(this, (MasterJobVisualize job) => Dress(job.Data));
        MasterJobManager.SubscriptJob(this, (MasterJobSyncProfile _) => SyncLocal().Detach(this));
        MasterBroadcast.SubscripBroadcast(this, (VellSyncProfileEvent _) => ShowKnown());
        me.ConductPlace.Pressed = () => ShowBPDetail().Detach(this);
        me.AgePrompt.buttonYes.Pressed = () => MasterJobManager.DoJob(new MasterJobShowCompleteProfile(CompleteProfileStep.Age)).Detach(this);
        me.RatePrompt.buttonYes.Pressed = () => RateUs().Detach(this);
        me.RatePrompt.buttonLater.Pressed = CloseRateUs;
        ShowName(Known.Text(PublicDataKeys.DisplayName));
        Dress(Known.Text(PublicDataKeys.CharacterCustomJson)).Detach(this);
        SyncLocal().Detach(this);
        return Task.CompletedTask;
    }

    /// <summary>Shows what the phone knows at once, and then the backend's answer.</summary>
    async Task SyncLocal()
    {
        if (VellApi.UniqueId.Length == 0) return;
        await ShowKnown();
        await SyncBpsRange();
        await VellApi.SyncProfile();
    }

    async Task ShowKnown()
    {
        if (await VellApi.GetProfile() is not { } known) return;
        me.Statistics.Setup(known.Statistics);
        CheckRateUs(known.Display);
        await SetProfileData(known.Display);
    }

    async Task SyncBpsRange()
    {
        if (await VellApi.GetBpsRange() is not { Success: true, BpsRange: { } told }) return;
        if (told.Length != bpRangesData.Length)
        {
            Process.Log.Error("API bps range length not equals to local", $"{told.Length} != {bpRangesData.Length}");
            return;
        }
        foreach (var band in told)
            if (band.Id > 0 && band.Id <= bpRangesData.Length)
                bpRangesData[band.Id - 1] = bpRangesData[band.Id - 1] with { min = band.Min, max = band.Max };
    }

    async Task SetProfileData(ProfileDisplayInfos profile)
    {
        SyncBP(profile.BP);
        await SetDisplayName(profile.DisplayName, profile.UniqId, profile.WarningLights, profile.YearsInGame());
        me.Score.Text = $"{profile.Score}";
        await SetMedal(profile.MedalId, profile.MedalLevel);
        if (profile.Age > 0) Known.Add(PublicDataKeys.Age, profile.Age);
        me.AgePrompt.Active = profile is { Age: < 1 } or { BirthDateConfirm: false } or { BirthDate: "", Played: >= MatchesBeforeQuestions };
    }

    public Task SetDisplayName(string displayName, string uniqId, int warningLights, int yearOfAccount)
    {
        Known.Add(PublicDataKeys.DisplayName, displayName);
        Known.Add(PublicDataKeys.DisplayNameColor, yearOfAccount);
        ShowName(displayName);
        return onPlayerProfileChangedEvent.RaiseAndBroadcast(new(displayName, uniqId, warningLights));
    }

    void ShowName(string displayName)
    {
        foreach (var label in (Label[])[head.PlayerName, me.PlayerName]) (label.Text, label.Colour) = (displayName, NameColours.Of(Known));
    }

    public async Task SetMedal(int medal, int level)
    {
        Known.Add(PublicDataKeys.MedalId, medal);
        Known.Add(PublicDataKeys.MedalLevel, level);
        var shown = await MasterJobManager.DoJob(new MasterJobGetMedalHud(medal, level));
        if (shown.Medal is null) return;
        me.MedalPicture.RuntimePicture = shown.Medal;
        head.Medal.Text = me.Medal.Text = $"{shown.MedalName} {level + 1}";
    }

    void SyncBP(int bp)
    {
        var band = GetBPData(bp);
        me.ConductPlace.Active = band is not null;
        if (band is null) return;
        me.ConductPoints.Text = $"{bp}";
        me.ConductPoints.Colour = band.color;
        me.Conduct.Picture = band.icon;
        me.Conduct.Tint = band.color;
    }

    BPRangeData? GetBPData(int bp) => Array.Find(bpRangesData, band => band.min <= bp && bp < band.max);

    async Task ShowBPDetail()
    {
        EventTracerExtensions.AddEvent("Tap BP btn in Main Menu");
        var bp = (await VellApi.GetProfile())?.Display.BP ?? 0;
        bpView.Tell(bp, GetBPData(bp), bpRangesData);
        bpView.Show();
    }

    // Rating the program.

    /// <summary>
    /// Asks for a rating if the store has ratings, the player hasn't given one yet, he knows the game well enough, and he wasn't asked recently.
    /// </summary>
    void CheckRateUs(ProfileDisplayInfos profile)
    {
        var store = Known.Text(PublicDataKeys.ReleaseStore).ToLowerInvariant();
        var isOpen = profile.PlayerStoreScore is { } given && given.TryGetValue(store, out var stars) && $"{stars}" == "0";
        var wasAsked = DateTime.TryParseExact(Process.The<Preferences>().Get(LastRateUsShown), DateFormat, CultureInfo.InvariantCulture,
            DateTimeStyles.None, out var last)
            && Process.Date <= last.AddDays(profile.StoreScoreShowPeriod);
        me.RatePrompt.Active = isOpen && profile.Played >= profile.LastMatchCountForCheckToShowStoreScore && !wasAsked;
    }

    async Task RateUs()
    {
        EventTracerExtensions.AddEvent("Tap rate btn");
        if (await errand.Run(this, static () => VellApi.AddPlayerStoreScore(Liked))) CloseRateUs();
    }

    void CloseRateUs()
    {
        Process.The<Preferences>().Set(LastRateUsShown, Process.Date.ToString(DateFormat, CultureInfo.InvariantCulture));
        me.RatePrompt.Active = false;
    }

    /// <summary>Dresses the player's figures. Without an outfit of his own, he always looks like the same ready-made person.</summary>
    async Task Dress(string customJson)
    {
        var looks = new Likeness(Known.Text(PublicDataKeys.UniqId), (await VellApi.GetProfile())?.Display.Gender ?? "", customJson);
        foreach (var figure in Figures) await figure.Resemble(looks);
        if (customJson.Length == 0 && looks.Person is { } regular) Known.Add(PublicDataKeys.CharacterCustomJson, regular.ToJson());
    }
}
