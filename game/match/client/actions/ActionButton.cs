namespace Tarnwick.Match.Client;

/// <summary>
/// The button of an action. If the action can't be used now it is dark, but a touch still explains why. Moderators' buttons are among their other controls.
/// </summary>
public sealed class ActionButton : Button
{
    readonly ActionHudInfoNew info;
    readonly ButtonStyle usualStyle;
    readonly Label count = new() { Style = Styles.Caption with { Colour = Palette.Cream } };
    readonly Panel badge;
    readonly bool isOfModerators;
    bool isUsable, isSelected, isOn;

    public ActionButton(string action, ActionHudInfoNew info, bool isOfModerators, bool isGun)
    {
        this.info = info;
        this.isOfModerators = isOfModerators;
        Name = $"Action {action}";
        Text = info.faName;
        Active = false;
        (usualStyle, Spacing, IconAbove, Grow) =
            isOfModerators ? (RulingPanel.Plain, 4, true, 1)
            : isGun ? (ActionsPanel.Small, 14, false, 0)
            : (ActionsPanel.Large, 16, false, 1);
        badge = new() { Style = new() { Fill = Palette.Indigo.Fade(.75f), Radius = 99 }, Size = new(46), Children = [count], Active = false };
        Add(badge);
        UpdateStyle();
    }

    public bool IsUsable { set { isUsable = value; UpdateStyle(); } }

    /// <summary>Whether the player is choosing a target for the action.</summary>
    public bool IsSelected { set { isSelected = value; UpdateStyle(); } }

    /// <summary>For actions that are switches.</summary>
    public bool IsOn { get => isOn; set { isOn = value; UpdateStyle(); } }

    /// <summary>How often the action can still be used.</summary>
    public float StackCount { set => (badge.Active, count.Text) = (value is >= 1 and < 100, $"{(int)value}"); }

    /// <summary>Draws attention to the last chance to use the action, unless it can't be used or is being used.</summary>
    public void Highlight()
    {
        if (isUsable && !isSelected) this.Animate(nameof(Scale), 1.2f, 1, .6, scale => Scale = new(scale, scale, 1));
    }

    void UpdateStyle()
    {
        var colour = isOn ? info.secondaryColor : info.defaultColor;
        Icon = (isOn ? info.secondaryIcon ?? info.defaultIcon : info.defaultIcon).Path;
        Style =
            isSelected && isUsable ? Tinted(Palette.Indigo) with { Fill = colour }
            : isUsable ? usualStyle with { Icon = colour, Border = isOfModerators ? usualStyle.Border : new(colour.Fade(.7f), 3) }
            : isOfModerators ? Tinted(Palette.OnDisabled)
            : Tinted(Palette.OnDisabled) with { Fill = Palette.Disabled };
    }

    ButtonStyle Tinted(Colour colour) => usualStyle with { Icon = colour, Text = usualStyle.Text with { Colour = colour } };
}
