namespace Tarnwick.Lobby;

/// <summary>A line of a chat.</summary>
/// <param name="Message">What a player wrote, or the term of a system line.</param>
/// <param name="SystemColor">Background of a system line.</param>
public sealed record MyListItemModel(
    bool IsSystem, bool IsMine, string SenderId, string DisplayName, string Time, string Message, Colour SystemColor);

/// <summary>The queue's chat, with the newest line at the bottom.</summary>
public sealed class BasicListAdapter : RecyclingList<MyListItemModel, Bubble>
{
    const double Glide = .5;

    /// <summary>Lines that fit on the screen. With fewer, the list doesn't scroll.</summary>
    const int Few = 4;

    double lastFollowed = double.NegativeInfinity;

    public BasicListAdapter(string name = "Chat") : base(static () => new(), Show, name) => StartsAtBottom = true;

    /// <summary>The button that returns to the newest line.</summary>
    public Button Newest
    {
        set
        {
            value.Pressed = () => BringIntoView(Count - 1, Glide);
            Moved.Add(at => value.Active = Count > Few && !IsFollowed(at));
        }
    }

    /// <summary>Whether the newest line is visible, or the list is scrolling to it.</summary>
    bool IsFollowed(float at) => at < .01f || GameProcess.Current.Time - lastFollowed <= Glide;

    /// <summary>Adds a line. A player who is reading older lines isn't moved, unless the line is his own.</summary>
    public void Append(MyListItemModel line)
    {
        var follows = line.IsMine || IsFollowed(NormalisedPosition);
        AddAtEnd(line, holdEnd: true);
        if (!follows) return;
        lastFollowed = GameProcess.Current.Time;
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
