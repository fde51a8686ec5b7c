namespace Tarnwick.Engine;

/// <summary>Something in a scene that can be heard while it is enabled.</summary>
public abstract class AudioComponent : Component
{
    public float Volume { get; set; } = 1;

    /// <summary>The name of the channel whose volume it shares. A change counts from the next sound on.</summary>
    public string Channel { get; set; } = "";

    private protected SoundChannel ChannelNow => Process.The<Sound>().Channel(Channel);

    public abstract void Stop();

    protected internal override void OnDisabled() => Stop();
}
