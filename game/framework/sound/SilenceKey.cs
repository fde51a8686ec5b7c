namespace Tarnwick.Framework;

/// <summary>A key that mutes all sounds of the game, and unmutes them again. Players' voices aren't affected.</summary>
public sealed class SilenceKey : Component, IUpdated
{
    /// <summary>Channel name of the game's sounds.</summary>
    public const string Channel = "Sounds";

    const string Silent = "Sounds are silent";

    readonly InputKeyDown silence = new() { inputName = Silent, key = Key.M };

    /// <summary>Raised when the sounds were muted or unmuted.</summary>
    public Signal Changed { get; } = new();

    public bool IsSilent
    {
        get => Process.The<Preferences>().Get(Silent, 0) > 0;
        set
        {
            Process.The<Preferences>().Set(Silent, value ? 1 : 0);
            Apply();
            Changed.Raise();
        }
    }

    protected override void OnCreated()
    {
        silence.OnEventInput += _ => IsSilent = !IsSilent;
        Apply();
    }

    void IUpdated.Update() => silence.Tick();

    void Apply() => Process.The<Sound>().Channel(Channel).Volume = IsSilent ? 0 : 1;
}
