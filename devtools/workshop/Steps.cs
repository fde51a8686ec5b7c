using System.Numerics;

namespace Tarnwick.Devtools;

/// <summary>Leaves a footprint and plays a sound at each step of this character.</summary>
sealed class StepsManager : Component
{
    const double FadeTime = 1;

    static readonly Clip thud = new("Step", [.. Enumerable.Range(0, 900).Select(static at => MathF.Sin(at * .035f) * MathF.Exp(-at / 180f))], 16000);

    /// <summary>Tag of the footprints in the scene's pool, the left one first; empty for none.</summary>
    public required string TracksEffectTag { get; init; }
    public float StepsVolume { get; init; } = .4f;

    /// <summary>Whether there are footprints and sounds.</summary>
    public bool Active { get; init; } = true;

    /// <summary>Height of a footprint above the ground.</summary>
    public float trackOffset { get; init; }

    public Signal Stepped { get; } = new();

    public void EnterStep(StepTrigger foot)
    {
        Stepped.Raise();
        foot.StepAudio.Volume = StepsVolume;
        foot.StepAudio.Clip = thud;
        foot.StepAudio.Play();
        if (TracksEffectTag.Length == 0) return;
        var pools = Process.Scenes.Find<PoolManager>();
        var place = foot.Object.WorldPosition + new Vector3(0, trackOffset, 0);
        if (pools?.PoolSpawnWithIndexAndTag(TracksEffectTag, foot.Side, place, foot.Object.Rotation) is not Sprite track) return;
        track.Animate("Fade", 1f, 0f, FadeTime, left => track.Tint = Colour.White.Fade(left), Ease.InOut);
        PoolManager.PoolDestroy(track, FadeTime);
    }
}

/// <summary>A foot: counts a step when it touches the ground, but not too often.</summary>
sealed class StepTrigger(int side) : Component, IUpdated
{
    double last = double.MinValue;

    /// <summary>Minimum seconds between two steps.</summary>
    public double WaitNextStep { get; init; } = .2;

    public int Side => side;
    public AudioSource StepAudio { get; } = new() { Channel = SilenceKey.Channel };

    /// <summary>Whether the foot is on the ground.</summary>
    public bool HasTrack { get; private set; } = true;

    protected override void OnCreated() => Object.Add(StepAudio);

    protected override void OnStart()
    {
        if (Object.GetInParents<StepsManager>() is not { } character) Object.Destroy();
        else if (!character.Active) Object.Active = false;
    }

    void IUpdated.Update()
    {
        var touches = Object.Position.Y <= 0;
        if (touches && !HasTrack && Process.Time - last >= WaitNextStep)
        {
            last = Process.Time;
            Object.GetInParents<StepsManager>()?.EnterStep(this);
        }
        HasTrack = touches;
    }
}
