namespace Tarnwick.Lobby;

/// <summary>Shows one tab of a screen at a time, and brings commands to all of them.</summary>
public sealed class TabController
{
    ITickableClass? tickable;

    /// <param name="startTab">-1 leaves all as they are.</param>
    public TabController(int startTab, bool init, params BaseTab[] tabs)
    {
        Tabs = tabs;
        foreach (var tab in tabs) tab.RunCommandRequestEvent += SendCommand;
        if (init) InitTabs();
        ActiveTab(startTab);
    }

    public BaseTab[] Tabs { get; set; }

    /// <summary>-1 while none is shown.</summary>
    public int CurrentTab { get; private set; } = -1;

    public void InitTabs()
    {
        foreach (var tab in Tabs) tab.Init();
    }

    public void UnInitTabs()
    {
        foreach (var tab in Tabs) tab.UnInit();
    }

    /// <summary>An index that no tab has hides them all.</summary>
    public void ActiveTab(int tab)
    {
        if (tab == CurrentTab) return;
        foreach (var (index, one) in Tabs.Index())
            if (index != tab) one.InActive();
            else
            {
                one.Active();
                if (one is ITickableClass ticked) tickable = ticked;
            }
        CurrentTab = tab;
    }

    public void InActiveAllTabs()
    {
        foreach (var tab in Tabs) tab.InActive();
        (tickable, CurrentTab) = (null, -1);
    }

    public void Tick() => tickable?.Tick();

    public int FindTabIndexByName(string tabName) => Array.FindIndex(Tabs, tab => tab.TabName == tabName);

    public string ChangeTabByName(string tabName)
    {
        var index = FindTabIndexByName(tabName);
        if (index < 0) return "Cant Find Tab";
        if (index == CurrentTab) return "Already In Tab";
        ActiveTab(index);
        return "Successful";
    }

    public void SendCommand(string commandName, ITabCommandData? data)
    {
        foreach (var tab in Tabs) tab.RunCommand(commandName, data);
    }

    /// <summary>The first tab of exactly this class.</summary>
    public T? GetTab<T>() where T : BaseTab => (T?)Array.Find(Tabs, static tab => tab.GetType() == typeof(T));
}
