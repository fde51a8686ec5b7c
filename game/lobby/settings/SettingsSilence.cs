namespace Tarnwick.Lobby;

/// <summary>Tells the player that he has muted all sounds, perhaps by accident, and lets him unmute them.</summary>
public sealed class SettingsSilence(Widget notice, Button unmute) : BaseSettings
{
    static SilenceKey? Key => GameProcess.Current.Scenes.Find<SilenceKey>();

    public override void Active() => unmute.Pressed = static () => Key?.IsSilent = false;

    public override void Show()
    {
        Key?.Changed.Add(Tell);
        Tell();
    }

    public override void Hide() => Key?.Changed.Remove(Tell);

    void Tell() => notice.Active = Key is { IsSilent: true };
}
