using System.Globalization;
using Tarnwick.Lobby.Account;

namespace Tarnwick.Lobby;

/// <summary>Shows in the lobby who plays here, and leaves on the blackboard what a table is to know of him.</summary>
public sealed class MasterWorkerPlayerProfileHud : MasterWorkerAsync
{
    const string LastRateUsShown = nameof(LastRateUsShown), Day = "M/d/yyyy";

    /// <summary>What liking the program is worth, in stars.</summary>
    const int Liked = 4;

    /// <summary>Nobody is asked for his birthday before he knows the place.</summary>
    const int MatchesInPeace = 3;

    public readonly MasterWorkerEvent<ProfileChangedEvent> onPlayerProfileChangedEvent = new();

    public required IReadOnlyList<Label> textDisplayName { get; init; }
    public required IReadOnlyList<Label> textMedals { get; init; }
    public required IReadOnlyList<Image> imageMedals { get; init; }
    public required Label textScore { get; init; }

    public required Label textBPAmount { get; init; }
    public required Image imageBPIcon { get; init; }
    public required Button buttonBP { get; init; }
    public required BehaviourView bpView { get; init; }

    /// <summary>Asks for the birthday of whoever hasn't told it.</summary>
    public required Prompt ageView { get; init; }

    /// <summary>Asks whoever has played for a while how he likes it.</summary>
    public required Prompt rateUsView { get; init; }

    public required StatisticsCard Statistics { get; init; }

    /// <summary>Wherever his figure is seen.</summary>
    public required IReadOnlyList<WorkerCustomization> Figures { get; init; }

    /// <summary>The backend may move their limits.</summary>
    public required BPRangeData[] bpRangesData { get; init; }

    static CustomDynamicDataHandler Known => PublicData.Instance.dataHandler;

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobGetBpRangeData job) => new MasterJobGetBpRangeDataCallback(GetBPData(job.BP)));
        MasterJobManager.SubscriptJob(this, (MasterJobVisualize job) => Dress(job.Data));
        MasterJobManager.SubscriptJob(this, (MasterJobSyncProfile _) => SyncLocal().Detach(this));
        MasterBroadcast.SubscripBroadcast(this, (VellSyncProfileEvent _) => ShowKnown());
        buttonBP.Pressed = () => ShowBPDetail().Detach(this);
        bpView.buttonClose.Pressed = bpView.Hide;
        ageView.buttonYes.Pressed = () => MasterJobManager.DoJob(new MasterJobShowCompleteProfile(CompleteProfileStep.Age)).Detach(this);
        rateUsView.buttonYes.Pressed = () => RateUs().Detach(this);
        rateUsView.buttonLater.Pressed = CloseRateUs;
        ShowName(Known.Text(PublicDataKeys.DisplayName));
        Dress(Known.Text(PublicDataKeys.CharacterCustomJson)).Detach(this);
        SyncLocal().Detach(this);
        return Task.CompletedTask;
    }

    /// <summary>What is known already is seen at once, and what is new a little later.</summary>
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
        Statistics.Setup(known.Statistics);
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
        textScore.Text = $"{profile.Score}";
        await SetMedal(profile.MedalId, profile.MedalLevel);
        if (profile.Age > 0) Known.Add("Age", profile.Age);
        ageView.Active = profile is { Age: < 1 } or { BirthDateConfirm: false } or { BirthDate: "", Played: >= MatchesInPeace };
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
        foreach (var label in textDisplayName) (label.Text, label.Colour) = (displayName, NameColours.Of(Known));
    }

    public async Task SetMedal(int medal, int level)
    {
        Known.Add(PublicDataKeys.MedalId, medal);
        Known.Add(PublicDataKeys.MedalLevel, level);
        var shown = await MasterJobManager.DoJob(new MasterJobGetMedalHud(medal, level));
        if (shown.Medal is null) return;
        foreach (var image in imageMedals) image.Made = shown.Medal;
        foreach (var label in textMedals) label.Text = $"{shown.MedalName} {level + 1}";
    }

    void SyncBP(int bp)
    {
        var band = GetBPData(bp);
        buttonBP.Active = band is not null;
        if (band is not null) (textBPAmount.Text, textBPAmount.Colour, imageBPIcon.Picture, imageBPIcon.Tint) = ($"{bp}", band.color, band.icon, band.color);
    }

    BPRangeData? GetBPData(int bp) => Array.Find(bpRangesData, band => band.min <= bp && bp < band.max);

    async Task ShowBPDetail()
    {
        EventTracerExtensions.AddEvent("Tap BP btn in Main Menu");
        var bp = (await VellApi.GetProfile())?.Display.BP ?? 0;
        bpView.Tell(bp, GetBPData(bp), bpRangesData);
        bpView.Show();
    }

    // How he likes it.

    /// <summary>The store is one where he may say it, he hasn't yet, he knows what he talks about, and he wasn't asked of late.</summary>
    void CheckRateUs(ProfileDisplayInfos profile)
    {
        var store = Known.Text(PublicDataKeys.ReleaseStore).ToLowerInvariant();
        var isOpen = profile.PlayerStoreScore is { } given && given.TryGetValue(store, out var stars) && $"{stars}" == "0";
        var wasAsked = DateTime.TryParseExact(Process.The<Preferences>().Get(LastRateUsShown), Day, CultureInfo.InvariantCulture, DateTimeStyles.None, out var last)
            && Process.Date <= last.AddDays(profile.StoreScoreShowPeriod);
        rateUsView.Active = isOpen && profile.Played >= profile.LastMatchCountForCheckToShowStoreScore && !wasAsked;
    }

    async Task RateUs()
    {
        var answer = await Waiting.For(static () => VellApi.AddPlayerStoreScore(Liked));
        if (answer.Success) CloseRateUs();
        else Refusal.Of(answer.ErrorCode).Tell();
    }

    void CloseRateUs()
    {
        Process.The<Preferences>().Set(LastRateUsShown, Process.Date.ToString(Day, CultureInfo.InvariantCulture));
        rateUsView.Active = false;
    }

    /// <summary>Until he has chosen an outfit he is one of the regulars, always the same one.</summary>
    async Task Dress(string customJson)
    {
        var me = new Likeness(Known.Text(PublicDataKeys.UniqId), (await VellApi.GetProfile())?.Display.Gender ?? "", customJson);
        foreach (var figure in Figures) await figure.Resemble(me);
        if (customJson.Length == 0 && me.Person is { } regular) Known.Add(PublicDataKeys.CharacterCustomJson, regular.ToJson());
    }
}
