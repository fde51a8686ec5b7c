namespace Tarnwick.Lobby;

/// <param name="IsLocked">Without it, the theme wears the mark of a lock.</param>
public sealed record ThemeInfo(string ThemeName, bool IsLocked, string ThemeInformation);

/// <summary>What stands on a theme's page.</summary>
public sealed record TabMainMenuThemeInfos(string themeName, View panel, Widget imageLocked);

/// <summary>Presents the kinds of tables one at a time.</summary>
public sealed class MasterWorkerMainMenuThemeHud : MasterWorkerAsync
{
    /// <summary>The seconds before the next page may be turned.</summary>
    const double Pause = .5;

    static readonly ThemeInfo[] themes =
        [new("Classic", true, ""), new("Gunslinger", false, ""), new("Russian", true, ""), new("Sniper", true, ""), new("Hybird", true, "")];

    TabController? pages;
    double lastTimeChangedTab;

    public required IReadOnlyList<TabMainMenuThemeInfos> infos { get; init; }

    public override Task ActiveMasterWorker()
    {
        pages = new(1, init: true, [.. themes.Select((theme, index) =>
            new TabMainMenuTheme(theme, infos.FirstOrDefault(info => info.themeName == theme.ThemeName)) { TabName = $"Tab - {index}" })]);
        return Task.CompletedTask;
    }

    public void OnClickButtonNextTab() => Turn(1);
    public void OnButtonClickPrevTab() => Turn(-1);

    void Turn(int by)
    {
        if (pages is null || Process.Time <= lastTimeChangedTab) return;
        pages.ActiveTab(Math.Clamp(pages.CurrentTab + by, 0, themes.Length - 1));
        lastTimeChangedTab = Process.Time + Pause;
    }
}

sealed class TabMainMenuTheme(ThemeInfo theme, TabMainMenuThemeInfos? info) : BaseTab
{
    public override void Init() => info?.imageLocked.Active = !theme.IsLocked;

    public override void RunCommand(string commandName, ITabCommandData? iArgs) { }

    public override void Active() => info?.panel.Show();

    public override void InActive() => info?.panel.Hide();
}
