namespace Tarnwick.Framework;

/// <summary>Plays a sound when its object appears or disappears, or on request.</summary>
public sealed class SoundPlayerObject : Component
{
    public required VellSoundPlayer vellSound { get; init; }
    public EnumSoundPlayTimeType fireTime { get; init; }

    public void PlaySound() => vellSound.Play();

    protected override void OnEnabled()
    {
        if (fireTime == EnumSoundPlayTimeType.OnEnable) PlaySound();
    }

    protected override void OnDisabled()
    {
        if (fireTime == EnumSoundPlayTimeType.OnDisable) PlaySound();
    }
}
