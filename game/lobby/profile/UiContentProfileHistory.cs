namespace Tarnwick.Lobby;

/// <summary>Another player's page: his sign-up, matches and medal.</summary>
public sealed class UiContentProfileHistory : LobbySheet
{
    readonly Label
        textDisplayName = new() { Style = Styles.Title with { Size = 64 }, AsWritten = true, MaxLines = 1, SmallestSize = 40, Side = TextSide.Centre },
        textMedalDisplayName = Text(Styles.Caption), textCreateAccount = Text(Styles.Small);
    readonly Label textUniqId = new() { Style = Styles.Small with { Colour = Palette.Cream }, AsWritten = true };
    readonly Button buttonCopyUid = new("کد:")
    {
        Name = "Copy his code", Style = Buttons.Bare with { Padding = new(24, 22), Text = Styles.Small }, Icon = "icons/copy",
    };
    readonly UiContentUserGroup contentUserGroup = new();
    readonly Face face = new(240, Palette.Brass);
    readonly Image imageMedalIcon = new() { Size = new(240) };
    readonly UiContentPlayerStatistics[] numbers = [new("امتیاز"), new("بازی همگانی"), new("بازی دوستانه"), new("اخلاق")];

    public UiContentProfileHistory() : base("Player")
    {
        buttonCopyUid.Add(textUniqId);
        Things =
        [
            new Row { Along = Along.Centre, Spacing = 36, Children = [face, imageMedalIcon] }, textDisplayName, textMedalDisplayName, textCreateAccount,
            new Column { Across = Across.Centre, Children = [contentUserGroup, buttonCopyUid] },
            new Row { Spacing = 16, Across = Across.Stretch, Children = numbers }, Relation, Close("Close profile", "بستن", Buttons.Quiet),
        ];
    }

    string shown = "";

    public RelationRow Relation { get; } = new();

    /// <summary>Whether the player's groups can be opened from here.</summary>
    public bool LeadsToGroups { init; get; }

    public async Task Setup(ProfileDisplayInfos profile)
    {
        shown = profile.UniqId;
        Relation.Show(profile.IsRegular ? "" : profile.UniqId);
        buttonCopyUid.Active = !profile.IsRegular;
        face.Player = new(profile.UniqId, profile.Gender, profile.Custom);
        (textDisplayName.Text, textDisplayName.Colour) = (profile.DisplayName, NameColours.Of(profile.YearsInGame()));
        // The colour of a player's name shows how many years he has been playing.
        var years = profile.YearsInGame() is > 0 and var many ? $" رنگ اسمش یعنی {many} سال است می‌آید." : "";
        (textCreateAccount.Text, textCreateAccount.Active) = ($"از {Ago.Day(profile.CreatedAt)} مشتری این قهوه‌خانه است.{years}", profile.CreatedAt.Length > 0);
        textUniqId.Text = profile.UniqId;
        buttonCopyUid.Pressed = () =>
        {
            GameProcess.Current.The<Clipboard>().Text = profile.UniqId;
            Toast.Say(this, "کپی شد");
        };
        ShowGroups(profile.UniqId).Detach(this);
        foreach (var (cell, number) in numbers.Zip([profile.Score, profile.TotalRandomMatch, profile.TotalPartyMatch, profile.BP])) cell.Setup(number);
        var medal = await MasterJobManager.DoJob(new MasterJobGetMedalHud(profile.MedalId, profile.MedalLevel));
        (imageMedalIcon.RuntimePicture, imageMedalIcon.Active) = (medal.Medal, medal.Medal is not null);
        string[] standing = [medal.Medal is null ? "" : $"{medal.MedalName} {profile.MedalLevel + 1}", profile.Rank > 0 ? $"رتبه‌ی {profile.Rank}" : ""];
        textMedalDisplayName.Text = string.Join(" · ", standing.Where(static part => part.Length > 0));
        textMedalDisplayName.Active = textMedalDisplayName.Text.Length > 0;
    }

    async Task ShowGroups(string who)
    {
        contentUserGroup.Show(null);
        if ((await MasterJobManager.DoJob(new MasterJobSocialHudGetFriendStatus(who))).Status is null) return;
        var told = await MasterJobManager.DoJob(new MasterJobSocialGetOtherUserGroupsByUsername(
            who, [EnumGroupStat.JoinRequest, EnumGroupStat.Banned, EnumGroupStat.None]));
        if (IsDestroyed || who != shown) return;
        contentUserGroup.Show(ShownGroup.Of(told.Groups, told.SelectedGroupId));
        contentUserGroup.TouchPasses = !LeadsToGroups;
        contentUserGroup.Pressed = () => MasterJobManager.DoJob(new MasterJobSocialHudShowAndHideCustomGroups(
            Show: true, textDisplayName.Text, told.Groups, told.SelectedGroupId, chosen =>
        {
            Hide();
            MasterJobManager.DoJob(new MasterJobSocialHudShowGroup(chosen)).Detach(this);
        })).Detach(this);
    }
}
