namespace Tarnwick.Match.Client;

/// <summary>Lets the speaker choose an opinion, and then the player whom it is about.</summary>
public sealed class OpinionButtons : Row
{
    public readonly Button target = new("مشکوکم به…") { Name = "Suspect", Icon = IconOf(StatusEffectsData.TARGET), Grow = 1 };
    public readonly Button cover = new("مطمئنم از…") { Name = "Trust", Icon = IconOf(StatusEffectsData.COVER), Grow = 1 };

    public OpinionButtons() : base("Opinions")
    {
        Spacing = 12;
        Children = [target, cover];
        target.Spacing = cover.Spacing = 10;
        Chosen = null;
    }

    /// <summary>The opinion chosen for the player who will be touched next.</summary>
    public string? Chosen
    {
        get;
        set
        {
            field = value;
            (target.Style, cover.Style) = (Of(StatusEffectsData.TARGET), Of(StatusEffectsData.COVER));
        }
    }

    public static string IconOf(string opinion) => opinion == StatusEffectsData.TARGET ? "icons/point" : "icons/shield";
    public static Colour ColourOf(string opinion) => opinion == StatusEffectsData.TARGET ? Palette.PomegranateLight : Palette.TurquoiseLight;

    ButtonStyle Of(string opinion)
    {
        var (colour, isChosen) = (ColourOf(opinion), Chosen == opinion);
        var key = Buttons.Quiet with
        {
            Padding = new(12),
            IconSize = 44,
            Text = Styles.Button with { Size = 34, Colour = isChosen ? Palette.Indigo : Palette.Cream },
        };
        return isChosen ? key with { Fill = colour, Icon = Palette.Indigo } : key with { Icon = colour, Border = new(colour.Fade(.7f), 3) };
    }
}
