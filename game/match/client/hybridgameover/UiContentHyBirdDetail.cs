namespace Tarnwick.Match.Client;

/// <summary>Points of each of a player's abilities, and how many of them count.</summary>
public sealed class UiContentHyBirdDetail : ResultDetail
{
    /// <summary>Listed last, because everybody has it.</summary>
    const string Vote = "Ability-Vote";

    /// <param name="isScored">Whether the match was scored.</param>
    public async Task Setup(PlayerHyBirdData player, bool isScored)
    {
        Lines.Spacing = 12;
        Lines.Add(Sum("امتیاز این بازی", player.Worth(isScored)));
        var abilities = player.ScoreInfos.GroupBy(static line => line.AbilityId)
            .OrderBy(static ability => ability.Key == Vote).ThenBy(static ability => ability.Key);
        foreach (var ability in abilities)
        {
            var lines = new Column();
            foreach (var line in ability)
                lines.Add(new UiContentMatchResultScore(
                    (await MasterJobManager.DoJob(new MasterJobGetScoreHud(line.ScoreId))).Hud,
                    new(line.ScoreId, Score: Whole(line.Score), Type: line.AbilityId, Accuracy: -1)));
            if (Array.Find(player.TotalScoreAbilityInfos, total => total.AbilityId == ability.Key) is { } total)
                lines.Add(Sum(total.AbilityId, total.TotalScore, total.TotalLimit));
            Lines.Add(new Panel { Style = new() { Fill = Palette.Border.Fade(.6f) }, Size = new(0, 2) });
            Lines.Add(lines);
        }
        if (isScored && player.RoleId.Length > 0) AddUp(Whole(player.TotalScore), (int)player.Rank, player.TableScoreRank);
    }

    static Row Sum(string term, float score, float? limit = null)
    {
        var name = new Label { Style = Styles.Caption, MaxLines = 1, Grow = 1 };
        name.SetText(term);
        var colour = UiContentMatchResultData.ColourOf(Whole(score));
        return new()
        {
            Across = Across.Centre, Padding = new(0, 4),
            Children = [name, new Label(limit is null
                || score < 0 ? $"{Whole(score)}" : $"{Whole(score)} از {Whole(limit.Value)}") { Style = Styles.Caption with { Colour = colour } }],
        };
    }

    static int Whole(float score) => (int)MathF.Round(score);
}
