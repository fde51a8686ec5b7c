
namespace Tarnwick.Match.Client;

/// <summary>Shows the match's one countdown: what it is for, and the seconds that are left.</summary>
public sealed class MasterWorkerTimerHud(TimerPanel panel) : MasterWorkerAsync
{
    /// <summary>Of the seconds: of a turn, between two turns, and between two parts of the day.</summary>
    static readonly Colour[] colours = [Palette.Cream, Palette.SaffronLight, Palette.TurquoiseLight];

    public readonly MasterWorkerEvent<TimerEndsEvent> onTimerEnded = new();

    public override Task ActiveMasterWorker()
    {
        MasterBroadcast.SubscripBroadcast(this, (TimerStartEvent told) => StartTimer(told.Time, told.TimerTag, told.Text, told.TextColorIndex, told.ShowProgress));
        MasterBroadcast.SubscripBroadcast(this, (TimerChangedEvent told) => TimerChanged(told.FullTime, told.Timer, told.TimerTag));
        MasterBroadcast.SubscripBroadcast(this, (TimerEndsEvent told) => EndTimer(told.TimerTag));
        return Task.CompletedTask;
    }

    public void StartTimer(float time, TimerTag timerTag, string text, int textColorIndex, bool showProgress)
    {
        // A moderator's pause has a panel of its own.
        panel.Active = timerTag != TimerTag.Extra;
        if (timerTag == TimerTag.Extra) return;
        panel.imageProgress.Active = showProgress || timerTag == TimerTag.PreGame;
        panel.textTimer.Colour = colours[Math.Clamp(textColorIndex, 0, colours.Length - 1)];
        panel.textLabel.Text = text.Replace("\n", " ").Trim().TrimEnd(':');
        (panel.textTimer.Active, panel.gameObjectTimerLoading.Active) = (true, false);
    }

    public void TimerChanged(float fullTime, float time, TimerTag timerTag)
    {
        if (timerTag == TimerTag.Extra)
        {
            // Also for a phone that comes in the middle of it.
            panel.Active = false;
            return;
        }
        (panel.textTimer.Active, panel.gameObjectTimerLoading.Active) = (true, false);
        panel.textTimer.Text = time.ToString("0", System.Globalization.CultureInfo.InvariantCulture);
        var share = fullTime > 0 ? time / fullTime : 0;
        panel.imageProgress.Animate(nameof(Image.Fill), panel.imageProgress.Fill, share, .3, fill => panel.imageProgress.Fill = fill);
        panel.imageProgress.Tint = Colour.Mix(Palette.PomegranateLight, Palette.Saffron, share * 2);
    }

    public void EndTimer(TimerTag timerTag)
    {
        (panel.Active, panel.textTimer.Active, panel.gameObjectTimerLoading.Active) = (true, false, true);
        panel.textLabel.Text = "";
        panel.imageProgress.Fill = 0;
        onTimerEnded.Raise(new(timerTag));
    }
}
