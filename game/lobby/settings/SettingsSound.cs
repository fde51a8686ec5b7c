namespace Tarnwick.Lobby;

/// <summary>Whether there is music in the lobby.</summary>
/// <param name="soundStats">The first turns it on, the second off; only the useful one is visible.</param>
public sealed class SettingsSound(params Button[] soundStats) : BaseSettings
{
    const string Key = "Setting - IsOn";

    static Preferences Stored => GameProcess.Current.The<Preferences>();

    static int IsOn
    {
        get => Stored.Get(Key, 1);
        set => Stored.Set(Key, value);
    }

    public override void Active()
    {
        soundStats[0].Pressed = () => Choose(1);
        soundStats[1].Pressed = () => Choose(0);
        Apply();
    }

    public override void Show()
    {
        foreach (var (state, button) in soundStats.Index()) button.Active = state == IsOn;
    }

    void Choose(int isOn)
    {
        EventTracerExtensions.AddEvent("Tap Music in Setting", "Status", isOn == 0 ? "Off" : "On");
        IsOn = isOn;
        Apply();
    }

    void Apply()
    {
        MasterJobManager.DoJob(new MasterJobSetVolume(EnumSoundSourceType.Background, IsOn == 0 ? 0 : 1)).Detach(this);
        Show();
    }
}
