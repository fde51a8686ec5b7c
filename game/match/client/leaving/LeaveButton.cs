namespace Tarnwick.Match.Client;

/// <summary>The way out of the match, in the corner of the screen.</summary>
public sealed class LeaveButton : Button
{
    public LeaveButton() => (Name, Icon, IsFree) = ("Leave", "icons/leave", false);

    /// <summary>The player may go: nobody needs him here any more.</summary>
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
