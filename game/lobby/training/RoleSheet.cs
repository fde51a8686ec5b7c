namespace Tarnwick.Lobby;

/// <summary>Describes a role.</summary>
public sealed class RoleSheet : LobbySheet
{
    /// <summary>Group of popups with an animation of what a role does.</summary>
    const string Shown = "Roles";

    readonly UiContentCharacter role;
    readonly Button buttonWatch = new("نشانم بده") { Name = "WatchRole", Style = Buttons.Second, Icon = "icons/play" };

    public RoleSheet() : base("Role")
    {
        Widget[] emblems = [.. Enum.GetValues<TeamNames>().Select(static team => new Image(Sides.EmblemOf(team)) { Anchor = Anchor.Fill })];
        var (icon, name, text) = (new Image { Size = new(130) }, new Label { Style = Styles.Title, Side = TextSide.Centre }, Text());
        role = new() { imageBackground = emblems, imageIcon = icon, textCharacterName = name, textInformation = text };
        Things =
        [
            new Row { Along = Along.Centre, Spacing = 40, Components = [role], Children = [icon, new Panel { Size = new(130), Children = emblems }] },
            name, text, buttonWatch, Close("CloseRole", "بستن", Buttons.Quiet),
        ];
    }

    /// <summary>Shows a role, if it is known.</summary>
    public async Task Tell(CharacterNames character)
    {
        var known = await MasterJobManager.DoJob(new MasterJobGetAllCharacterInfos());
        if (IsDestroyed || Array.Find(known.CharacterObjectInfos, role => role.characterName == character) is not { } found) return;
        role.Setup(Args(found, known));
        var name = $"{character}";
        buttonWatch.Active = (await MasterJobManager.DoJob(new MasterJobGetPopupMessage(Shown, name))).Message is not null;
        buttonWatch.Pressed = () =>
            MasterJobManager.DoJob(new MasterJobAddPopupMaster(Shown, name, PopupGroupName.VideoPlayer, BackgroundButton: true, [])).Detach(name);
        Show();
    }

    /// <summary>The data for a role's card or page.</summary>
    public static UiContentCharacterArgs Args(CharacterInformationObject role, MasterJobGetAllCharacterInfosCallback known)
    {
        var shown = Array.Find(known.CharacterHudInfos, info => info.characterNames == role.characterName);
        var icon = shown?.icon is { Length: > 0 } name ? GameProcess.Current.The<Pictures>().Get(name) : null;
        return new(role.team, role.belongGroup, NameOf(role, known.CharacterObjectInfos), shown?.information ?? "", icon, role.characterName);
    }

    /// <summary>A role's name; with its variant, if the role of this name has other powers elsewhere.</summary>
    static string NameOf(CharacterInformationObject role, CharacterInformationObject[] all) =>
        Array.Exists(all, other => other.displayName == role.displayName && other.information != role.information)
            && SetupInfoDisplayHud.Played.Where(setup => setup.Roles.Contains(role.characterName)).ToArray() is [var only]
            ? $"{role.displayName}، {only.displayName.GetText()}" : role.displayName;
}
