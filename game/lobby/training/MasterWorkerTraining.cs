namespace Tarnwick.Lobby;

public readonly record struct MasterJobShowTrainingView : IMasterJobArgs;

/// <summary>Explains the game: roles, variants and rules.</summary>
public sealed class MasterWorkerTraining(TrainingWindow trainingView) : MasterWorkerAsync
{
    readonly TabController tabs = new(-1, init: true, new TabCharacters(trainingView.Roles, trainingView.Role), new Tab(trainingView.Tables),
        new Tab(trainingView.Rules));

    public override Task ActiveMasterWorker()
    {
        trainingView.Back.Pressed = HideTraining;
        MasterJobManager.SubscriptJob(this, (MasterJobShowTrainingView _) => ShowTraining());
        return Task.CompletedTask;
    }

    /// <summary>Opens the training with the page of roles.</summary>
    public void ShowTraining()
    {
        EventTracerExtensions.AddEvent("Tap Tutorial btn in Main Menu");
        trainingView.Show();
        tabs.ActiveTab(0);
    }

    public void HideTraining()
    {
        EventTracerExtensions.AddEvent("Tap Exit Tutorial");
        trainingView.Hide();
    }

    /// <summary>A page without any logic.</summary>
    sealed class Tab(LobbyPage page) : BaseTab(page);
}
