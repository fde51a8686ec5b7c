namespace Tarnwick.Match.Client;

/// <summary>The speaker's button to end his turn, which is unlocked after some seconds.</summary>
public sealed class MasterWorkerSpeakingHud(TurnPanel panel) : MasterWorkerAsync, IMasterWorkerOwnerId
{
    public string OwnerId { get; set; } = "";

    public override Task ActiveMasterWorker()
    {
        panel.nextButton.Pressed += OnNextButtonClick;
        panel.nextButton.Active = panel.nextButtonTimerText.Active = false;
        MasterBroadcast.SubscripBroadcast(this, (ActiveSpeakingHudsEvent told) => ActiveNextButton(told.ControllerId, told.NextButton));
        MasterBroadcast.SubscripBroadcast(this, (SpeakingHudsTimersChangedEvent told) => OnTimersChanged(told.Timer));
        MasterBroadcast.SubscripBroadcast(this, (TurnSpeakPlayerEndEvent turn) =>
        {
            if (turn.ControllerId == OwnerId) panel.nextButton.Active = panel.nextButtonTimerText.Active = false;
        });
        return Task.CompletedTask;
    }

    public void ActiveNextButton(string controllerId, bool active)
    {
        if (controllerId != OwnerId) return;
        panel.nextButton.Active = panel.nextButton.Interactable = active;
        panel.nextButtonTimerText.Active = false;
    }

    public void OnTimersChanged(float nextButtonTimer)
    {
        panel.nextButton.Interactable = false;
        panel.nextButton.Active = panel.nextButtonTimerText.Active = true;
        panel.Locked = nextButtonTimer;
    }

    public void OnNextButtonClick()
    {
        panel.nextButton.Interactable = false;
        MasterJobManager.DoJob(new MasterJobSendCommand(CommandNames.GoNextPlayer)).Detach(this);
    }
}
