namespace Tarnwick.Match.Client;

/// <summary>Opens below a player's place in the result and tells what that is made of.</summary>
public abstract class ResultDetail : Column
{
    protected ResultDetail()
    {
        (Style, Padding, Spacing, Active) = (Panels.Well, new(24, 12), 8, false);
        Children = [Lines];
    }

    protected Column Lines { get; } = new();

    public bool IsEmpty => Children is [_] && Lines.Children is [];

    /// <summary>Tells last how the points led to what the ranking gives: the sum to the place, the place to its points.</summary>
    /// <param name="byTeam">The whole team was placed, by its average.</param>
    protected void AddUp(int sum, int rank, int score, bool byTeam = false) => Lines.Add(new Label(byTeam
        ? $"جمع: {InWords(sum)}؛ ولی مافیا با میانگین تیمش رتبه می‌گیرد: رتبه‌ی {rank}، یعنی {InWords(score)} امتیاز."
        : $"جمع: {InWords(sum)}؛ رتبه‌ی {rank}، یعنی {InWords(score)} امتیاز.") { Style = Styles.Small with { Colour = Palette.SaffronLight } });

    /// <summary>Within a sentence a sign would stand on the wrong side.</summary>
    static string InWords(int score) => score < 0 ? $"منفی {-score}" : $"{score}";

    public static string Signed(int score) => score > 0 ? $"+{score}" : $"{score}";

    /// <summary>In the list of others, what can be done about this player.</summary>
    public Widget? Foot { init { if (value is not null) Add(value); } }
}
