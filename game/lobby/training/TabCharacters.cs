namespace Tarnwick.Lobby;

/// <summary>All roles by sides. A touch on a card opens the role's page.</summary>
public sealed class TabCharacters(CharactersPage page, RoleSheet detail) : BaseTab(page)
{
    static readonly Template<UiContentCharacter> content = CharacterCard.Create();

    public override void Active()
    {
        base.Active();
        detail.HideNow();
        // Cards are made once: roles don't change.
        if (page.Cards.Values.All(static cards => cards.Children.Count == 0)) ShowAll().Detach(TabName);
    }

    async Task ShowAll()
    {
        var known = await MasterJobManager.DoJob(new MasterJobGetAllCharacterInfos());
        // Players don't distinguish roles that differ only in the rules.
        var roles = known.CharacterObjectInfos.Select(role => RoleSheet.Args(role, known))
            .DistinctBy(static role => (role.CharacterDisplayName, role.Informations));
        foreach (var role in roles)
            if (page.Cards.TryGetValue(role.Team, out var cards)) content.Copy(cards).Setup(role, clicked => ShowDetails(clicked.CharacterName));
    }

    public void ShowDetails(CharacterNames characterName)
    {
        EventTracerExtensions.AddEvent("Tap a Role descriptions", "Role Id", $"{characterName}");
        detail.Tell(characterName).Detach(TabName);
    }
}

/// <summary>A place for the cards of each side.</summary>
public sealed class CharactersPage : LobbyPage
{
    static readonly (TeamNames Team, string Name)[] sides =
    [
        (TeamNames.Citizen, "شهر"), (TeamNames.Mafia, "مافیا"), (TeamNames.Independent, "مستقل"), (TeamNames.WatchMan, "ناظر"),
    ];

    public CharactersPage() : base("Roles", "نقش‌ها") => Add(Scrolled(
        [.. sides.SelectMany(side => new[]
        {
            new Label(side.Name) { Style = Styles.Heading with { Colour = Sides.TextOf(side.Team) } }.OnPlate(), Cards[side.Team],
        })]));

    public IReadOnlyDictionary<TeamNames, Widget> Cards { get; } = sides.ToDictionary(
        static side => side.Team, static _ => (Widget)new Grid { Cell = CharacterCard.Size, Along = Along.Centre, Spacing = 24 });
}
