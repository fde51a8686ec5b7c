namespace Tarnwick.Lobby;

/// <summary>A deck's roles as cards, each once with its count, followed by the add-ons.</summary>
public sealed class RoleCards : Panel
{
    readonly Row cards = new("Roles") { Spacing = 16, Across = Across.Stretch };
    DeckInformation? shown;

    /// <param name="wraps">Shows all cards in several rows, instead of one row that can be dragged.</param>
    public RoleCards(bool wraps = false) : base("Deck")
    {
        if (wraps)
        {
            cards.Wraps = true;
            cards.Along = Along.Centre;
            cards.Anchor = Anchor.Fill;
            Add(cards);
            return;
        }
        Size = new(0, 254);
        Add(new ScrollView { Anchor = Anchor.Fill, Vertical = false, Horizontal = true, RollsAcross = true, Children = [cards] });
    }

    /// <summary>Called with the role that was touched.</summary>
    public Action<CharacterNames>? Touched { get; init; }

    public async Task Show(DeckInformation deck)
    {
        shown = deck;
        var known = (await MasterJobManager.DoJob(new MasterJobGetAllCharacterInfos())).CharacterObjectInfos ?? [];
        if (IsDestroyed || shown != deck) return;
        cards.DestroyChildrenNow();
        foreach (var (role, times) in deck.Roles.CountBy(static role => role)
            .Select(dealt => (Role: Array.Find(known, info => info.characterName == dealt.Key)!, dealt.Value))
            .Where(static card => card.Role is not null).OrderBy(static card => card.Role.belongGroup, StringComparer.Ordinal))
        {
            var card = Card($"{role.characterName}", role.icon, role.displayName, times > 1 ? $"{times} نفر" : "", Sides.ColourOf(role.team),
                Sides.TextOf(role.team));
            (card.TouchPasses, card.Pressed) = (Touched is null, () => Touched?.Invoke(role.characterName));
            cards.Add(card);
        }
        foreach (var (id, addon) in AddonHudInfo.All.Where(addon => Array.Exists(deck.Addons, used => used.Id == addon.Key)))
        {
            var card = Card(id, addon.icon.Path, addon.title, "قانون ویژه", Palette.Border, Palette.SaffronLight);
            card.TouchPasses = true;
            cards.Add(card);
        }
    }

    static Button Card(string id, string icon, string name, string note, Colour ground, Colour front)
    {
        var card = new Button
        {
            Name = id, Size = new(172, 0), IconAbove = true, Along = Along.Centre, Across = Across.Centre, Spacing = 6,
            Style = new() { Fill = ground.Fade(.2f), Border = new(ground.Fade(.7f), 2), Radius = 28, Padding = new(12, 16) },
        };
        card.Add(new Image(icon) { Size = new(72), Tint = front });
        card.Add(new Label(name)
        {
            Style = Styles.Small with { Colour = Palette.Cream }, Side = TextSide.Centre, MaxLines = 2, SmallestSize = 28, Size = new(148, 88),
        });
        card.Add(new Label(note) { Style = Styles.Small with { Size = 28 }, Active = note.Length > 0 });
        return card;
    }
}
