namespace Tarnwick.Match.Client;

/// <summary>A player's place in the result. A touch shows what it is made of.</summary>
public sealed class UiContentPlayerMatchResult : Column
{
    static readonly Colour[] medals = [Palette.SaffronLight, Colour.Of(0xDCE2F0), Colour.Of(0xE09A62)];
    static readonly ButtonStyle line = new() { Radius = 24, Padding = new(16, 10), Text = Styles.Body };
    static readonly ButtonStyle own = line with { Fill = Palette.Saffron.Fade(.2f), Border = new(Palette.Saffron, 2) };

    readonly Image imageSpeech = new("icons/speaker") { Size = new(40), Tint = Palette.SaffronLight, Active = false };

    public UiContentPlayerMatchResult(PlayerDetails player, CharacterInformationObject? role, int rank, bool isMine, bool isScored, UiContentMatchResultData data)
    {
        (UniqId, Across) = (player.UniqId, Across.Stretch);
        var button = new Button { Name = $"Result {player.UniqId}", Along = Along.Start, Spacing = 16, Style = isMine ? own : line };
        button.Pressed = () => data.Active = !data.Active;
        Widget[] parts =
        [
            new Label($"{rank}") { Style = new(36, 900, rank <= medals.Length && isScored ? medals[rank - 1] : Palette.CreamMuted), Size = new(52, 0), Side = TextSide.Centre },
            new Column
            {
                Grow = 1,
                Children =
                [
                    new Label(player.DisplayName) { Style = Styles.Body with { Weight = isMine ? 700 : 400 }, AsWritten = true, MaxLines = 1, SmallestSize = 30 },
                    new Label(role?.displayName ?? "؟") { Style = Styles.Small with { Colour = Sides.TextOf(role?.team ?? TeamNames.Unknown) }, MaxLines = 1 },
                ],
            },
            imageSpeech,
            new Column
            {
                Active = isScored, Across = Across.End,
                Children =
                [
                    new Label(UiContentMatchResultData.Signed(player.Score)) { Style = Styles.Body with { Weight = 900, Colour = UiContentMatchResultData.ColourOf(player.Score) } },
                    new Row
                    {
                        Spacing = 6, Across = Across.Centre, Active = player.Gold > 0,
                        Children = [new Image("icons/coin") { Size = new(28), Tint = Palette.SaffronLight }, new Label($"{player.Gold}") { Style = Styles.Small }],
                    },
                ],
            },
        ];
        foreach (var part in parts) button.Add(part);
        Children = [button, data];
    }

    public string UniqId { get; }

    public bool IsHeard { set => imageSpeech.Active = value; }
}
