namespace Tarnwick.Lobby;

/// <summary>Shows a deck to players who can't change it: at a friend's table, or in an invitation.</summary>
public sealed class DeckViewer : LobbyWindow
{
    readonly Label setup = new() { Style = Styles.Caption, Side = TextSide.Centre };
    readonly DeckBoard board;
    readonly Button buttonAccept = new("آمدم") { Name = "Accept invitation", Style = Buttons.Primary };

    /// <param name="detail">Opens the page of a touched role.</param>
    public DeckViewer(RoleSheet detail) : base("Deck viewer", "")
    {
        (Title.AsWritten, Attendant) = (true, Attendants.Innocent);
        board = new() { Touched = (_, role) => detail.Tell(role!.Value).Detach(this) };
        Body.Add(LobbyPage.Scrolled(setup, board));
        Foot.Add(buttonAccept);
    }

    /// <param name="accept">Accepts the invitation; null without one.</param>
    public void Tell(DeckInformation deck, Action? accept)
    {
        Title.Text = deck.Name;
        board.Show(deck);
        board.Edits = false;
        setup.Text = board.Setup.displayName.GetText();
        buttonAccept.Active = accept is not null;
        buttonAccept.Pressed = () =>
        {
            Hide();
            accept?.Invoke();
        };
        Show();
    }
}
