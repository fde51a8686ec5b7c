namespace Tarnwick.Framework;

/// <summary>Silences all sounds of the game by a key, and lets them be heard again. Players' voices are none of them.</summary>
public sealed class SilenceKey : Component, IUpdated
{
    /// <summary>The name under which the speaker's mix knows the game's sounds.</summary>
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
