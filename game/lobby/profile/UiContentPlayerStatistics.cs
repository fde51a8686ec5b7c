using System.Globalization;

namespace Tarnwick.Lobby;

/// <summary>A percentage, coloured by how good it is.</summary>
public sealed class UiContentPlayerStatistics : Column
{
    static readonly Colour colorLiteRed = Palette.PomegranateLight, colorHeavyRed = Colour.Of(0xE4576B);
    static readonly Colour colorLiteGreen = Colour.Of(0xC4EBCB), colorHeavyGreen = Palette.Success;

    readonly Label text = new("؟") { Style = Styles.Heading, Side = TextSide.Centre };

    public UiContentPlayerStatistics(string title)
    {
        Style = Panels.Well with { Padding = new(12, 20) };
        Grow = 1;
        Spacing = 2;
        Children = [text, new Label(title) { Style = Styles.Small with { Size = 30 }, Side = TextSide.Centre }];
    }

    /// <summary>Prefix of the statistics that it sums up.</summary>
    public string statisticName { get; init; } = "";

    public void Setup(int count) => (text.Text, text.Colour) = ($"{count}", null);

    /// <param name="totalValue">At most as high as the count.</param>
    public void Setup(int totalCount, float totalValue)
    {
        var percent = totalCount > 0 ? (int)MathF.Round(totalValue / totalCount * 100) : -1;
        text.Text = percent < 0 ? "؟" : string.Create(CultureInfo.InvariantCulture, $"{percent}٪");
        text.Colour = percent switch
        {
            -1 => Palette.CreamMuted,
            50 => Colour.White,
            > 50 => Colour.Mix(colorLiteGreen, colorHeavyGreen, percent / 100f),
            _ => Colour.Mix(colorHeavyRed, colorLiteRed, percent / 100f),
        };
    }
}
