namespace Tarnwick.Match.Client;

/// <summary>Leaves the match. In the corner of the screen.</summary>
public sealed class LeaveButton : Button
{
    public LeaveButton()
    {
        Name = "Leave";
        Icon = "icons/leave";
        IsFree = false;
    }

    /// <summary>Whether the player can leave without harming the others.</summary>
    public bool IsFree
    {
        get;
        set
        {
            field = value;
            Style = value ? Buttons.Corner : Buttons.Corner with { Icon = Palette.CreamMuted };
        }
    }
}
