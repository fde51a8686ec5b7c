namespace Tarnwick.Lobby;

/// <summary>A line of a chat.</summary>
/// <param name="Message">What somebody wrote; a system line has a term.</param>
/// <param name="SystemColor">The ground of a system line.</param>
public sealed record MyListItemModel(
    bool IsSystem, bool IsMine, string SenderId, string DisplayName, string Time, string Message, Colour SystemColor);

/// <summary>What is said where players wait, the newest line at the foot.</summary>
public sealed class BasicListAdapter(string name = "Chat") : RecyclingList<MyListItemModel, MyListItemViewsHolder>(
    static () => new(), static (row, line) => row.Show(line), name)
{
    const double Glide = .5;

    /// <summary>So many lines can be seen at once: among fewer there is nothing to look for.</summary>
    const int Few = 4;

    double followed = double.NegativeInfinity;

    /// <summary>Leads back to the newest line whoever reads older ones.</summary>
    public Button Newest
    {
        set
        {
            value.Pressed = () => BringIntoView(Count - 1, Glide);
            Moved.Add(at => value.Active = Count > Few && !IsFollowed(at));
        }
    }

    /// <summary>Whether the newest line is in view, or comes into it.</summary>
    bool IsFollowed(float at) => at < .01f || GameProcess.Current.Time - followed <= Glide;

    /// <summary>Whoever reads older lines isn't torn away from them, unless he has said something himself.</summary>
    public void Append(MyListItemModel line)
    {
        var follows = line.IsMine || IsFollowed(NormalisedPosition);
        AddAtEnd(line, holdEnd: true);
        if (!follows) return;
        followed = GameProcess.Current.Time;
        BringIntoView(Count - 1, Glide);
    }
}

/// <summary>A line as it is seen: the player's own, another's, or one of the system.</summary>
public sealed class MyListItemViewsHolder : Row
{
    readonly Label textDisplayName = new() { Style = Styles.NamePlate with { Colour = Palette.TurquoiseLight }, AsWritten = true, MaxLines = 1 };
    readonly Label textMessage = new() { Style = Styles.Body with { Size = 40 } };
    readonly Label textTime = new() { Style = Styles.Small with { Size = 28 }, Side = TextSide.End };
    readonly Button reportButton = new() { Name = "Report", Style = Buttons.Bare with { Padding = new(16), IconSize = 44, Icon = Palette.CreamMuted }, Icon = "icons/report" };
    readonly Column bubble;

    public MyListItemViewsHolder()
    {
        (Inset, Spacing, Across) = (new(0, 8), 12, Across.Centre);
        Children =
        [
            bubble = new Column { MaxSize = new(780, float.PositiveInfinity), Spacing = 2, Children = [textDisplayName, textMessage, textTime] },
            reportButton,
        ];
    }

    /// <summary>The row may have shown any other line before.</summary>
    public void Show(MyListItemModel line)
    {
        var isOthers = !line.IsSystem && !line.IsMine;
        if (line.IsSystem) textMessage.SetTermAndValueParameter(line.Message);
        else textMessage.SetOriginalText(line.Message);
        (textDisplayName.Text, textTime.Text) = (line.DisplayName, line.Time);
        (textDisplayName.Active, textTime.Active, reportButton.Active) = (isOthers, !line.IsSystem, isOthers);
        reportButton.Pressed = isOthers ? () => OtherPlayer.OfferReport(line.SenderId, (int)ReportId.گفتو_گو_نامناسب, "Unknown").Detach(reportButton) : null;
        bubble.Style = line.IsSystem ? Panels.Chip with { Fill = line.SystemColor } : line.IsMine ? Panels.OwnSpeech : Panels.Speech;
        Along = line.IsSystem ? Along.Centre : line.IsMine ? Along.End : Along.Start;
    }
}
