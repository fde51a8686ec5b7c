namespace Tarnwick.Match.Client;

/// <summary>A player's score, line by line.</summary>
public sealed class UiContentMatchResultData : ResultDetail
{
    /// <summary>Groups lines of the same kind.</summary>
    public async Task Setup(BaseScore[] lines, PlayerDetails? player = null)
    {
        foreach (var same in lines.GroupBy(static line => line.Name))
        {
            var line = same.First() with { Count = same.Sum(static one => one.Count), Score = same.Sum(static one => one.Score) };
            Lines.Add(new UiContentMatchResultScore((await MasterJobManager.DoJob(new MasterJobGetScoreHud(line.Name))).Hud, line));
        }
        if (player is not null && Lines.Children is not [])
            AddUp(lines.Sum(static line => line.Score), player.Rank, player.Score, player.Team == TeamNames.Mafia);
    }

    public static Colour ColourOf(int score) => score switch
    {
        > 0 => Palette.TurquoiseLight,
        < 0 => Palette.PomegranateLight,
        _ => Palette.Cream,
    };
}
