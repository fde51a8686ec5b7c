namespace Tarnwick.Match.Client;

/// <summary>Shows the match's countdown and its purpose.</summary>
public sealed class MasterWorkerTimerHud(TimerPanel panel) : MasterWorkerAsync
{
    /// <summary>Colours of the seconds: for a turn, between two turns, and between two parts of the day.</summary>
    static readonly Colour[] colours = [Palette.Cream, Palette.SaffronLight, Palette.TurquoiseLight];

    /// <summary>Purpose of a turn's countdown, if the server doesn't name it.</summary>
    static readonly Dictionary<GameStatusTag, string> turns = new()
    {
        [GameStatusTag.Speaking] = "تا پایان این نوبت", [GameStatusTag.Defense] = "تا پایان این دفاع", [GameStatusTag.LastWord] = "تا پایان وصیت",
        [GameStatusTag.Voting] = "تا پایان این رأی‌گیری", [GameStatusTag.SecondVoting] = "تا پایان این رأی‌گیری",
        [GameStatusTag.StatusRequest] = "تا پایان استعلام", [GameStatusTag.Night] = "تا پایان این نوبت",
        [GameStatusTag.LastOpportunityToUseGuns] = "تا پایان فرصت شلیک",
    };

    const string scriptPrefix = "\n :";

    public readonly MasterWorkerEvent<TimerEndsEvent> onTimerEnded = new();

    GameStatusTag part;
    TimerTag? running;
    string text = "";

    public override Task ActiveMasterWorker()
    {
        MasterBroadcast.SubscripBroadcast(this, (GameStatusChangedEvent told) =>
        {
            part = told.Tag;
            if (running is { } tag) Name(tag, text);
        });
        MasterBroadcast.SubscripBroadcast(this, (GoDaySuccessEvent _) => { part = GameStatusTag.None; });
        MasterBroadcast.SubscripBroadcast(this,
            (TimerStartEvent told) => StartTimer(told.Time, told.TimerTag, told.Text, told.TextColorIndex, told.ShowProgress));
        MasterBroadcast.SubscripBroadcast(this, (TimerChangedEvent told) => TimerChanged(told.FullTime, told.Timer, told.TimerTag));
        MasterBroadcast.SubscripBroadcast(this, (TimerEndsEvent told) => EndTimer(told.TimerTag));
        return Task.CompletedTask;
    }

    public void StartTimer(float time, TimerTag timerTag, string text, int textColorIndex, bool showProgress)
    {
        // A moderator's pause has its own panel.
        panel.Active = timerTag != TimerTag.Extra;
        if (timerTag == TimerTag.Extra) return;
        panel.imageProgress.Active = showProgress || timerTag == TimerTag.PreGame;
        panel.textTimer.Colour = colours[Math.Clamp(textColorIndex, 0, colours.Length - 1)];
        Name(timerTag, text);
        (panel.textTimer.Active, panel.gameObjectTimerLoading.Active) = (true, false);
    }

    public void TimerChanged(float fullTime, float time, TimerTag timerTag)
    {
        if (timerTag == TimerTag.Extra)
        {
            // Also for phones that join during the pause.
            panel.Active = false;
            return;
        }
        // A phone that has joined during the countdown has missed its start.
        if (running is null) Name(timerTag, "");
        (panel.textTimer.Active, panel.gameObjectTimerLoading.Active) = (true, false);
        panel.textTimer.Text = time.ToString("0", System.Globalization.CultureInfo.InvariantCulture);
        var share = fullTime > 0 ? time / fullTime : 0;
        panel.imageProgress.Animate(nameof(Image.Fill), panel.imageProgress.Fill, share, .3, fill => panel.imageProgress.Fill = fill);
        panel.imageProgress.Tint = Colour.Mix(Palette.PomegranateLight, Palette.Saffron, share * 2);
    }

    void Name(TimerTag tag, string text)
    {
        // Texts from scripts begin with an empty line and a colon.
        if (text.StartsWith(scriptPrefix, StringComparison.Ordinal)) text = text[scriptPrefix.Length..];
        (running, this.text) = (tag, text);
        panel.Text = text.Length > 0 ? ExtLocalizeInCodeSetting.GetText(text) : tag switch
        {
            TimerTag.PreGame or TimerTag.Hybird_PreGame => "تا شروع بازی",
            TimerTag.Breath => "تا ادامه‌ی بازی",
            _ => turns.GetValueOrDefault(part, "تا ادامه‌ی بازی"),
        };
    }

    public void EndTimer(TimerTag timerTag)
    {
        running = null;
        panel.Active = true;
        panel.textTimer.Active = false;
        panel.gameObjectTimerLoading.Active = true;
        panel.Text = "";
        panel.imageProgress.Fill = 0;
        onTimerEnded.Raise(new(timerTag));
    }
}
