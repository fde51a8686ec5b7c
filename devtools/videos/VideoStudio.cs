using SkiaSharp;

namespace Tarnwick.Devtools;

/// <summary>Draws the game's videos in content/videos, with the same figures and icons as in a match.</summary>
public static class VideoStudio
{
    const int Width = 480, Height = 270, FramesASecond = 12;
    const float Quality = 90;

    static readonly Dictionary<string, (float Seconds, Action<Stage, float> Play)> videos = new()
    {
        // The detective asks about one player, and learns what the others don't know.
        ["roles/Detective"] = new(4.5f, static (stage, time) =>
        {
            stage.Night = 1;
            Choose(stage, "icons/detective", time);
            stage.Answer("icons/mask", Palette.PomegranateLight, 2, Progress(time, 2.5f, 2.7f));
        }),
        // The doctor saves the player who is shot.
        ["roles/Doctor"] = new(4.5f, static (stage, time) =>
        {
            stage.Night = 1 - Progress(time, 2.6f, 3);
            if (time < 2.2f) stage.ShowIcon("icons/gun", Palette.PomegranateLight, Progress(time, .3f, .9f), from: null, to: 1);
            else stage.ShowIcon("icons/heart", Palette.TurquoiseLight, 1, from: null, to: 1);
            if (time is > 1.4f and < 2.2f) stage.ShowIcon("icons/heart", Palette.TurquoiseLight, Progress(time, 1.4f, 2), from: null, to: 1);
        }),
        // In the morning a player is dead.
        ["roles/Mafia"] = new(4.5f, static (stage, time) =>
        {
            stage.Night = 1 - Progress(time, 2.4f, 2.8f);
            if (time < 2.4f) stage.ShowIcon("icons/gun", Palette.PomegranateLight, Progress(time, .3f, .9f), from: null, to: 1);
            if (time > 2.4f) stage.ShowDead(1);
        }),
        // A sniper who hits a citizen dies himself.
        ["roles/Sniper"] = new(4.5f, static (stage, time) =>
        {
            stage.Night = 1 - Progress(time, 2.6f, 3);
            if (time < 2.6f) Choose(stage, "icons/scope", time);
            if (time > 2.6f) stage.ShowDead(2);
            stage.Answer("icons/mask", Palette.PomegranateLight, 2, Progress(time, 3.1f, 3.3f));
        }),
    };

    /// <summary>The icon stops at one player and goes on to another.</summary>
    static void Choose(Stage stage, string icon, float time) =>
        stage.ShowIcon(icon, Palette.TurquoiseLight, time < 1.4f ? Progress(time, .3f, .9f) : Progress(time, 1.4f, 2), time < 1.4f ? null : 0, time < 1.4f ? 0 : 2);

    /// <summary>Writes all videos into a folder.</summary>
    public static int Run(string folder)
    {
        foreach (var (name, (seconds, play)) in videos)
        {
            var path = Path.Combine(folder, name + ".webp");
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            var stage = new Stage(new(Width, Height));
            SKBitmap[] frames = [.. Enumerable.Range(0, (int)(seconds * FramesASecond))
                .Select(frame => stage.Draw(() => play(stage, (float)frame / FramesASecond)))];
            File.WriteAllBytes(path, Video.Write(frames, TimeSpan.FromSeconds(1.0 / FramesASecond), Quality));
            foreach (var frame in frames) frame.Dispose();
        }
        return 0;
    }

    /// <summary>The completed share of a movement between two moments.</summary>
    static float Progress(float time, float from, float to) => Ease.InOut(Math.Clamp((time - from) / (to - from), 0, 1));
}
