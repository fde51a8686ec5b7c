namespace Tarnwick.Lobby;

/// <summary>A step of a tutorial: a popup, or a text of the narrator.</summary>
public sealed record SimpleTutorialTipInfo(
    string tip = "", bool groupInfo = false, string groupName = "", string popupName = "", PopupGroupName popup = PopupGroupName.Message,
    bool backgroundButton = true);

public sealed record SimpleTutorialData(EnumSimpleTutorial tag, SimpleTutorialTipInfo[] tipInfo);

/// <summary>Tutorials for a scene. Starts the menu's at once, and the scene's own if it has one.</summary>
public sealed class MasterWorkerSimpleTutorial : MasterWorkerAsync
{
    Action<EnumSimpleTutorial>? onActiveTutorialEvent;

    public required SimpleTutorialData[] simpleTutorials { get; init; }
    public bool haveActiveTutorial { get; init; }
    public EnumSimpleTutorial activeTutorial { get; init; }

    public override Task ActiveMasterWorker()
    {
        Fetching().Detach(this);
        AddActiveTutorialEvent(AddSkipEventCallback);
        return Task.CompletedTask;
    }

    /// <summary>Adds a listener for the player's answers to a tutorial's popups.</summary>
    public void AddActiveTutorialEvent(Action<EnumSimpleTutorial> listener) => onActiveTutorialEvent += listener;

    async Task Fetching()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobShowSimpleTutorial job) => RunTutorial(job.Tag));
        await MasterJobManager.DoJob(new MasterJobFetchSimpleTutorial());
        await MasterJobManager.DoJob(new MasterJobSimpleTutorial(EnumSimpleTutorial.Menu));
        await ShowActiveTutorial();
    }

    async Task ShowActiveTutorial()
    {
        if (haveActiveTutorial) await MasterJobManager.DoJob(new MasterJobSimpleTutorial(activeTutorial));
    }

    /// <summary>Completes when all steps are queued, not when they were read.</summary>
    public async Task RunTutorial(EnumSimpleTutorial tag)
    {
        if (Array.Find(simpleTutorials, tutorial => tutorial.tag == tag) is not { tipInfo: { } tips })
        {
            Process.Log.Warning("Tutorials", $"Cant Fiend Tutorial! {tag}");
            return;
        }
        foreach (var (i, tip) in tips.Index())
        {
            if (tip.groupInfo)
            {
                Count("Show Tutorial - ", tag);
                await MasterJobManager.DoJob(new MasterJobAddPopupMaster(
                    tip.groupName, tip.popupName, tip.popup, tip.backgroundButton, [() => onActiveTutorialEvent?.Invoke(tag)]));
            }
            else
                await MasterJobManager.DoJob(new MasterJobAddRulingMessage(
                    custom: true, "", tip.tip, backgroundButton: true, backgroundImage: true, nextImage: i + 1 < tips.Length, null,
                    PopupGroupName.RulingMessageCitizen));
            await Wait.Milliseconds(100);
        }
    }

    void AddSkipEventCallback(EnumSimpleTutorial tutorial) => Count("Skip or Close Tutorial - ", tutorial);

    void Count(string what, EnumSimpleTutorial tutorial) => EventTracerExtensions.AddEvent($"{what}{tutorial}", "Time", $"{Process.Date:HH:mm}");
}
