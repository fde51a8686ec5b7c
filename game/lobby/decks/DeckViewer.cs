namespace Tarnwick.Lobby;

/// <summary>A deck before those who can only look at it: it is played at a table where they sit, or to which they are called.</summary>
public sealed class DeckViewer : LobbyWindow
{
    readonly Label setup = new() { Style = Styles.Caption, Side = TextSide.Centre };
    readonly DeckBoard board;
    readonly Button buttonAccept = new("آمدم") { Name = "Accept invitation", Style = Buttons.Primary };

    /// <param name="detail">Tells more of a role that is touched.</param>
    public DeckViewer(RoleSheet detail) : base("Deck viewer", "")
    {
        Title.AsWritten = true;
        board = new() { Touched = (_, role) => detail.Tell(role!.Value).Detach(this) };
        Body.Add(LobbyPage.Scrolled(setup, board));
        Foot.Add(buttonAccept);
    }

    /// <param name="accept">Follows the invitation, if there is one.</param>
    public void Tell(DeckInformation deck, Action? accept)
    {
        Title.Text = deck.Name;
        board.Show(deck);
        board.Edits = false;
        setup.Text = board.Setup.displayName.GetText();
        (buttonAccept.Active, buttonAccept.Pressed) = (accept is not null, () =>
        {
            Hide();
            accept?.Invoke();
        });
        Show();
    }
}
