namespace Tarnwick.Lobby;

/// <summary>Who another player is: since when he comes, how much he has played, and how far he has got.</summary>
public sealed class UiContentProfileHistory : LobbySheet
{
    readonly Label textDisplayName, textMedalDisplayName, textCreateAccount;
    readonly Image imageMedalIcon;
    readonly UiContentPlayerStatistics[] numbers;

    public UiContentProfileHistory() : this(
        new() { Style = Styles.Title with { Size = 64 }, AsWritten = true, MaxLines = 1, SmallestSize = 40, Side = TextSide.Centre }, Text(Styles.Caption), Text(Styles.Small),
        new() { Size = new(0, 240) }, [new("امتیاز"), new("بازی همگانی"), new("بازی دوستانه"), new("اخلاق")],
        new("باشه") { Name = "Close profile", Style = Buttons.Primary })
    {
    }

    UiContentProfileHistory(Label name, Label medal, Label since, Image icon, UiContentPlayerStatistics[] numbers, Button close) : base(
        "Player", icon, medal, name, since, new Row { Spacing = 16, Across = Across.Stretch, Children = numbers }, close)
    {
        (textDisplayName, textMedalDisplayName, textCreateAccount, imageMedalIcon, this.numbers) = (name, medal, since, icon, numbers);
        (close.Pressed, ClosedBy) = (Hide, close);
    }

    public async Task Setup(ProfileDisplayInfos profile)
    {
        (textDisplayName.Text, textDisplayName.Colour) = (profile.DisplayName, NameColours.Of(profile.YearsInGame()));
        (textCreateAccount.Text, textCreateAccount.Active) = ($"از {profile.CreatedAt} مشتری این قهوه‌خانه است.", profile.CreatedAt.Length > 0);
        foreach (var (cell, number) in numbers.Zip([profile.Score, profile.TotalRandomMatch, profile.TotalPartyMatch, profile.BP])) cell.Setup(number);
        var medal = await MasterJobManager.DoJob(new MasterJobGetMedalHud(profile.MedalId, profile.MedalLevel));
        (imageMedalIcon.Made, imageMedalIcon.Active) = (medal.Medal, medal.Medal is not null);
        (textMedalDisplayName.Text, textMedalDisplayName.Active) = ($"{medal.MedalName} {profile.MedalLevel + 1}", medal.Medal is not null);
    }
}
