namespace Tarnwick.Match.Client;

/// <summary>What a player's match was worth, line by line.</summary>
public sealed class UiContentMatchResultData : Column
{
    readonly Column scores = new();

    public UiContentMatchResultData()
    {
        (Style, Padding, Spacing, Active) = (Panels.Well, new(24, 12), 8, false);
        Children = [scores];
    }

    /// <summary>In the list of others, what can be done about this player.</summary>
    public Widget? Foot { init { if (value is not null) Add(value); } }

    /// <summary>Lines of the same kind stand together, and what was worth nothing isn't told.</summary>
    public async Task Setup(BaseScore[] lines)
    {
        foreach (var same in lines.GroupBy(static line => line.Name))
        {
            var line = same.First() with { Count = same.Sum(static one => one.Count), Score = same.Sum(static one => one.Score) };
            if (line.Score != 0) scores.Add(new UiContentMatchResultScore((await MasterJobManager.DoJob(new MasterJobGetScoreHud(line.Name))).Hud, line));
        }
    }

    public static string Signed(int score) => score > 0 ? $"+{score}" : $"{score}";

    public static Colour ColourOf(int score) => score > 0 ? Palette.TurquoiseLight : score < 0 ? Palette.PomegranateLight : Palette.CreamMuted;
}
