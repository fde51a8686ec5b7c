namespace Tarnwick.Lobby;

/// <summary>All roles by their sides. A touch on a card tells more of it.</summary>
public sealed class TabCharacters(Widget panel, Button page) : TabTraining(panel, page)
{
    static readonly Template<UiContentCharacter> content = CharacterCard.Create();

    /// <summary>Where the cards of a side lie. A side without a place isn't shown.</summary>
    public required IReadOnlyDictionary<TeamNames, Widget> teams { get; init; }
    public required View detailView { get; init; }
    public required UiContentCharacter detailContent { get; init; }

    public override void Active()
    {
        base.Active();
        detailView.HideNow();
        // They stay for as long as the lobby does: roles don't change in it.
        if (teams.Values.All(static cards => cards.Children.Count == 0)) ShowAll().Detach(TabName);
    }

    async Task ShowAll()
    {
        var known = await MasterJobManager.DoJob(new MasterJobGetAllCharacterInfos());
        // Two that only the rules tell apart are one to players.
        foreach (var role in known.CharacterObjectInfos.DistinctBy(static role => role.displayName))
            if (teams.TryGetValue(role.team, out var cards)) content.Copy(cards).Setup(Told(role, known), clicked => ShowDetails(clicked.CharacterName));
    }

    public void ShowDetails(CharacterNames characterName) => Tell(characterName).Detach(TabName);

    async Task Tell(CharacterNames characterName)
    {
        EventTracerExtensions.AddEvent("Tap a Role descriptions", "Role Id", $"{characterName}");
        var known = await MasterJobManager.DoJob(new MasterJobGetAllCharacterInfos());
        if (Array.Find(known.CharacterObjectInfos, role => role.characterName == characterName) is not { } role) return;
        detailContent.Setup(Told(role, known));
        detailView.Show();
    }

    static UiContentCharacterArgs Told(CharacterInformationObject role, MasterJobGetAllCharacterInfosCallback known)
    {
        var shown = Array.Find(known.CharacterHudInfos, info => info.characterNames == role.characterName);
        var icon = shown?.icon is { Length: > 0 } name ? GameProcess.Current.The<Pictures>().Get(name) : null;
        return new(role.team, role.belongGroup, role.displayName, shown?.information ?? "", icon, role.characterName);
    }
}
