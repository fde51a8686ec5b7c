namespace Tarnwick.Framework;

/// <summary>Lets an object be heard when it appears or disappears, or when somebody asks for it.</summary>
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
