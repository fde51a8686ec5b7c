namespace Tarnwick.Scenes;

// Decks made by players.
public sealed partial class LobbyScene
{
    void BindDecks()
    {
        var role = new RoleSheet();
        var (editor, viewer) = (new DeckWindow(), new DeckViewer(role));
        var decks = new MasterWorkerDeckCustomization(editor, viewer, role);
        huds.Add(decks);
        Open(editor, decks.ShowEditRoles, meButtons, "چیدن نقش‌ها", "icons/mask");
        windows.AddRange([viewer, role]);
    }
}
