namespace Tarnwick.Lobby;

/// <summary>A step of a tutorial: a popup, or a few words of the narrator.</summary>
public sealed record SimpleTutorialTipInfo(
    string tip = "", bool groupInfo = false, string groupName = "", string popupName = "", PopupGroupName popup = PopupGroupName.Message,
    bool backgroundButton = true);

public sealed record SimpleTutorialData(EnumSimpleTutorial tag, SimpleTutorialTipInfo[] tipInfo);

/// <summary>The tutorials that a scene can show. It asks for the menu's at once, and for one of its own if it names one.</summary>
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

    /// <summary>Tells when the player answers a popup of a tutorial.</summary>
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

    /// <summary>Ends when all is queued, not when it is read.</summary>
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
