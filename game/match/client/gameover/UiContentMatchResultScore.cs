namespace Tarnwick.Match.Client;

/// <summary>A score line with its explanation.</summary>
public sealed class UiContentMatchResultScore : Row
{
    public UiContentMatchResultScore(ActionScoreHud? hud, BaseScore line)
    {
        Spacing = 16;
        Across = Across.Centre;
        Padding = new(0, 4);
        var judged = line.Type.StartsWith("Player", StringComparison.Ordinal);
        Children =
        [
            new Image(hud?.icon ?? "icons/star") { Size = new(40), Tint = Palette.CreamMuted },
            new Label(hud?.title ?? line.Name) { Style = Styles.Small with { Colour = Palette.Cream }, MaxLines = 2, SmallestSize = 28, Grow = 1 },
            new Label($"{Math.Round(line.Accuracy * 100, MidpointRounding.ToEven)}٪")
            {
                Style = Styles.Small with { Colour = UiContentMatchResultData.ColourOf(Math.Sign(line.Accuracy - .5f)) }, Active = judged,
            },
            new Label($"{line.Count}×") { Style = Styles.Small, Active = line.Count > 1 },
            new Label(UiContentMatchResultData.Signed(line.Score)) { Style = Styles.NamePlate with { Colour = UiContentMatchResultData.ColourOf(line.Score) },
                Size = new(90, 0), Side = TextSide.End },
        ];
    }
}
