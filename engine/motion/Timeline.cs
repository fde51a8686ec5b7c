namespace Tarnwick.Engine;

/// <summary>Something that a track's object does from a second on.</summary>
public sealed record TimelineClip(double Start, Func<SceneObject, Tween> Move);

/// <summary>One role in a play: who has it is told before it begins.</summary>
public sealed class TimelineTrack(string name, params TimelineClip[] clips)
{
    public string Name => name;
    public SceneObject? Target { get; set; }
    public IReadOnlyList<TimelineClip> Clips { get; set; } = clips;
}

/// <summary>Several things that move by one plan. A track that nobody was given to is passed over.</summary>
public sealed class Timeline(params TimelineTrack[] tracks) : Component
{
    public IReadOnlyList<TimelineTrack> Tracks => tracks;

    /// <summary>Plays it from its beginning; done when the last movement has ended, or with the component.</summary>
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

/// <summary>Gives the roles of a play. A name means all tracks that begin with it.</summary>
public static class TimelineHelper
{
    public static void SetObjectToTracker(this Timeline director, string streamName, SceneObject refrence)
    {
        foreach (var track in director.Named(streamName)) track.Target = refrence;
    }

    /// <summary>Has them do this in place of each thing that they did, at the same times.</summary>
    public static void SetAnimationClipToTracker(this Timeline director, string streamName, Func<SceneObject, Tween> refClip)
    {
        foreach (var track in director.Named(streamName)) track.Clips = [.. track.Clips.Select(clip => clip with { Move = refClip })];
    }

    static IEnumerable<TimelineTrack> Named(this Timeline director, string streamName) =>
        director.Tracks.Where(track => track.Name.StartsWith(streamName, StringComparison.Ordinal));
}
