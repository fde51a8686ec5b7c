namespace Tarnwick.Lobby;

/// <summary>A short word above the foot of the screen, which nobody has to answer.</summary>
public static class Toast
{
    const double Time = 1.8;

    /// <param name="place">On whose canvas it is said, before everything that lies there.</param>
    public static void Say(Widget place, string text)
    {
        if (place.Canvas is not { } canvas) return;
        foreach (var before in canvas.Children.Where(static one => one.Name == nameof(Toast)).ToArray()) before.Destroy();
        var word = new Panel
        {
            Name = nameof(Toast), Anchor = Anchor.BottomCentre, Offset = new(0, -400), MaxSize = new(900, float.PositiveInfinity), Style = Panels.Toast,
            TouchPasses = true, Children = [new Label(text) { Style = Styles.Body, Side = TextSide.Centre }],
        };
        canvas.Add(word);
        word.FadeTo(0, Time, static time => MathF.Pow(time, 6));
        word.Destroy(Time);
    }
}
