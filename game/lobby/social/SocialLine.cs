namespace Tarnwick.Lobby;

/// <summary>
/// A line about a player, a group or an event: a picture with marks, two lines of text, and buttons. A touch on the line itself opens its subject.
/// </summary>
public sealed class SocialLine : Button
{
    public const float PictureSize = 104;

    readonly Badge news = new(Anchor.TopLeft, new(-8, -6));
    readonly Panel mark = new() { Anchor = Anchor.BottomRight, Size = new(28), Active = false, TouchPasses = true };
    readonly Label title = new() { Style = Styles.Body with { Weight = 700 }, AsWritten = true, MaxLines = 1 };
    readonly Label about = new() { Style = Styles.Small, MaxLines = 2 };
    readonly Label word = new() { Style = Styles.Small with { Size = 30, Colour = Palette.Cream } };
    readonly Panel chip;
    readonly Row answers = new() { Spacing = 16, Inset = new(0, 12, 0, 0), Active = false };
    readonly Button tool = new() { Name = "Tool", Style = Buttons.Bare with { Padding = new(20), IconSize = 48, Icon = Palette.CreamMuted }, Active = false };

    public SocialLine(Widget picture)
    {
        Along = Along.Start;
        Spacing = 22;
        Style = LobbyLooks.Line;
        Inset = new(0, 8);
        Children =
        [
            new Panel { Size = new(PictureSize), Children = [picture, mark, news] },
            new Column { Grow = 1, Children = [title, about, answers] },
            chip = new Panel { Style = Panels.Chip with { Padding = new(20, 6) }, Active = false, Children = [word] },
            tool,
        ];
        Picture = picture;
    }

    public Widget Picture { get; }

    /// <summary>The player whose face is shown. It is only redrawn if he has changed, because faces take the longest to draw.</summary>
    public Likeness Player
    {
        set
        {
            if (field == value) return;
            field = value;
            ((Face)Picture).Player = value;
        }
    }

    /// <summary>A name, shown as its owner writes it.</summary>
    public string Title { set => (title.Text, title.AsWritten) = (value, true); }

    /// <summary>A text of the game, in place of a name.</summary>
    public string Heading { set => (title.Text, title.AsWritten) = (value, false); }

    /// <summary>Shown unchanged, because it may contain names of tables and groups.</summary>
    public string About { set => (about.Text, about.Active) = (value, value.Length > 0); }
    public Colour? AboutColour { set => about.Colour = value; }

    public int News { set => news.Count = value; }

    /// <summary>Colour for the player's status; null without one.</summary>
    public Colour? Mark
    {
        set
        {
            mark.Active = value is not null;
            if (value is { } colour) mark.Style = new() { Fill = colour, Border = new(Palette.Surface, 5), Radius = 99 };
        }
    }

    /// <summary>A short text at the end of the line.</summary>
    public string Chip { set => (word.Text, chip.Active) = (value, value.Length > 0); }

    /// <summary>Buttons to answer a request; null without any. An empty text leaves out the second one.</summary>
    public (string Yes, Action Agree, string No, Action Decline)? Answers
    {
        set
        {
            answers.DestroyChildrenNow();
            answers.Active = value is not null;
            if (value is not { } asked) return;
            answers.Add(new Button(asked.Yes) { Name = "Yes", Style = Buttons.Second with { Padding = new(32, 14) }, Pressed = asked.Agree });
            if (asked.No.Length > 0)
                answers.Add(new Button(asked.No) { Name = "No", Style = Buttons.Quiet with { Padding = new(32, 14) }, Pressed = asked.Decline });
        }
    }

    /// <summary>A button at the end of the line. It is called with its own widget, beside which actions can be shown.</summary>
    public (string Icon, Action<Widget> Pressed)? Tool
    {
        set
        {
            tool.Active = value is not null;
            if (value is { } shown) (tool.Icon, tool.Pressed) = (shown.Icon, () => shown.Pressed(tool));
        }
    }
}
