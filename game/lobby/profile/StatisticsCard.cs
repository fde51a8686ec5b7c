namespace Tarnwick.Lobby;

/// <summary>The player's statistics.</summary>
public sealed class StatisticsCard : Column
{
    readonly UiContentPlayerStatistics matches = new("بازی"), wins = new("برد");

    /// <summary>Citizens are judged by whom they suspect and trust, the Mafia by how well it hides.</summary>
    readonly UiContentPlayerStatistics[] judgements =
        [new("حدس درست") { statisticName = "Citizen" }, new("پنهان‌کاری") { statisticName = "Mafia" }];

    readonly Row cells;
    readonly Label none = new("اولین دست امتیازی‌ات را که بازی کنی، بردها و حدس‌هایت این‌جاست.") { Style = Styles.Body with { Colour = Palette.CreamMuted } };

    public StatisticsCard()
    {
        (Style, Spacing) = (Panels.Card, 20);
        Children =
        [
            new Label("کارنامه‌ات") { Style = Styles.Caption }, none,
            cells = new() { Spacing = 16, Across = Across.Stretch, Children = [matches, wins, .. judgements] },
        ];
        Setup(null);
    }

    public void Setup(ProfileStatisticsInfo? told)
    {
        (cells.Active, none.Active) = (told is { TotalMatch: > 0 }, told is not { TotalMatch: > 0 });
        if (told is null) return;
        matches.Setup(told.TotalMatch);
        wins.Setup(told.TotalMatch, told.TotalWin);
        foreach (var cell in judgements)
        {
            var lines = Array.FindAll(told.CharacterWinRates, line => line.Name.StartsWith(cell.statisticName, StringComparison.Ordinal));
            cell.Setup(lines.Sum(static line => line.TotalCount), lines.Sum(static line => line.TotalValue));
        }
    }
}
