namespace Tarnwick.Engine;

/// <summary>Plays sound while it is enabled.</summary>
public abstract class AudioComponent : Component
{
    public float Volume { get; set; } = 1;

    /// <summary>The sound channel, which has a common volume. Changes apply to the next sound.</summary>
    public string Channel { get; set; } = "";

    private protected SoundChannel ChannelNow => Process.The<Sound>().Channel(Channel);

    public abstract void Stop();

    protected internal override void OnDisabled() => Stop();
}
