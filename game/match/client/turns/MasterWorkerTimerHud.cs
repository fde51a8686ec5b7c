
namespace Tarnwick.Match.Client;

/// <summary>Shows the match's one countdown: what it is for, and the seconds that are left.</summary>
public sealed class MasterWorkerTimerHud : MasterWorkerAsync
{
    /// <summary>Of the seconds: of a turn, between two turns, and between two parts of the day.</summary>
    static readonly Colour[] colours = [Palette.Cream, Palette.SaffronLight, Palette.TurquoiseLight];

    public readonly MasterWorkerEvent<TimerEndsEvent> onTimerEnded = new();

    public required Widget timerView { get; init; }
    public required Label textLabel { get; init; }
    public required Label textTimer { get; init; }
    public required Image imageProgress { get; init; }

    /// <summary>Shown between countdowns.</summary>
    public required Widget gameObjectTimerLoading { get; init; }

    public override Task ActiveMasterWorker()
    {
        MasterBroadcast.SubscripBroadcast(this, (TimerStartEvent told) => StartTimer(told.Time, told.TimerTag, told.Text, told.TextColorIndex, told.ShowProgress));
        MasterBroadcast.SubscripBroadcast(this, (TimerChangedEvent told) => TimerChanged(told.FullTime, told.Timer, told.TimerTag));
        MasterBroadcast.SubscripBroadcast(this, (TimerEndsEvent told) => EndTimer(told.TimerTag));
        return Task.CompletedTask;
    }

    public void StartTimer(float time, TimerTag timerTag, string text, int textColorIndex, bool showProgress)
    {
        // A moderator's pause is told by its popup.
        timerView.Active = timerTag != TimerTag.Extra;
        if (timerTag == TimerTag.Extra) return;
        imageProgress.Active = showProgress || timerTag == TimerTag.PreGame;
        textTimer.Colour = colours[Math.Clamp(textColorIndex, 0, colours.Length - 1)];
        textLabel.Text = text.Replace("\n", " ").Trim().TrimEnd(':');
        (textTimer.Active, gameObjectTimerLoading.Active) = (true, false);
    }

    public void TimerChanged(float fullTime, float time, TimerTag timerTag)
    {
        if (timerTag == TimerTag.Extra) return;
        (textTimer.Active, gameObjectTimerLoading.Active) = (true, false);
        textTimer.Text = time.ToString("0", System.Globalization.CultureInfo.InvariantCulture);
        var share = fullTime > 0 ? time / fullTime : 0;
        imageProgress.Animate(nameof(Image.Fill), imageProgress.Fill, share, .3, fill => imageProgress.Fill = fill);
        imageProgress.Tint = Colour.Mix(Palette.PomegranateLight, Palette.Saffron, share * 2);
    }

    public void EndTimer(TimerTag timerTag)
    {
        (timerView.Active, textTimer.Active, gameObjectTimerLoading.Active) = (true, false, true);
        textLabel.Text = "";
        imageProgress.Fill = 0;
        onTimerEnded.Raise(new(timerTag));
    }
}
