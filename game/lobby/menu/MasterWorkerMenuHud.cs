namespace Tarnwick.Lobby;

/// <summary>The menu's pages side by side. The player changes them with the bar's buttons, by dragging or by a flick; other systems can, too.</summary>
/// <param name="viewParent">The scrolling strip with the pages.</param>
public sealed class MasterWorkerMenuHud(ScrollView viewParent, IReadOnlyList<Widget> tabs, MenuBar bar) : MasterWorkerAsync, IUpdated
{
    public const int Home = 1;

    /// <summary>Seconds after a jump in which the strip's movement doesn't count as dragging.</summary>
    const double GuardSeconds = .4;

    const float SlowSpeed = 5, FastSpeed = 20;

    public readonly MasterWorkerEvent<MenuLobbyTabChangedEvent> onMenuTabChangedEvent = new();

    int page = Home, pageAtTouch = Home;
    float width;
    double jumpEnd;
    bool touched;

    public IReadOnlyList<GuiderInfo> guiders { get; init; } = [];
    public required VellSoundPlayer backgroundSound { get; init; }
    public double frameRate { get; init; } = 60;

    protected override void OnStart()
    {
        foreach (var (index, button) in bar.Tabs.Index()) button.Pressed = () => GotoTab(index);
        if (!Process.Has<Screen>(out var screen)) return;
        screen.Resized.Add(Fit);
        Fit();
    }

    public override async Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobGoGoGuider job) => Guid(job.Guider));
        Process.FramesASecond = frameRate;
        ChangeTab(Home);
        backgroundSound.Play();
        await Task.CompletedTask;
    }

    public override Task InactiveMasterWorker() => MasterJobManager.DoJob(new MasterJobSoundStop(backgroundSound.type));

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        if (Process.Has<Screen>(out var screen)) screen.Resized.Remove(Fit);
    }

    public void GotoTab(int index)
    {
        ChangeTab(index);
        jumpEnd = Process.Time + GuardSeconds;
    }

    void ChangeTab(int index)
    {
        EventTracerExtensions.AddEvent("Tab Changed", "Tab Index", index);
        page = index;
        foreach (var (at, button) in bar.Tabs.Index()) button.IsChosen = at == index;
        onMenuTabChangedEvent.Announce(new(index));
    }

    /// <summary>A flick turns one page, unless the drag has already done so.</summary>
    public void Flick(int by)
    {
        var next = Math.Clamp(page + by, 0, tabs.Count - 1);
        if (page == pageAtTouch && next != page) GotoTab(next);
    }

    public void Guid(string guider)
    {
        EventTracerExtensions.AddEvent("Main Menu Guider", "Guid", guider);
        if (guiders.FirstOrDefault(info => info.tag == guider) is not { } place) return;
        GotoTab(place.tapIndex);
        if (place.targetTransform is not { } target) return;
        if (target is MenuButton button)
        {
            BringIntoView(button);
            button.Follow();
        }
        else ShowPlace(place.tapIndex, target).Detach(this);
    }

    static void BringIntoView(Widget target)
    {
        SceneObject? above = target;
        while (above is not (null or ScrollView)) above = above.Parent;
        ((ScrollView?)above)?.BringIntoView(target);
    }

    /// <summary>Closes windows above the menu first. A page may only be filled when it is opened.</summary>
    async Task ShowPlace(int index, Widget target)
    {
        foreach (var cover in Process.Scenes.All<Uppermost>().Select(static one => one.Object).OfType<View>().ToArray())
            if (cover is { IsVisible: true } and not LobbyWindow { HoldsSeat: true }) cover.Escaped?.Invoke();
        await Wait.Until(() => target.IsActive || page != index || IsDestroyed);
        if (target.IsActive && page == index) BringIntoView(target);
    }

    /// <summary>Makes each page as wide as the window, and shows the chosen one.</summary>
    void Fit()
    {
        width = viewParent.Canvas!.Room.X;
        foreach (var tab in tabs) tab.Size = new(width, 0);
        viewParent.ContentPosition = new(page * width, 0);
        bar.Mark.Offset = new(MarkerGoal, 0);
    }

    float MarkerGoal => bar.Tabs[page].OnCanvas.Centre.X - bar.OnCanvas.X - bar.Mark.Size.X / 2;

    public void Update()
    {
        // The strip has no size before its first layout.
        if (width == 0) return;
        var held = Process.The<Input>().Pointers.Any();
        if (held && !touched) pageAtTouch = page;
        touched = held;
        var jumps = Process.Time < jumpEnd;
        var share = (float)Math.Clamp((jumps ? FastSpeed : SlowSpeed) * Process.FrameTime, 0, 1);
        // Pages and marker are moved only until they are in place. Otherwise the whole lobby would be drawn anew in each frame.
        // The end of the strip, where the last page is, can differ from its place by a rounding error.
        if (!held && Math.Abs(viewParent.ContentPosition.X - page * width) > .01f)
            viewParent.ContentPosition = new(Near(viewParent.ContentPosition.X, page * width, share), 0);
        if (bar.Mark.Offset.X != MarkerGoal) bar.Mark.Offset = new(Near(bar.Mark.Offset.X, MarkerGoal, share), 0);
        var dragged = viewParent.ContentPosition.X - page * width;
        var next = Math.Clamp(page + Math.Sign(dragged), 0, tabs.Count - 1);
        if (!jumps && Math.Abs(dragged) > width / 2 && next != page) ChangeTab(next);
    }

    static float Near(float from, float to, float share) => Math.Abs(to - from) < 1 ? to : float.Lerp(from, to, share);
}
