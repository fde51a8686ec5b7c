using Tarnwick.Lobby.Social;

namespace Tarnwick.Lobby;

/// <summary>Who another player is: since when he comes, how much he has played, and how far he has got.</summary>
public sealed class UiContentProfileHistory : LobbySheet
{
    readonly Label
        textDisplayName = new() { Style = Styles.Title with { Size = 64 }, AsWritten = true, MaxLines = 1, SmallestSize = 40, Side = TextSide.Centre },
        textMedalDisplayName = Text(Styles.Caption), textCreateAccount = Text(Styles.Small);
    readonly Face face = new(240, Palette.Brass);
    readonly Image imageMedalIcon = new() { Size = new(240) };
    readonly UiContentPlayerStatistics[] numbers = [new("امتیاز"), new("بازی همگانی"), new("بازی دوستانه"), new("اخلاق")];

    public UiContentProfileHistory() : base("Player")
    {
        var close = new Button("باشه") { Name = "Close profile", Style = Buttons.Primary, Pressed = Hide };
        ClosedBy = close;
        Things =
        [
            new Row { Along = Along.Centre, Spacing = 36, Children = [face, imageMedalIcon] }, textDisplayName, textMedalDisplayName, textCreateAccount,
            new Row { Spacing = 16, Across = Across.Stretch, Children = numbers }, Relation, close,
        ];
    }

    public RelationRow Relation { get; } = new();

    public async Task Setup(ProfileDisplayInfos profile)
    {
        Relation.Show(profile.UniqId);
        face.Player = new(profile.UniqId, profile.Gender, profile.Custom);
        (textDisplayName.Text, textDisplayName.Colour) = (profile.DisplayName, NameColours.Of(profile.YearsInGame()));
        (textCreateAccount.Text, textCreateAccount.Active) = ($"از {profile.CreatedAt} مشتری این قهوه‌خانه است.", profile.CreatedAt.Length > 0);
        foreach (var (cell, number) in numbers.Zip([profile.Score, profile.TotalRandomMatch, profile.TotalPartyMatch, profile.BP])) cell.Setup(number);
        var medal = await MasterJobManager.DoJob(new MasterJobGetMedalHud(profile.MedalId, profile.MedalLevel));
        (imageMedalIcon.Made, imageMedalIcon.Active) = (medal.Medal, medal.Medal is not null);
        (textMedalDisplayName.Text, textMedalDisplayName.Active) = ($"{medal.MedalName} {profile.MedalLevel + 1}", medal.Medal is not null);
    }
}
