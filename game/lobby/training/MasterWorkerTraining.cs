namespace Tarnwick.Lobby;

public readonly record struct MasterJobShowTrainingView : IMasterJobArgs;

/// <summary>Teaches the game: its roles, its tables and its rules.</summary>
public sealed class MasterWorkerTraining : MasterWorkerAsync
{
    int currentTab = -1;

    public required View trainingView { get; init; }

    /// <summary>The roles, the tables and the rules, in the order of their buttons.</summary>
    public required IReadOnlyList<BaseTab> Tabs { get; init; }

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobShowTrainingView _) => ShowTraining());
        return Task.CompletedTask;
    }

    public void ShowTraining()
    {
        EventTracerExtensions.AddEvent("Tap Tutorial btn in Main Menu");
        trainingView.Show();
        ShowTab(0);
    }

    public void ShowTab(int tab)
    {
        if (tab == currentTab) return;
        currentTab = tab;
        foreach (var (index, one) in Tabs.Index())
            if (index == tab) one.Active();
            else one.InActive();
    }

    /// <summary>It begins with the roles again when it is opened the next time.</summary>
    public void HideTraining()
    {
        EventTracerExtensions.AddEvent("Tap Exit Tutorial");
        currentTab = -1;
        trainingView.Hide();
    }
}
