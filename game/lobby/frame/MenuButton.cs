namespace Tarnwick.Lobby;

/// <summary>A button with an icon above its name, which opens a screen and shows how much waits there.</summary>
public sealed class MenuButton : Panel
{
    readonly ButtonStyle look;
    readonly Button button;
    readonly Badge badge = new(Anchor.TopCentre, new(48, 2));
    readonly Panel soon;
    readonly UiContentHint hint;
    int hinted;

    public MenuButton(string name, string text, string icon, ButtonStyle look) : base(name)
    {
        (this.look, Grow) = (look, 1);
        Children =
        [
            button = new(text) { Name = name, Icon = icon, IconAbove = true, Spacing = 4, Anchor = Anchor.Fill, Style = look },
            badge,
            soon = new()
            {
                Anchor = Anchor.TopCentre, Offset = new(0, -6), Style = Panels.Chip with { Fill = Palette.TurquoiseDeep, Padding = new(20, 4) },
                Active = false, TouchPasses = true, Children = [new Label("به‌زودی") { Style = new(28, 700, Palette.Cream) }],
            },
        ];
        button.Add(hint = new(number => (hinted, Waiting) = (number, Waiting)));
    }

    /// <summary>Its node in the tree of hints, with the nodes behind it.</summary>
    public Hint HintNode(params Hint[] further) => new(button.Name, hint, further);

    /// <summary>Lets the backend open, announce or close it by its name.</summary>
    /// <param name="isOpen">Whether it is open as long as the backend doesn't mention it.</param>
    public FeatureFlag Flag(bool isOpen) => new(Name, this, button, soon, isOpen);

    /// <summary>Opens the screen as if the player had touched the button.</summary>
    public void Follow()
    {
        if (button is not { IsActive: true, Interactable: true }) return;
        button.Press();
        hint.Reach();
    }

    /// <summary>Whether the player is on that screen.</summary>
    public bool IsChosen { set => button.Style = value ? Buttons.ChosenTab : look; }

    public Action? Pressed { set => button.Pressed = value; }

    /// <summary>Number of things waiting there. Hints are added to it.</summary>
    public int Waiting
    {
        get;
        set
        {
            field = value;
            badge.Count = value + hinted;
        }
    }
}
