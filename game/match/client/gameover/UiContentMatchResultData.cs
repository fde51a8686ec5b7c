namespace Tarnwick.Match.Client;

/// <summary>What a player's match was worth, line by line.</summary>
public sealed class UiContentMatchResultData : ResultDetail
{
    /// <summary>Lines of the same kind stand together, and what was worth nothing isn't told.</summary>
    public async Task Setup(BaseScore[] lines, PlayerDetails? player = null)
    {
        foreach (var same in lines.GroupBy(static line => line.Name))
        {
            var line = same.First() with { Count = same.Sum(static one => one.Count), Score = same.Sum(static one => one.Score) };
            if (line.Score != 0) Lines.Add(new UiContentMatchResultScore((await MasterJobManager.DoJob(new MasterJobGetScoreHud(line.Name))).Hud, line));
        }
        if (player is null || Lines.Children is []) return;
        var sum = $"جمع: {Signed(lines.Sum(static line => line.Score))}";
        Lines.Add(new Label(player.Team == TeamNames.Mafia
            ? $"{sum}؛ ولی مافیا با میانگین تیمش رده می‌گیرد: رده‌ی {player.Rank}، یعنی {Signed(player.Score)} امتیاز."
            : $"{sum}؛ رده‌ی {player.Rank}، یعنی {Signed(player.Score)} امتیاز.") { Style = Styles.Small with { Colour = Palette.SaffronLight } });
    }

    public static string Signed(int score) => score > 0 ? $"+{score}" : $"{score}";

    public static Colour ColourOf(int score) => score > 0 ? Palette.TurquoiseLight : score < 0 ? Palette.PomegranateLight : Palette.CreamMuted;
}
