namespace Tarnwick.Match.Client;

/// <summary>Opens below a player's result and explains his score.</summary>
public abstract class ResultDetail : Column
{
    protected ResultDetail()
    {
        Style = Panels.Well;
        Padding = new(24, 12);
        Spacing = 8;
        Active = false;
        Children = [Lines];
    }

    protected Column Lines { get; } = new();

    public bool IsEmpty => Children is [_] && Lines.Children is [];

    /// <summary>The last line, which explains the ranking: from the sum to the rank, and from the rank to its points.</summary>
    /// <param name="byTeam">Whether the whole team was ranked by its average.</param>
    protected void AddUp(int sum, int rank, int score, bool byTeam = false) => Lines.Add(new Label(byTeam
        ? $"جمع: {InWords(sum)}؛ ولی مافیا با میانگین تیمش رتبه می‌گیرد: رتبه‌ی {rank}، یعنی {InWords(score)} امتیاز."
        : $"جمع: {InWords(sum)}؛ رتبه‌ی {rank}، یعنی {InWords(score)} امتیاز.")
    {
        Style = Styles.Small with { Colour = Palette.SaffronLight },
    });

    /// <summary>In words, because a minus sign would be on the wrong side in a sentence.</summary>
    static string InWords(int score) => score < 0 ? $"منفی {-score}" : $"{score}";

    public static string Signed(int score) => score > 0 ? $"+{score}" : $"{score}";

    /// <summary>Options for this player, shown at the end of the list.</summary>
    public Widget? Foot { init { if (value is not null) Add(value); } }
}
