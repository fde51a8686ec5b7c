using System.Numerics;

namespace Tarnwick.Tests;

/// <summary>Checks that all text on a phone's screen can be read, and saves pictures of the screen for developers.</summary>
static class Album
{
    const float SmallestLetters = 28;

    /// <summary>Folder for the pictures; without one none are saved.</summary>
    static readonly string? folder = Environment.GetEnvironmentVariable("TARNWICK_ALBUM");
    static readonly Vector2[] windows = [new(450, 1000), new(360, 640), new(1280, 800), new(1920, 1080)];

    /// <summary>Saves the current screen, drawn in windows of several shapes.</summary>
    public static void Keep(HandClock clock, GameProcess phone, string name)
    {
        if (folder is null) return;
        Directory.CreateDirectory(folder);
        var file = string.Concat(name.Take(90).Select(static c => char.IsLetterOrDigit(c) || c is '-' or '+' ? c : '_'));
        var before = phone.The<Screen>().Size;
        foreach (var window in windows)
        {
            phone.Do(() =>
            {
                phone.The<Screen>().Resize(window);
                // Some widgets come only when there is room for them.
                foreach (var canvas in phone.The<Screen>().Canvases()) canvas.LayoutNow();
            });
            clock.Run(.1);
            phone.Do(() => File.WriteAllBytes(Path.Combine(folder, $"{file}-{window.X}x{window.Y}.png"), phone.The<Screen>().ToPng()));
        }
        phone.Do(() => phone.The<Screen>().Resize(before));
        clock.Run(.1);
    }

    /// <summary>Texts on the screen whose letters are too small.</summary>
    public static IEnumerable<string> Unreadable(GameProcess phone) =>
        from label in phone.Scenes.All<Label>()
        where label is { Canvas: not null, Text.Length: > 0, Rect.Width: > 0 } && Letters(label) < SmallestLetters
        select $"Letters of {Letters(label):0}: {label.Text}";

    /// <summary>Size of a label's letters, which shrink if the text is too long.</summary>
    static float Letters(Label label)
    {
        if (label is not { SmallestSize: > 0, MaxLines: 1 }) return label.Style.Size;
        var wish = new Label(label.Text) { Style = label.Style, AsWritten = label.AsWritten }.Measure(new(float.PositiveInfinity)).X;
        return Math.Clamp(label.Style.Size * label.Rect.Width / wish, label.SmallestSize, label.Style.Size);
    }
}
