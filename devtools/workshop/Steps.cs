using System.Numerics;

namespace Tarnwick.Devtools;

/// <summary>Leaves a track wherever a foot of this character comes down, and has it heard.</summary>
sealed class StepsManager : Component
{
    const double Fades = 1;

    static readonly Clip thud = new("Step", [.. Enumerable.Range(0, 900).Select(static at => MathF.Sin(at * .035f) * MathF.Exp(-at / 180f))], 16000);

    /// <summary>The tag of the tracks in the scene's pool, where the left foot's is the first; empty for none.</summary>
    public required string TracksEffectTag { get; init; }
    public float StepsVolume { get; init; } = .4f;

    /// <summary>Without it nobody hears or sees where he goes.</summary>
    public bool Active { get; init; } = true;

    /// <summary>How far above the ground a track lies.</summary>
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
        track.Animate("Fade", 1f, 0f, Fades, left => track.Tint = Colour.White.Fade(left), Ease.InOut);
        PoolManager.PoolDestroy(track, Fades);
    }
}

/// <summary>A foot: it steps when it touches the ground again, but never twice at once.</summary>
sealed class StepTrigger(int side) : Component, IUpdated
{
    double last = double.MinValue;

    /// <summary>The least seconds between two steps.</summary>
    public double WaitNextStep { get; init; } = .2;

    public int Side => side;
    public AudioSource StepAudio { get; } = new() { Channel = SilenceKey.Channel };

    /// <summary>Whether it is on the ground.</summary>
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
