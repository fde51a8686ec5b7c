namespace Tarnwick.Match.Client;

/// <summary>The question of the vote, and the player's answer.</summary>
public sealed class VotePanel : OwnPanel
{
    public readonly Label textTarget = new() { Style = Styles.Body, Side = TextSide.Centre, MaxLines = 2, SmallestSize = 32, Grow = 1 };
    public readonly Button buttonAddVote = new("رأی می‌دهم") { Name = "Add vote", Style = Beside(Buttons.Danger), Icon = "icons/vote" };
    public readonly Button buttonRemoveVote = new("پس می‌گیرم")
    {
        Name = "Remove vote", Style = Beside(Buttons.Quiet), Icon = "icons/counter-clockwise",
    };

    public VotePanel() : base("Vote") => Children = [InOneRow(textTarget, buttonAddVote, buttonRemoveVote)];

    public void Ask(string candidate, VotingTag tag) => Say(candidate + tag switch
    {
        VotingTag.First => " دفاع کند؟",
        VotingTag.LastDay => " مافیاست؟",
        _ => " از بازی بیرون برود؟",
    });

    /// <summary>Tells the player that he is the candidate.</summary>
    public void TellCandidate() => Say("حالا به تو رأی می‌دهند.");

    public void Close(string candidate) => Say($"رأی‌گیری برای {candidate} تمام شد.");

    void Say(string text) => textTarget.Spans = Markup.Read(text);
}
