namespace Tarnwick.Engine;

/// <summary>A movement of a track's object, and the second at which it starts.</summary>
public sealed record TimelineClip(double Start, Func<SceneObject, Tween> Move);

/// <summary>The movements of one object, which is set before the timeline plays.</summary>
public sealed class TimelineTrack(string name, params TimelineClip[] clips)
{
    public string Name => name;
    public SceneObject? Target { get; set; }
    public IReadOnlyList<TimelineClip> Clips { get; set; } = clips;
}

/// <summary>Plays several objects' movements together. Tracks without an object are skipped.</summary>
public sealed class Timeline(params TimelineTrack[] tracks) : Component
{
    public IReadOnlyList<TimelineTrack> Tracks => tracks;

    /// <summary>Plays from the beginning. Ends with the last movement, or with the component.</summary>
    public Task Play()
    {
        var end = new TaskCompletionSource();
        StopRoutines();
        Run(async me =>
        {
            try
            {
                var began = Process.Time;
                List<Tween> moving = [];
                var plan = from track in tracks where track.Target is not null from clip in track.Clips orderby clip.Start select (track.Target, clip);
                foreach (var (target, clip) in plan.ToArray())
                {
                    if (began + clip.Start - Process.Time is > 0 and var wait) await me.Seconds(wait);
                    moving.Add(clip.Move(target));
                }
                foreach (var tween in moving) await tween.End;
            }
            finally { end.TrySetResult(); }
        });
        return end.Task;
    }
}

/// <summary>Sets the objects and movements of tracks. A name stands for all tracks that start with it.</summary>
public static class TimelineHelper
{
    public static void SetObjectToTracker(this Timeline director, string streamName, SceneObject refrence)
    {
        foreach (var track in director.Named(streamName)) track.Target = refrence;
    }

    /// <summary>Replaces the tracks' movements with another one, at the same times.</summary>
    public static void SetAnimationClipToTracker(this Timeline director, string streamName, Func<SceneObject, Tween> refClip)
    {
        foreach (var track in director.Named(streamName)) track.Clips = [.. track.Clips.Select(clip => clip with { Move = refClip })];
    }

    static IEnumerable<TimelineTrack> Named(this Timeline director, string streamName) =>
        director.Tracks.Where(track => track.Name.StartsWith(streamName, StringComparison.Ordinal));
}
