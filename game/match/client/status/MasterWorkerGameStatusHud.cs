namespace Tarnwick.Match.Client;

/// <summary>The line that says what is happening, and what the whole screen does with it.</summary>
/// <param name="screen">Lies over the table, and can be touched through.</param>
/// <param name="table">Everything that shakes with the camera.</param>
public sealed class MasterWorkerGameStatusHud(StatusBar bar, Panel screen, params Widget[] table) : MasterWorkerAsync
{
    /// <summary>How far the table swings when it is shaken, in units of the world, and for how long.</summary>
    const float ShakeRatio = .3f;
    const double ShakeTime = .5;

    /// <summary>Lets a developer feel the phone's trembling with the key W.</summary>
    public bool triesVibration { get; init; }

    public override async Task ActiveMasterWorker()
    {
        if (triesVibration) Process.The<Input>().KeyPressed.Add(TryVibration);
        MasterBroadcast.SubscripBroadcast(this, (GameStatusChangedEvent told) => OnGameStatusChanged(told.Tag, told.Message));
        MasterBroadcast.SubscripBroadcast(this, (StatusMessageChangedEvent told) => OnStatusMessageChanged(told.Message));
        MasterBroadcast.SubscripBroadcast(this, (GameVisualEffectChangedEvent told) => ChangeGameStatusVisualEffect(told.Tag));
        // The morning has no text of its own.
        MasterBroadcast.SubscripBroadcast(this, (GoDaySuccessEvent _) => OnGameStatusChanged(GameStatusTag.None, "صبح\nشهر بیدار می‌شود."));
        var (tag, message) = await MasterJobManager.DoJob(new MasterJobGetCurrentGameSatus());
        OnGameStatusChanged(tag, message ?? "");
    }

    public void OnGameStatusChanged(GameStatusTag tag, string message)
    {
        bar.Part = tag;
        OnStatusMessageChanged(message);
    }

    public void OnStatusMessageChanged(string message)
    {
        if (message.Length > 0) bar.Message = ExtLocalizeInCodeSetting.GetText(message);
    }

    /// <summary>Shows the bar with nothing in it, or hides it.</summary>
    public void OnGameStatusActivationChanged(bool activation)
    {
        (bar.Part, bar.Message, bar.Active) = (GameStatusTag.None, "", activation);
    }

    public void ChangeGameStatusVisualEffect(GameVisualEffectTag tag)
    {
        switch (tag)
        {
            case GameVisualEffectTag.RedFade: Tint(Palette.Pomegranate); break;
            case GameVisualEffectTag.BlueFade: Tint(Palette.TurquoiseDeep); break;
            case GameVisualEffectTag.NormalMode: screen.FadeTo(0, .3); break;
            case GameVisualEffectTag.ShakeScreen: Shake(); break;
            case GameVisualEffectTag.VibrateDevice: Process.The<Device>().Vibrate(); break;
            default: Process.Log.Warning("Visual Effect", $"There is no effect {tag}."); break;
        }
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Process.The<Input>().KeyPressed.Remove(TryVibration);
    }

    void TryVibration(Key key)
    {
        if (key == Key.W) ChangeGameStatusVisualEffect(GameVisualEffectTag.VibrateDevice);
    }

    void Tint(Colour colour)
    {
        screen.Style = new() { Fill = new(colour.Fade(.34f), colour.Fade(.12f)) };
        screen.FadeTo(1, .3);
    }

    /// <summary>
    /// Swings out to the rest, so that a second shake within the first leaves nothing out of place; and only up and down, where the
    /// room goes on behind the bars.
    /// </summary>
    void Shake() => screen.Animate("Shake", 1, 0, ShakeTime, left =>
    {
        var swing = MathF.Sin(left * 47) * left * ShakeRatio;
        if (Camera.Main is { } camera) camera.Position = camera.Position with { Y = swing };
        foreach (var widget in table) widget.Offset = new(0, swing * 100);
    });
}
