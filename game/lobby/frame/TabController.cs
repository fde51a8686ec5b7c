namespace Tarnwick.Lobby;

/// <summary>Shows one of a screen's tabs at a time, and sends commands to all of them.</summary>
public sealed class TabController
{
    ITickableClass? tickable;

    /// <param name="startTab">Index of the first tab; -1 for none.</param>
    public TabController(int startTab, bool init, params BaseTab[] tabs)
    {
        Tabs = tabs;
        foreach (var (index, tab) in tabs.Index())
        {
            tab.RunCommandRequestEvent += SendCommand;
            if (tab.Page is LobbyPage page) page.Opener.Pressed = () => ActiveTab(index);
        }
        if (init) InitTabs();
        if (startTab >= 0) ActiveTab(startTab);
    }

    public BaseTab[] Tabs { get; }

    /// <summary>-1 if none is shown.</summary>
    public int CurrentTab { get; private set; } = -1;

    public void InitTabs()
    {
        foreach (var tab in Tabs) tab.Init();
    }

    public void UnInitTabs()
    {
        foreach (var tab in Tabs) tab.UnInit();
    }

    /// <summary>Opens a tab, even if it is already shown. An unknown index hides all tabs.</summary>
    public void ActiveTab(int tab)
    {
        foreach (var (index, one) in Tabs.Index())
        {
            if (one.Page is LobbyPage page) page.IsChosen = index == tab;
            if (index != tab) one.InActive();
        }
        (CurrentTab, tickable) = (-1, null);
        if (tab < 0 || tab >= Tabs.Length) return;
        (CurrentTab, tickable) = (tab, Tabs[tab] as ITickableClass);
        Tabs[tab].Active();
    }

    /// <summary>Opens the tab of this name; an unknown name hides all tabs.</summary>
    public void ActiveTab(string tabName) => ActiveTab(FindTabIndexByName(tabName));

    public void InActiveAllTabs() => ActiveTab(-1);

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
