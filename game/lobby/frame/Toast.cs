namespace Tarnwick.Lobby;

/// <summary>A short message that needs no answer. It appears near the top, where no buttons are.</summary>
public static class Toast
{
    const double FadeTime = 1.8;

    /// <param name="place">Any widget on the canvas that will show it.</param>
    public static void Say(Widget place, string text)
    {
        if (place.Canvas is not { } canvas) return;
        foreach (var before in canvas.Children.Where(static one => one.Name == nameof(Toast)).ToArray()) before.Destroy();
        var word = new Panel
        {
            Name = nameof(Toast), Anchor = Anchor.TopCentre, Offset = new(0, 170), MaxSize = new(900, float.PositiveInfinity), Style = Panels.Toast,
            TouchPasses = true, Children = [new Label(text) { Style = Styles.Body, Side = TextSide.Centre }],
        };
        canvas.Add(word);
        word.FadeTo(0, FadeTime, static time => MathF.Pow(time, 6));
        word.Destroy(FadeTime);
    }
}
