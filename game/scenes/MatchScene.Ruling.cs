namespace Tarnwick.Scenes;

// Moderators' commands.
public sealed partial class MatchScene
{
    readonly MasterWorkerRuling ruling = new();

    void BindRuling()
    {
        command.On(CommandNames.GoNight, From.Moderators, ruling.CommandGoNight);
        command.On(CommandNames.GoDay, From.Moderators, ruling.CommandGoDay);
        command.On(CommandNames.SetActiveCommunicationReceiver, From.Moderators, ruling.CommandSetActiveCommunicationReceiver);
        command.On(CommandNames.SetActiveCommunicationSender, From.Moderators, ruling.CommandSetActiveCommunicationSender);
        if (!GameProcess.Current.Has<MatchData>(out var match) || !match.MayBeHeld) return;
        command.On(CommandNames.HoldStates, From.Moderators, static (_, _) => MasterJobManager.DoJob(new MasterJobControlStates(ControllType.Manual)));
        command.On(CommandNames.ReleaseStates, From.Moderators, static (_, _) => MasterJobManager.DoJob(new MasterJobControlStates(ControllType.Auto)));
        command.On(CommandNames.GoToNextState, From.Moderators, static (_, _) => MasterJobManager.DoJob(new MasterJobGoToNextState()));
        command.On(CommandNames.PauseStates, From.Moderators, static (_, _) => MasterJobManager.DoJob(new MasterJobTogglePause()));
    }
}
