using System.Globalization;

namespace Tarnwick.Lobby;

/// <summary>The progress of a download.</summary>
public sealed class DownloadView : View
{
    readonly Panel fill = new() { Style = new() { Fill = new(Palette.SaffronLight, Palette.Saffron), Radius = 99 } };
    readonly Label textPercentage = new() { Style = Styles.Heading }, textCurrentTotal = new() { Style = Styles.Small };

    public DownloadView() : base("Download")
    {
        Anchor = Anchor.AcrossBottom;
        Inset = new(36, 32);
        MaxSize = LobbyLooks.Readable;
        Transition = Transition.Rise;
        Children =
        [
            new Column
            {
                Anchor = Anchor.Fill, Style = Panels.Card, Spacing = 24,
                Children =
                [
                    new Label("لباس‌های تازه در راه است…") { Style = Styles.Heading, Side = TextSide.Centre },
                    new Panel { Size = new(0, 36), Clips = true, Style = Panels.Well with { Radius = 99, Padding = default }, Children = [fill] },
                    new Row { Children = [textPercentage, new Widget { Grow = 1 }, textCurrentTotal] },
                ],
            },
        ];
        Tell(0, 0);
    }

    /// <param name="total">0 if it is unknown.</param>
    public void Tell(long received, long total)
    {
        var share = total > 0 ? (float)received / total : 0;
        fill.Anchor = new(1 - share, 0, 1, 1);
        textPercentage.Text = string.Create(CultureInfo.InvariantCulture, $"{(int)(share * 100)}٪");
        textCurrentTotal.Text = total > 0 ? string.Create(CultureInfo.InvariantCulture, $"{Megabytes(received):0.0} از {Megabytes(total):0.0} مگابایت")
            .Replace('.', '٫') : "";

        static double Megabytes(long bytes) => bytes / (double)(1 << 20);
    }
}
