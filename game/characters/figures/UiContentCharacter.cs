namespace Tarnwick.Characters;

/// <param name="InformationCallback">Called with the group, name, description and icon when the player wants to know more.</param>
public sealed record UiContentCharacterArgs(
    TeamNames Team, string GroupBelongs, string CharacterDisplayName, string Informations, Picture? Icon, CharacterNames CharacterName,
    Action<string, string, string, Picture?>? InformationCallback = null, bool Highlight = false, int Count = 1);

public sealed record UiContentCharacterCallback(CharacterNames CharacterName, string Group, string DisplayName, string Information, Picture? Icon);

/// <summary>The card of a role, wherever roles are shown.</summary>
public sealed class UiContentCharacter : BaseUiContent<UiContentCharacterArgs, UiContentCharacterCallback>
{
    UiContentCharacterCallback? shown;

    /// <summary>Indexed by team.</summary>
    public required IReadOnlyList<Widget?> imageBackground { get; init; }
    public required Image imageIcon { get; init; }
    public required Label textCharacterName { get; init; }
    public Widget? imageHighlight { get; init; }
    public Label? textInformation { get; init; }
    public Label? textCount { get; init; }
    public Widget? backTextCount { get; init; }
    public Button? buttonInformation { get; init; }

    public override void Setup(UiContentCharacterArgs args, Action<UiContentCharacterCallback>? clickCallback = null)
    {
        base.Setup(args, clickCallback);
        shown = new(args.CharacterName, args.GroupBelongs, args.CharacterDisplayName, args.Informations, args.Icon);
        for (var team = 0; team < imageBackground.Count; team++) imageBackground[team]?.Active = team == (int)args.Team;
        imageIcon.RuntimePicture = args.Icon;
        textCharacterName.Text = args.CharacterDisplayName;
        textInformation?.Text = args.Informations;
        textInformation?.Active = args.Informations.Length > 0;
        imageHighlight?.Active = args.Highlight;
        textCount?.Text = $"{args.Count}";
        backTextCount?.Active = args.Count > 1;
        if (args.InformationCallback is { } tell)
            buttonInformation?.Pressed = () => tell(args.GroupBelongs, args.CharacterDisplayName, args.Informations, args.Icon);
    }

    protected override void OnContentClicked()
    {
        if (shown is not null) ClickedCallback(shown);
    }

    /// <summary>Highlights the card if it shows this role.</summary>
    public void SetHighlight(CharacterNames cName) => imageHighlight?.Active = cName == shown?.CharacterName;

    /// <summary>Marks the player's own role.</summary>
    public void SetRoleCardTextColor(CharacterNames cName) =>
        textCharacterName.Colour = cName == shown?.CharacterName ? Palette.Success : Palette.Cream;
}
