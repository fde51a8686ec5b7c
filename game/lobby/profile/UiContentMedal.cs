namespace Tarnwick.Lobby;

/// <summary>A medal in the list: its name, and the score at which each level begins.</summary>
public sealed class UiContentMedal : Row
{
    readonly Label[] levels;
    readonly Image imageIsMe = new("icons/check") { Size = new(56), Tint = Palette.SaffronLight, Active = false };

    public UiContentMedal(MedalGroup medal)
    {
        medalId = medal.medalId;
        Style = Panels.Card;
        Spacing = 28;
        levels = [.. medal.levels.Select(static _ => new Label("؟") { Style = Styles.Small })];
        Children =
        [
            new Image(medal.levels[^1]) { Size = new(120) },
            new Column
            {
                Grow = 1, Spacing = 8,
                Children =
                [
                    new Label(medal.displayName) { Style = Styles.Body with { Weight = 700 } },
                    new Row
                    {
                        Spacing = 20,
                        Children = [.. levels.Zip(medal.levels,
                            static (start, picture) => new Row { Spacing = 6, Children = [new Image(picture) { Size = new(48) }, start] })],
                    },
                ],
            },
            imageIsMe,
        ];
    }

    public int medalId { get; }

    public void SetScore(int level, int startingScore)
    {
        if (level >= 0 && level < levels.Length) levels[level].Text = $"{startingScore}";
    }

    /// <summary>Whether it is the player's own.</summary>
    public bool IsMine
    {
        set
        {
            imageIsMe.Active = value;
            Style = value ? LobbyLooks.OwnLine with { Padding = Panels.Card.Padding } : Panels.Card;
        }
    }
}
