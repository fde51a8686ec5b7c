namespace Tarnwick.Lobby;

/// <summary>An icon above its name, that leads somewhere and tells how much waits there.</summary>
public sealed class Way : Panel
{
    readonly ButtonStyle look;
    readonly Button button;
    readonly Label count = new() { Style = new(28, 700, Palette.Cream) };
    readonly Panel badge;
    readonly UiContentHint hint;

    public Way(string name, string text, string icon, ButtonStyle look)
    {
        (this.look, Grow) = (look, 1);
        Children =
        [
            button = new(text) { Name = name, Icon = icon, IconAbove = true, Spacing = 4, Anchor = Anchor.Fill, Style = look },
            badge = new()
            {
                Anchor = Anchor.TopCentre, Offset = new(48, 2), Style = new() { Fill = Palette.Pomegranate, Radius = 99, Padding = new(14, 0) },
                Active = false, TouchPasses = true, Children = [count],
            },
        ];
        button.Add(hint = new(number => Waiting = number));
    }

    /// <summary>Its place on the way to what is new, with what lies behind it.</summary>
    public Hint Leading(params Hint[] further) => new(button.Name, hint, further);

    /// <summary>Whether the player is where it leads.</summary>
    public bool IsChosen { set => button.Style = value ? Buttons.ChosenTab : look; }

    public Action? Pressed { set => button.Pressed = value; }

    public int Waiting
    {
        set
        {
            badge.Active = value > 0;
            count.Text = $"{value}";
        }
    }
}
