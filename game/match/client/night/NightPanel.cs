namespace Tarnwick.Match.Client;

/// <summary>Shows players without anything to do how long the night still lasts.</summary>
public sealed class NightPanel : OwnPanel
{
    readonly Label title = new() { Style = Styles.Heading with { Size = 46 }, Side = TextSide.Centre, MaxLines = 1, SmallestSize = 32 };
    readonly Label hint = new() { Style = Styles.Small, Side = TextSide.Centre, MaxLines = 2 };

    public readonly NightRoad road = new();

    public NightPanel() : base("Night") => Children = [title, hint, road];

    public void SetTexts(string title, string hint)
    {
        this.title.Text = title;
        this.hint.Text = hint;
        this.hint.Active = hint.Length > 0;
    }
}
