
namespace Tarnwick.Match.Client;

/// <summary>Says who has won, and lays all roles open.</summary>
public sealed class MasterWorkerGameOverHud : MasterWorkerAsync
{
    public readonly Signal onBackToLobby = new();

    public required View view { get; init; }
    public required Image emblem { get; init; }
    public required Label textWinner { get; init; }
    public required Panel roles { get; init; }
    public required Button buttonBack { get; init; }

    public override Task ActiveMasterWorker()
    {
        buttonBack.Pressed += onBackToLobby.Raise;
        MasterBroadcast.SubscripBroadcast(this, (PostGameProcessEvent over) => Show(over));
        return Task.CompletedTask;
    }

    async Task Show(PostGameProcessEvent over)
    {
        if (view.IsVisible) return;
        (emblem.Picture, textWinner.Colour) = (Sides.EmblemOf(over.WinnerTeam), Sides.TextOf(over.WinnerTeam));
        textWinner.Text = over.WinnerTeam switch
        {
            TeamNames.Citizen => "شهر برنده شد",
            TeamNames.Mafia => "مافیا برنده شد",
            TeamNames.Independent => "یک نفر از همه برد",
            _ => "بازی بدون برنده تمام شد",
        };
        foreach (var player in over.PlayerDetails.GetValueOrDefault(PlayerTypeEnum.InGame, []).OrderBy(static player => player.Place))
            roles.Add(Line(player, (await MasterJobManager.DoJob(new MasterJobGetCharacterInfoFromName(player.CharacterName))).InformationObject));
        view.Show();
    }

    static Row Line(PlayerDetails player, CharacterInformationObject? role) => new()
    {
        Spacing = 20, Across = Across.Centre,
        Children =
        [
            new Label($"{player.Place}") { Style = Styles.NamePlate with { Colour = Palette.SaffronLight }, Size = new(56, 0) },
            new Label(player.DisplayName) { Style = Styles.Body, AsWritten = true, MaxLines = 1, Grow = 1 },
            new Label(role?.displayName ?? "؟") { Style = Styles.NamePlate with { Colour = Sides.TextOf(role?.team ?? TeamNames.Unknown) } },
        ],
    };
}
