namespace Tarnwick.Lobby;

public enum Whose { Me, Other, House }

/// <summary>A chat message: on its writer's side, or in the middle if it comes from the game. A touch opens its actions.</summary>
public sealed class Bubble : Row
{
    static readonly ButtonStyle others = Of(Panels.Speech), mine = Of(Panels.OwnSpeech), news = Of(Panels.Chip) with { Fill = Palette.Disabled };

    readonly Label sender = new() { Style = Styles.NamePlate with { Colour = Palette.TurquoiseLight }, AsWritten = true, MaxLines = 1 };
    readonly Label messageText = new() { Style = Styles.Body with { Size = 40 } };
    readonly Label when = new() { Style = Styles.Small with { Size = 28 }, Side = TextSide.End };
    readonly Button bubble;

    /// <summary>Created only when needed, because most messages have no emblem.</summary>
    UiContentSymbol? symbol;

    public Bubble()
    {
        Inset = new(0, 8);
        Spacing = 12;
        Across = Across.Centre;
        bubble = new()
        {
            Name = "Said", MaxSize = new(780, float.PositiveInfinity),
            Children = [new Column { Spacing = 2, Children = [sender, messageText, when] }],
        };
        Add(bubble);
    }

    static ButtonStyle Of(PanelStyle surface) => new() { Fill = surface.Fill, Radius = surface.Radius, Padding = surface.Padding, Text = Styles.Body };

    /// <summary>The row may have shown another message before.</summary>
    /// <param name="text">Shown as it is, without translating terms, because a player wrote it.</param>
    /// <param name="name">Empty if everybody knows who the writer is.</param>
    /// <param name="touched">Called with the message's widget, beside which actions can be shown.</param>
    /// <param name="emblem">Emblem of the group that the message is about.</param>
    public void Show(Whose whose, string text, string name, string time, Action<Widget>? touched = null, string emblem = "")
    {
        if (emblem.Length > 0 && symbol is null) Insert(0, symbol = new(56));
        if (symbol is not null) (symbol.Active, symbol.Json) = (emblem.Length > 0, emblem);
        (sender.Text, when.Text) = (name, time);
        messageText.SetOriginalText(text);
        messageText.AsWritten = whose is not Whose.House;
        (sender.Active, when.Active) = (name.Length > 0 && whose is Whose.Other, time.Length > 0 && whose is not Whose.House);
        (Along, bubble.Style) = whose switch
        {
            Whose.Me => (Along.End, mine),
            Whose.Other => (Along.Start, others),
            _ => (Along.Centre, news),
        };
        bubble.Pressed = touched is null ? null : () => touched(bubble);
        bubble.TouchPasses = touched is null;
    }

    /// <summary>Shows a message of the game, which is a term with its values.</summary>
    /// <param name="ground">Background colour.</param>
    public void Announce(string term, Colour ground)
    {
        Show(Whose.House, "", "", "");
        messageText.SetTermAndValueParameter(term);
        bubble.Style = news with { Fill = ground };
    }
}
