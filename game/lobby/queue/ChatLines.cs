namespace Tarnwick.Lobby;

/// <summary>A line of a chat.</summary>
/// <param name="Message">What somebody wrote; a system line has a term.</param>
/// <param name="SystemColor">The ground of a system line.</param>
public sealed record MyListItemModel(
    bool IsSystem, bool IsMine, string SenderId, string DisplayName, string Time, string Message, Colour SystemColor);

/// <summary>The queue's chat, the newest line at the foot.</summary>
public sealed class BasicListAdapter : RecyclingList<MyListItemModel, Bubble>
{
    const double Glide = .5;

    /// <summary>Lines that are seen at once: with fewer the list isn't scrolled.</summary>
    const int Few = 4;

    double followed = double.NegativeInfinity;

    public BasicListAdapter(string name = "Chat") : base(static () => new(), Show, name) => AtFoot = true;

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

    /// <summary>Adds a line. A reader of older lines stays there, unless the line is his own.</summary>
    public void Append(MyListItemModel line)
    {
        var follows = line.IsMine || IsFollowed(NormalisedPosition);
        AddAtEnd(line, holdEnd: true);
        if (!follows) return;
        followed = GameProcess.Current.Time;
        BringIntoView(Count - 1, Glide);
    }

    static void Show(Bubble bubble, MyListItemModel line)
    {
        if (line.IsSystem) bubble.Announce(line.Message, line.SystemColor);
        else
            bubble.Show(line.IsMine ? Whose.Me : Whose.Other, line.Message, line.DisplayName, line.Time,
                line.IsMine ? null : place => Offer(place, line.SenderId, line.DisplayName, line.Message).Detach("Chat"));
    }

    static Task Offer(Widget place, string sender, string name, string text) => Popups.Offer(
        place, "Social", "Message_List_Info-Direct", name, () => GameProcess.Current.The<Clipboard>().Text = text,
        () => OtherPlayer.OfferReport(sender, (int)ReportId.گفتو_گو_نامناسب, "Unknown").Detach("Chat"));
}
