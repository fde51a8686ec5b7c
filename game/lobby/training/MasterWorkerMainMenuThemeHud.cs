namespace Tarnwick.Lobby;

/// <param name="IsLocked">Whether it is shown with a lock.</param>
public sealed record ThemeInfo(string ThemeName, bool IsLocked);

/// <summary>Presents the variants one at a time.</summary>
public sealed class MasterWorkerMainMenuThemeHud(ThemesPage view) : MasterWorkerAsync
{
    /// <summary>Seconds before the page can be turned again.</summary>
    const double Pause = .5;

    static readonly ThemeInfo[] themes =
        [new("Classic", false), new("Gunslinger", true), new("Russian", false), new("Sniper", false), new("Hybird", false)];

    TabController? pages;
    double lastTimeChangedTab;

    public override Task ActiveMasterWorker()
    {
        pages = new(1, init: true, [.. themes.Select(theme => new TabMainMenuTheme(theme, view.Themes.First(card => card.Name == theme.ThemeName)))]);
        view.buttonNext.Pressed = () => Turn(1);
        view.buttonPrevious.Pressed = () => Turn(-1);
        return Task.CompletedTask;
    }

    void Turn(int by)
    {
        if (pages is null || Process.Time <= lastTimeChangedTab) return;
        pages.ActiveTab(Math.Clamp(pages.CurrentTab + by, 0, themes.Length - 1));
        lastTimeChangedTab = Process.Time + Pause;
    }
}

sealed class TabMainMenuTheme(ThemeInfo theme, ThemeCard card) : BaseTab(card)
{
    public override void Init() => card.IsLocked = theme.IsLocked || SetupInfoDisplayHud.All.Any(setup => setup.Is(theme.ThemeName) && !setup.isForStrangers);
}
