namespace Tarnwick.Framework;

/// <summary>
/// Shows a scene's popups: queued ones one after another, notices and waiters beside them. A popup that can't be shown is logged and skipped.
/// </summary>
public sealed class MasterWorkerPopupHud : MasterWorkerAsync
{
    readonly List<BasePopupRequest> requestQueue = [];
    readonly List<(PopupGroup Group, PopupMessage Message)> waiting = [];
    PopupGroup? popupShown;

    public required IReadOnlyList<PopupGroup> groups { get; init; }

    /// <summary>Texts of the popups, by group and name.</summary>
    public IReadOnlyDictionary<string, Dictionary<string, PopupMessage>> messageGroups { get; init; } =
        DataFile.ReadFolder<Dictionary<string, PopupMessage>>("popups");

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobAddPopupMessage job) => Add(job.Custom, job.Title, job.Message, job.PopupGroup, job.MessageName,
            (title, message) => new PopupMessageRequest(title, message, job.BackgroundButton, job.Buttons)));
        MasterJobManager.SubscriptJob(this, (MasterJobAddPopupWarning job) => Add(false, "", "", job.PopupGroup, job.MessageName,
            (title, message) => new PopupMessageRequest(title, message, job.BackgroundButton, job.Buttons)));
        MasterJobManager.SubscriptJob(this, (MasterJobAddPopupError job) => Add(false, "", "", job.PopupGroup, job.MessageName,
            (title, message) => new PopupMessageRequest(title, message, job.BackgroundButton, job.Buttons)));
        MasterJobManager.SubscriptJob(this, (MasterJobAddRulingMessage job) => Add(job.Custom, job.Title, job.Message, job.PopupGroup, job.MessageName,
            (title, message) => new RulingMessageRequest(title, message, job)));
        MasterJobManager.SubscriptJob(this, (MasterJobShowNotice job) => ShowUntil(PopupGroupName.Notice, job.GroupName, job.MessageName, job.Waiter));
        MasterJobManager.SubscriptJob(this, (MasterJobShowWaiter job) => ShowUntil(PopupGroupName.Waiter, job.GroupName, job.MessageName, job.Waiter));
        MasterJobManager.SubscriptJob(this, (MasterJobShowStoreProductPurchase job) =>
        {
            Open(new StoreProductPurchaseRequest(job));
        });
        MasterJobManager.SubscriptJob(this, (MasterJobHidePopup job) => ClosePopup(FindPopup(job.PopupName)));
        MasterJobManager.SubscriptJob(this, (MasterJobCheckPopupQueue _) => CheckQueue());
        MasterJobManager.SubscriptJob(this, (MasterJobRemoveQueuedPopups job) =>
        {
            requestQueue.RemoveAll(job.Which);
            return job.AlsoShown && popupShown is { Request: { } shown } && job.Which(shown) ? HidePopup(popupShown) : Task.CompletedTask;
        });
        MasterJobManager.SubscriptJob(this, (MasterJobGetPopupMessage job) => new MasterJobGetPopupMessageCallback(Find(job.Group, job.Name)));
        return CheckQueue();
    }

    // The queue.

    Task Add(bool custom, string title, string message, string group, string name, Func<string, string, BasePopupRequest> make)
    {
        if (!custom)
        {
            if (Named(group, name) is not { } found) return Task.CompletedTask;
            (title, message) = (found.texts.ElementAtOrDefault(0)?.GetText() ?? "", found.texts.ElementAtOrDefault(1)?.GetText() ?? "");
        }
        requestQueue.Add(make(title, message));
        return CheckQueue();
    }

    public async Task CheckQueue()
    {
        requestQueue.AddRange((await MasterJobManager.DoJob(new MasterJobCatchPopupMasters())).Requests ?? []);
        // Questions and lists follow a touch, so they replace the narrator's text.
        if (popupShown is PopupGroupHasTimer && requestQueue.Find(static waiting => !waiting.IsPatient) is { } asked)
        {
            requestQueue.Remove(asked);
            requestQueue.Insert(0, asked);
            EndTalk();
        }
        while (popupShown is null && requestQueue is [var next, ..])
        {
            requestQueue.RemoveAt(0);
            popupShown = Open(next);
        }
    }

    /// <summary>Closes the narrator's present text, as a touch on it does.</summary>
    public void EndTalk() => (popupShown as PopupGroupHasTimer)?.PressBackground();

    /// <summary>Shows a popup; returns its window, or null if it can't be shown.</summary>
    PopupGroup? Open(BasePopupRequest request)
    {
        var message = request.GetGroupName().Length > 0 ? Named(request.GetGroupName(), request.GetPopupName()) : new();
        if (message is null || FindPopup(request.Popup) is not { } group) return null;
        try
        {
            group.Clear();
            request.Fill(group, message, action => Answer(group, request, action));
            group.Show(request, request.BackgroundButton ? () => Answer(group, request, null) : null);
            return group;
        }
        catch (Exception e)
        {
            Process.Log.Error($"Popup {request.GetGroupName()} {request.GetPopupName()}", e);
            group.Hide();
            return null;
        }
    }

    /// <summary>Only the first press on a button counts.</summary>
    void Answer(PopupGroup group, BasePopupRequest request, Action? action)
    {
        if (group.Request != request) return;
        foreach (var one in group is PopupGroupCallbackOnClose ? request.Actions : [action])
            try { one?.Invoke(); }
            catch (Exception e) { Process.Log.Error($"Answer to popup {request.GetGroupName()} {request.GetPopupName()}", e); }
        // The action may already have closed it, and another popup may be open by now.
        if (group.Request == request) HidePopup(group).Detach(this);
    }

    /// <summary>Closes a popup, and runs the actions that must run in any case.</summary>
    Task ClosePopup(PopupGroup? group)
    {
        if (group is not PopupGroupCallbackOnClose { Request: { } request }) return HidePopup(group);
        Answer(group, request, null);
        return Task.CompletedTask;
    }

    public Task HidePopup(PopupGroup? group)
    {
        group?.Hide();
        // A popup outside of the queue doesn't affect it.
        if (group == popupShown) popupShown = null;
        return CheckQueue();
    }

    // Methods that a scene can bind to its controls.

    public Task HidePopup(PopupGroupName kind) => HidePopup(FindPopup(kind));

    public Task CloseProductPurchase() =>
        groups.FirstOrDefault(static group => group.groupName == PopupGroupName.StoreProductPurchase) is { View.IsVisible: true } asked
            ? HidePopup(asked) : Task.CompletedTask;

    /// <summary>Continues the queue as soon as the window for messages is visible.</summary>
    public void OnViewHidden() => Run(async me =>
    {
        if (FindPopup(PopupGroupName.Message) is not { } message) return;
        await me.Until(() => !message.View.IsHidden);
        await CheckQueue();
    });

    public void ShowNotice(string title, string message, Func<bool> waiter) => ShowTexts(PopupGroupName.Notice, waiter, title, message);
    public void ShowWaiter(string message, Func<bool> waiter) => ShowTexts(PopupGroupName.Waiter, waiter, message);

    void ShowTexts(PopupGroupName kind, Func<bool> waiter, params string[] texts)
    {
        if (FindPopup(kind) is { } window) Run(me => ShowUntil(me, window, new() { texts = [.. texts.Select(static text => new MlText(text))] }, waiter));
    }

    // Outside of the queue.

    Task ShowUntil(PopupGroupName kind, string group, string name, Func<bool> test)
    {
        if (Named(group, name) is { } message && FindPopup(kind) is { } window) Run(me => ShowUntil(me, window, message, test));
        return Task.CompletedTask;
    }

    /// <summary>Several notices can share a window, which shows the last one still needed.</summary>
    async Task ShowUntil(Routine me, PopupGroup group, PopupMessage message, Func<bool> test)
    {
        var mine = (group, message);
        waiting.Add(mine);
        Tell(group, message);
        try { await me.Until(test); }
        finally
        {
            waiting.Remove(mine);
            if (waiting.FindLast(other => other.Group == group) is { Message: { } still }) Tell(group, still);
            else group.Hide();
        }
    }

    static void Tell(PopupGroup group, PopupMessage message)
    {
        foreach (var (label, text) in group.texts.Zip(message.texts)) label.SetTerm(text.GetText());
        group.View.Show();
    }

    // Texts.

    PopupMessage? Find(string group, string name) => messageGroups.GetValueOrDefault(group)?.GetValueOrDefault(name);

    PopupMessage? Named(string group, string name)
    {
        var found = Find(group, name);
        if (found is null) Process.Log.Error("Popups", $"Cant Find => Group: {group}, Name: {name}");
        return found;
    }

    PopupGroup? FindPopup(PopupGroupName kind)
    {
        var found = groups.FirstOrDefault(group => group.groupName == kind);
        if (found is null) Process.Log.Error("Popups", $"This scene shows no popups of the kind {kind}.");
        return found;
    }
}
