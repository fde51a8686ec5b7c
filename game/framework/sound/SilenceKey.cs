namespace Tarnwick.Framework;

/// <summary>A key that mutes all sounds of the game, and unmutes them again. Players' voices aren't affected.</summary>
public sealed class SilenceKey : Component, IUpdated
{
    /// <summary>Channel name of the game's sounds.</summary>
    public const string Channel = "Sounds";

    const string Silent = "Sounds are silent";

    readonly InputKeyDown silence = new() { inputName = Silent, key = Key.M };

    protected override void OnCreated()
    {
        silence.OnEventInput += Switch;
        Apply();
    }

    void IUpdated.Update() => silence.Tick();

    static void Switch(string name)
    {
        var preferences = Process.The<Preferences>();
        preferences.Set(Silent, 1 - preferences.Get(Silent, 0));
        Apply();
    }

    static void Apply() => Process.The<Sound>().Channel(Channel).Volume = 1 - Process.The<Preferences>().Get(Silent, 0);
}
