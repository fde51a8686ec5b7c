namespace Tarnwick.Match.Client;

/// <summary>The speaker's own button, by which he hands his turn on once he has used the least of it.</summary>
public sealed class MasterWorkerSpeakingHud : MasterWorkerAsync, IMasterWorkerOwnerId
{
    public required Button nextButton { get; init; }
    public required Label nextButtonTimerText { get; init; }
    public string OwnerId { get; set; } = "";

    public override Task ActiveMasterWorker()
    {
        nextButton.Pressed += OnNextButtonClick;
        nextButton.Active = nextButtonTimerText.Active = false;
        MasterBroadcast.SubscripBroadcast(this, (ActiveSpeakingHudsEvent told) => ActiveNextButton(told.ControllerId, told.NextButton));
        MasterBroadcast.SubscripBroadcast(this, (SpeakingHudsTimersChangedEvent told) => OnTimersChanged(told.Timer));
        MasterBroadcast.SubscripBroadcast(this, (TurnSpeakPlayerEndEvent turn) =>
        {
            if (turn.ControllerId == OwnerId) nextButton.Active = nextButtonTimerText.Active = false;
        });
        return Task.CompletedTask;
    }

    public void ActiveNextButton(string controllerId, bool active)
    {
        if (controllerId != OwnerId) return;
        nextButton.Active = nextButton.Interactable = active;
        nextButtonTimerText.Active = false;
    }

    public void OnTimersChanged(float nextButtonTimer)
    {
        nextButton.Interactable = false;
        nextButton.Active = nextButtonTimerText.Active = true;
        nextButtonTimerText.Text = $"تا {nextButtonTimer:0} ثانیه‌ی دیگر می‌توانی نوبتت را بدهی";
    }

    public void OnNextButtonClick()
    {
        nextButton.Interactable = false;
        MasterJobManager.DoJob(new MasterJobSendCommand(CommandNames.GoNextPlayer)).Detach(this);
    }
}
