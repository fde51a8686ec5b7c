namespace Tarnwick.Match.Client;

/// <summary>A player's result before it is opened.</summary>
/// <param name="Number">His seat number.</param>
/// <param name="Score">Null if the match wasn't scored.</param>
public sealed record UiContentPlayerMatchResultArgs(
    string UniqId, string DisplayName, CharacterInformationObject? Role, int Rank, bool IsMine, int? Score, int Gold, Colour? NameColour = null,
    bool HasLeft = false, int Number = 0, Figure? Figure = null)
{
    /// <summary>Whether he shares his rank with the next player, as the Mafia does.</summary>
    public bool IsLinked { get; init; }
}

/// <summary>A player's row in the result. A touch opens the details.</summary>
public sealed class UiContentPlayerMatchResult : Column
{
    static readonly Colour[] medals = [Palette.SaffronLight, Colour.Of(0xDCE2F0), Colour.Of(0xE09A62)];
    static readonly ButtonStyle line = new() { Radius = 24, Padding = new(16, 10), Text = Styles.Body };
    static readonly ButtonStyle own = line with { Fill = Palette.Saffron.Fade(.2f), Border = new(Palette.Saffron, 2) };

    readonly ResultDetail detail;
    readonly Image imageSpeech = new("icons/speaker") { Size = new(40), Tint = Palette.SaffronLight, Active = false };
    readonly Image arrow = new("icons/down") { Size = new(30), Tint = Palette.CreamMuted };

    public UiContentPlayerMatchResult(UiContentPlayerMatchResultArgs player, ResultDetail detail)
    {
        UniqId = player.UniqId;
        IsMine = player.IsMine;
        this.detail = detail;
        Across = Across.Stretch;
        var button = new Button { Name = $"Result {player.UniqId}", Along = Along.Start, Spacing = 16, Style = player.IsMine ? own : line };
        arrow.Active = !detail.IsEmpty;
        if (arrow.Active) button.Pressed = () => IsOpen = !IsOpen;
        var side = Sides.TextOf(player.Role?.team ?? TeamNames.Unknown);
        var score = player.Score ?? 0;
        var isBest = player.Score is not null && player.Rank > 0 && player.Rank <= medals.Length;
        Widget[] parts =
        [
            new Panel { Style = new() { Fill = side, Radius = 4 }, Size = new(8, PlayerFace.Width), Active = player.IsLinked },
            new Label($"{player.Rank}")
            {
                Style = new(36, 900, isBest ? medals[player.Rank - 1] : Palette.CreamMuted),
                Size = new(52, 0), Side = TextSide.Centre,
            },
            new PlayerFace(player.Figure, player.Number, side) { Active = player.Figure is not null || player.Number > 0 },
            new Column
            {
                Grow = 1,
                Children =
                [
                    new Label(player.DisplayName)
                    {
                        Style = Styles.Body with { Weight = player.IsMine ? 700 : 400 }, Colour = player.NameColour, AsWritten = true, MaxLines = 1,
                        SmallestSize = 30,
                    },
                    new Row
                    {
                        Spacing = 10, Across = Across.Centre, Active = player.Role is not null || player.Score is not null || player.HasLeft,
                        Children =
                        [
                            new Image(player.Role?.icon) { Size = new(34), Tint = side, Active = player.Role is not null },
                            new Label($"{player.Role?.displayName ?? "؟"}{(player.HasLeft ? "، وسط بازی رفت" : "")}") { Style = Styles.Small with { Colour = side }, MaxLines = 1 },
                        ],
                    },
                ],
            },
            imageSpeech,
            new Column
            {
                Active = player.Score is not null, Across = Across.End,
                Children =
                [
                    new Label(UiContentMatchResultData.Signed(score)) { Style = Styles.Body with { Weight = 900,
                        Colour = UiContentMatchResultData.ColourOf(score) } },
                    new Row
                    {
                        Spacing = 6, Across = Across.Centre, Active = player.Gold > 0,
                        Children = [new Image("icons/coin") { Size = new(28), Tint = Palette.SaffronLight },
                            new Label($"{player.Gold}") { Style = Styles.Small }],
                    },
                ],
            },
            arrow,
        ];
        foreach (var part in parts) button.Add(part);
        Children = [button, detail];
        IsOpen = false;
    }

    public string UniqId { get; }
    public bool IsMine { get; }

    /// <summary>Called when the row was opened and has become longer.</summary>
    public Action? Opened { get; set; }

    public bool IsOpen
    {
        get => detail.Active;
        set
        {
            detail.Active = value;
            arrow.Scale = new(1, value ? -1 : 1, 1);
            if (value) Opened?.Invoke();
        }
    }

    public bool IsHeard { set => imageSpeech.Active = value; }
}
