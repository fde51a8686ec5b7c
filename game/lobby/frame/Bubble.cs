namespace Tarnwick.Lobby;

public enum Whose { Me, Other, House }

/// <summary>Something that was said: at the side of whoever said it, or in the middle when it was the house. Touched, it tells what can be done about it.</summary>
public sealed class Bubble : Row
{
    static readonly ButtonStyle others = Of(Panels.Speech), mine = Of(Panels.OwnSpeech), news = Of(Panels.Chip) with { Fill = Palette.Disabled };

    readonly Label who = new() { Style = Styles.NamePlate with { Colour = Palette.TurquoiseLight }, AsWritten = true, MaxLines = 1 };
    readonly Label said = new() { Style = Styles.Body with { Size = 40 } };
    readonly Label when = new() { Style = Styles.Small with { Size = 28 }, Side = TextSide.End };
    readonly Button bubble;

    /// <summary>Made for the first news of a group: most bubbles never tell any.</summary>
    UiContentSymbol? symbol;

    public Bubble()
    {
        (Inset, Spacing, Across) = (new(0, 8), 12, Across.Centre);
        bubble = new()
        {
            Name = "Said", MaxSize = new(780, float.PositiveInfinity),
            Children = [new Column { Spacing = 2, Children = [who, said, when] }],
        };
        Add(bubble);
    }

    static ButtonStyle Of(PanelStyle surface) => new() { Fill = surface.Fill, Radius = surface.Radius, Padding = surface.Padding, Text = Styles.Body };

    /// <summary>The row may have shown anything else before.</summary>
    /// <param name="text">Stands as it is: whoever wrote it isn't believed to know our terms.</param>
    /// <param name="name">Empty where everybody knows who speaks.</param>
    /// <param name="touched">Gets the bubble, beside which it can offer something.</param>
    /// <param name="emblem">Of the group that the house tells of.</param>
    public void Show(Whose whose, string text, string name, string time, Action<Widget>? touched = null, string emblem = "")
    {
        if (emblem.Length > 0 && symbol is null) Insert(0, symbol = new(56));
        if (symbol is not null) (symbol.Active, symbol.Json) = (emblem.Length > 0, emblem);
        (who.Text, when.Text) = (name, time);
        said.SetOriginalText(text);
        said.AsWritten = whose is not Whose.House;
        (who.Active, when.Active) = (name.Length > 0 && whose is Whose.Other, time.Length > 0 && whose is not Whose.House);
        (Along, bubble.Style) = whose switch
        {
            Whose.Me => (Along.End, mine),
            Whose.Other => (Along.Start, others),
            _ => (Along.Centre, news),
        };
        bubble.Pressed = touched is null ? null : () => touched(bubble);
        bubble.TouchPasses = touched is null;
    }

    /// <summary>Says something of our own, with the values that it brings along.</summary>
    /// <param name="ground">The colour of what it is about.</param>
    public void Announce(string term, Colour ground)
    {
        Show(Whose.House, "", "", "");
        said.SetTermAndValueParameter(term);
        bubble.Style = news with { Fill = ground };
    }
}
