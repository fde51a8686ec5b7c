using System.Numerics;

namespace Tarnwick.Engine;

/// <summary>Repeats a video while it is visible.</summary>
public sealed class VideoPlayer : Widget
{
    const float Rounding = 28;

    public VideoPlayer() => Components = [new Projector()];

    public Video? Clip
    {
        get;
        set
        {
            if (field == value) return;
            field?.Close();
            field = value;
            Active = value is not null;
            Relayout();
        }
    }

    /// <summary>The largest size in the available room with the video's proportions.</summary>
    protected override Vector2 MeasureContent(Vector2 room) => Clip is { Size: var own } ? own * Math.Min(room.X / own.X, room.Y / own.Y) : Vector2.Zero;

    protected override void Paint(Painter painter, Vector2 size)
    {
        painter.Push(Vector2.Zero);
        painter.Clip(new(Vector2.Zero, size), Rounding);
        Clip?.Paint(painter, new(Vector2.Zero, size));
        painter.Pop();
    }

    void Next() => Changed();

    sealed class Projector : Component
    {
        VideoPlayer Player => (VideoPlayer)Object;

        protected internal override void OnEnabled()
        {
            if (Player.Clip is { } clip) Run(me => Play(me, clip));
        }

        protected internal override void OnDisabled() => Player.Clip?.Close();

        async Task Play(Routine me, Video clip)
        {
            for (var frame = 0; ; frame = (frame + 1) % clip.Frames)
            {
                var time = clip.Turn(frame);
                Player.Next();
                await me.Seconds(time);
            }
        }
    }
}
