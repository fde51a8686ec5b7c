using Tarnwick.Match.Client;

namespace Tarnwick.Lobby;

/// <summary>A line of the history: role, outcome and score.</summary>
public sealed class UiContentMatchHistory : Button
{
    readonly Image role = new() { Size = new(64) }, emblem = new() { Size = new(104) };
    readonly Label
        outcome = new() { Style = Styles.Body with { Weight = 900 } }, name = new() { Style = Styles.Small with { Colour = Palette.Cream } },
        about = new() { Style = Styles.Small, MaxLines = 1 }, points = new() { Style = new(48, 900) };

    public UiContentMatchHistory()
    {
        Along = Along.Start;
        Spacing = 22;
        Style = LobbyLooks.Line;
        foreach (var part in new Widget[]
        {
            emblem, new Column { Grow = 1, Children = [new Row { Spacing = 16, Children = [outcome, role, name] }, about] }, points,
        }) Add(part);
    }

    /// <param name="setup">Name of the variant.</param>
    /// <param name="character">Null if the player only watched.</param>
    public void Show(MatchInformation match, string setup, PlayerHyBirdData? mine, CharacterInformationObject? character)
    {
        Name = $"Match {match.MatchData.MatchId}";
        var side = ScriptedSides.Of(mine?.GroupId ?? "");
        emblem.Picture = Sides.EmblemOf(side);
        role.Picture = character?.icon;
        role.Tint = Sides.TextOf(side);
        role.Active = character is not null;
        (outcome.Text, outcome.Colour) = mine switch
        {
            null => ("تماشا کردی", Palette.CreamMuted),
            { Left: true } => ("رفتی", Palette.PomegranateLight),
            _ when Array.Exists(mine.ScoreInfos, static line => line.ScoreId == "Winner") => ("بردی", Palette.SaffronLight),
            _ when ScriptedSides.Of(match.MatchData.WinnerGroup) == TeamNames.Unknown => ("بدون برنده", Palette.CreamMuted),
            _ => ("باختی", Palette.CreamMuted),
        };
        name.Text = character?.displayName ?? "";
        var isScored = match.MatchData.MatchType == MatchType.Random;
        about.Text = $"{setup}، {Ago.On(match.MatchData.StartedAt)}، {MatchLength.Text(0, match.MatchData.GameTimer)}{(isScored ? "" : "، میز دوستان")}";
        var worth = mine?.Worth(isScored) ?? 0;
        points.Text = UiContentMatchResultData.Signed(worth);
        points.Colour = UiContentMatchResultData.ColourOf(worth);
        points.Active = mine is not null && match.MatchData.IsScored();
    }
}
