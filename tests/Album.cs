using System.Numerics;

namespace Tarnwick.Tests;

/// <summary>
/// Pictures of what a phone shows, in windows of several shapes, for whoever changes how screens look: a test keeps them where the
/// environment's TARNWICK_ALBUM names a folder.
/// </summary>
static class Album
{
    const float SmallestText = 28, SmallestTouch = 88;

    static readonly string? folder = Environment.GetEnvironmentVariable("TARNWICK_ALBUM");
    static readonly Vector2[] windows = [new(450, 1000), new(360, 640), new(1280, 800), new(1920, 1080)];

    /// <summary>Keeps the screen as it is now. What is too small to be read or touched there is listed beside the pictures.</summary>
    public static void Keep(HandClock clock, GameProcess phone, string name)
    {
        if (folder is null) return;
        Directory.CreateDirectory(folder);
        var file = string.Concat(name.Select(static c => char.IsLetterOrDigit(c) || c is '-' or '+' ? c : '_'));
        file = file[..Math.Min(file.Length, 90)];
        var before = phone.The<Screen>().Size;
        foreach (var window in windows)
        {
            phone.Do(() => phone.The<Screen>().Resize(window));
            clock.Run(.1);
            phone.Do(() =>
            {
                File.WriteAllBytes(Path.Combine(folder, $"{file}-{window.X}x{window.Y}.png"), phone.The<Screen>().ToPng());
                File.AppendAllLines(Path.Combine(folder, "small.txt"), TooSmall(phone).Distinct().Select(what => $"{window.X}x{window.Y} {name}: {what}"));
            });
        }
        phone.Do(() => phone.The<Screen>().Resize(before));
        clock.Run(.1);
    }

    static IEnumerable<string> TooSmall(GameProcess phone)
    {
        foreach (var widget in phone.Scenes.All<Widget>().Where(static widget => widget.Canvas is not null))
        {
            var size = widget.OnCanvas.Size;
            if (widget is Label { Text.Length: > 0 } label && Letters(label) is < SmallestText and var letters) yield return $"text of {letters:0}: {label.Text}";
            if (widget is Button { Interactable: true } && size.X > 0 && Math.Min(size.X, size.Y) < SmallestTouch) yield return $"button of {size.X:0} x {size.Y:0}: {widget.Name} {(widget as Button)!.Text}";
            if (widget is Button && (widget.OnCanvas.Right > widget.Canvas!.Room.X + 2 || widget.OnCanvas.X < -2) && !IsInList(widget)) yield return $"beyond the window: {widget.Name}";
        }
    }

    /// <summary>The size of its letters, which shrink where the text is too long.</summary>
    static float Letters(Label label)
    {
        if (label is not { SmallestSize: > 0, MaxLines: 1, Rect.Width: > 0 }) return label.Style.Size;
        var wish = new Label(label.Text) { Style = label.Style, AsWritten = label.AsWritten }.Measure(new(float.PositiveInfinity)).X;
        return Math.Clamp(label.Style.Size * label.Rect.Width / wish, label.SmallestSize, label.Style.Size);
    }

    static bool IsInList(SceneObject thing)
    {
        for (var above = thing.Parent; above is not null; above = above.Parent)
            if (above is ScrollView) return true;
        return false;
    }
}
