namespace Tarnwick.Lobby;

/// <summary>All medals with their scores, and the player's own.</summary>
public sealed class MedalsWindow : LobbyWindow
{
    readonly UiContentMedal[] cards;

    public MedalsWindow(IEnumerable<MedalGroup> medals) : base("Medals", "نشان‌ها")
    {
        cards = [.. medals.Select(static medal => new UiContentMedal(medal))];
        (Attendant, Body.MaxSize) = (Attendants.Wrestler, LobbyLooks.Spread);
        Body.Add(LobbyPage.Spread(cards));
    }

    public void ShowScore(MedalInfo level) => Array.Find(cards, card => card.medalId == level.Medal)?.SetScore(level.MedalLevel, level.MinScore);

    public void ShowMine(int medal)
    {
        foreach (var card in cards) card.IsMine = card.medalId == medal;
    }
}
