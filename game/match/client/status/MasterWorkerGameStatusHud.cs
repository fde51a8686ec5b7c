namespace Tarnwick.Match.Client;

/// <summary>Shows what is happening in the match, with effects on the whole screen.</summary>
/// <param name="screen">Covers the table without blocking touches.</param>
/// <param name="table">Widgets that shake with the camera.</param>
public sealed class MasterWorkerGameStatusHud(StatusBar bar, Panel screen, params Widget[] table) : MasterWorkerAsync
{
    /// <summary>How far in units of the world, and for how many seconds, the table shakes.</summary>
    const float ShakeRatio = .3f;
    const double ShakeTime = .5;

    /// <summary>For developers: the key W makes the phone vibrate.</summary>
    public bool triesVibration { get; init; }

    public override async Task ActiveMasterWorker()
    {
        if (triesVibration) Process.The<Input>().KeyPressed.Add(TryVibration);
        MasterBroadcast.SubscripBroadcast(this, (GameStatusChangedEvent told) => OnGameStatusChanged(told.Tag, told.Message));
        MasterBroadcast.SubscripBroadcast(this, (StatusMessageChangedEvent told) => OnStatusMessageChanged(told.Message));
        MasterBroadcast.SubscripBroadcast(this, (GameVisualEffectChangedEvent told) => ChangeGameStatusVisualEffect(told.Tag));
        // The morning has no text.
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

    /// <summary>Shows an empty bar, or hides it.</summary>
    public void OnGameStatusActivationChanged(bool activation)
    {
        bar.Part = GameStatusTag.None;
        bar.Message = "";
        bar.Active = activation;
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
    /// Moves back to the original position at the end, even if a second shake starts during the first. Only vertically if the room is visible behind the bars.
    /// </summary>
    void Shake() => screen.Animate("Shake", 1, 0, ShakeTime, left =>
    {
        var swing = MathF.Sin(left * 47) * left * ShakeRatio;
        if (Camera.Main is { } camera) camera.Position = camera.Position with { Y = swing };
        foreach (var widget in table) widget.Offset = new(0, swing * 100);
    });
}
