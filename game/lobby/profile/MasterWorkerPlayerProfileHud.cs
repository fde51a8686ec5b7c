namespace Tarnwick.Lobby;

/// <summary>Shows in the lobby who plays here, and leaves on the blackboard what a table is to know of him.</summary>
public sealed class MasterWorkerPlayerProfileHud : MasterWorkerAsync
{
    public readonly MasterWorkerEvent<ProfileChangedEvent> onPlayerProfileChangedEvent = new();

    public required IReadOnlyList<Label> textDisplayName { get; init; }
    public required IReadOnlyList<Label> textMedals { get; init; }
    public required IReadOnlyList<Image> imageMedals { get; init; }
    public required Label textScore { get; init; }
    public required Label textBPAmount { get; init; }
    public required Image imageBPIcon { get; init; }
    public required Widget BPPlace { get; init; }

    /// <summary>Wherever his figure is seen.</summary>
    public required IReadOnlyList<WorkerCustomization> Figures { get; init; }

    /// <summary>The backend may move their limits.</summary>
    public required BPRangeData[] bpRangesData { get; init; }

    static CustomDynamicDataHandler Known => PublicData.Instance.dataHandler;

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobGetBpRangeData job) => new MasterJobGetBpRangeDataCallback(GetBPData(job.BP)));
        MasterJobManager.SubscriptJob(this, (MasterJobSyncProfile _) => SyncLocal().Detach(this));
        ShowName(Known.Text(PublicDataKeys.DisplayName));
        Dress(Known.Text(PublicDataKeys.CharacterCustomJson)).Detach(this);
        SyncLocal().Detach(this);
        return Task.CompletedTask;
    }

    /// <summary>What is known already is seen at once, and what is new a little later.</summary>
    async Task SyncLocal()
    {
        if (await VellApi.GetProfile() is not { } known) return;
        await SetProfileData(known.Display);
        await SyncBpsRange();
        if (await VellApi.SyncProfile() is { Success: true, ProfileInfo: { } fresh }) await SetProfileData(fresh.Display);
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
        BPPlace.Active = band is not null;
        if (band is not null) (textBPAmount.Text, textBPAmount.Colour, imageBPIcon.Picture, imageBPIcon.Tint) = ($"{bp}", band.color, band.icon, band.color);
    }

    BPRangeData? GetBPData(int bp) => Array.Find(bpRangesData, band => band.min <= bp && bp < band.max);

    /// <summary>Until he has chosen an outfit he is one of the regulars, always the same one.</summary>
    async Task Dress(string customJson)
    {
        var gender = (await VellApi.GetProfile())?.Display.Gender ?? "";
        OutfitCustom[] people = [.. MasterWorkerAssetBundle.GetAssetBundle()?.People.Where(person => gender.Length == 0 || person.gender == gender) ?? []];
        if (people.Length == 0) return;
        var regular = people[(int)(MessageManager.WireId(Known.Text(PublicDataKeys.UniqId)) % (ulong)people.Length)];
        foreach (var figure in Figures) figure.Become(regular);
        if (customJson.Length == 0) Known.Add(PublicDataKeys.CharacterCustomJson, regular.ToJson());
        else if (await StoredOutfit.Read(customJson) is { } pieces)
            foreach (var figure in Figures) figure.Wear(pieces);
    }
}
