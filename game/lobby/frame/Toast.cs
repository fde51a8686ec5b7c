namespace Tarnwick.Lobby;

/// <summary>A short message that needs no answer. It appears near the top, where no buttons are.</summary>
public static class Toast
{
    /// <summary>Seconds for which it is shown at least, and that slow readers need for a letter.</summary>
    const double Shortest = 1.8, TimePerLetter = .08;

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
        var seconds = Math.Max(Shortest, text.Length * TimePerLetter);
        word.FadeTo(0, seconds, static time => MathF.Pow(time, 6));
        word.Destroy(seconds);
    }
}
