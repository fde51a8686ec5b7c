namespace Tarnwick.Match.Client;

/// <summary>The player's role as a large card with its description, and below it the match's other roles.</summary>
public sealed class RolesView : View
{
    public readonly RoleCard card = new(600);
    readonly Label textTitle = new() { Style = Styles.Heading with { Colour = Palette.SaffronLight }, Side = TextSide.Centre };
    readonly Label textInformation = new() { Style = Styles.Body, Side = TextSide.Centre };

    /// <summary>The match's roles as buttons.</summary>
    readonly Row rectCharactersParent = new() { Wraps = true, Spacing = 16, Along = Along.Centre };

    public readonly Button buttonClose = new("بستن") { Name = "Close role", Style = Buttons.Quiet, Grow = 1 };
    public readonly Button buttonHide = new("پنهانش کن") { Name = "Hide role", Style = Buttons.Quiet, Icon = "icons/eye-off", Grow = 1 };

    /// <summary>Only visible in a match with add-ons.</summary>
    public readonly Button addonPanelButton = new("قانون‌های ویژه‌ی این میز")
    {
        Name = "Add-ons", Icon = "icons/star", Active = false,
        Style = Buttons.Bare with { Padding = new(28, 16), IconSize = 40, Text = Buttons.Bare.Text with { Size = 38 } },
    };

    /// <summary>The text below the card.</summary>
    public readonly Column details;

    public RolesView() : base("Roles")
    {
        Anchor = Anchor.Fill;
        Style = Panels.Curtain;
        Transition = Transition.Pop;
        ClosedBy = buttonClose;
        details = new()
        {
            Style = Panels.Card, Size = new(960, 0), Spacing = 26, Across = Across.Stretch,
            Children =
            [
                textTitle, textInformation,
                new Image("ornament/divider") { Size = new(420, 0), Tint = Palette.Brass },
                rectCharactersParent, addonPanelButton,
                new Row { Spacing = 20, Inset = new(0, 14, 0, 0), Children = [buttonClose, buttonHide] },
            ],
        };
        Children =
        [
            new Column { Spacing = 36, Across = Across.Centre, Children = [card, details] }.Shaped(static (both, isWide) => both.Upright = !isWide),
        ];
    }

    readonly Dictionary<CharacterInformationObject, Button> chips = [];
    CharacterNames? mine;

    /// <summary>Shows the match's roles. Those dealt several times are shown once.</summary>
    public void Deal(CharacterInformationObject[] roles, Action<CharacterInformationObject> touched)
    {
        foreach (var old in rectCharactersParent.Children.ToArray()) old.Destroy();
        chips.Clear();
        foreach (var role in roles.DistinctBy(static role => role.characterName))
        {
            var count = roles.Count(other => other.characterName == role.characterName);
            rectCharactersParent.Add(chips[role] = new Button(count > 1 ? $"{count} {role.displayName}" : role.displayName)
            {
                Name = $"{role.characterName}", Icon = role.icon, Pressed = () => touched(role),
            });
        }
    }

    public void ShowRole(CharacterInformationObject role, bool isMine)
    {
        textTitle.Text = isMine ? Sides.MemberOf(role.team) : "نقشی در این بازی";
        textInformation.Text = role.information;
        if (isMine) mine = role.characterName;
        foreach (var (other, chip) in chips) chip.Style = Chip(other.team, other.characterName == role.characterName, other.characterName == mine);
    }

    static ButtonStyle Chip(TeamNames team, bool isTold, bool isMine) => new()
    {
        Fill = Sides.ColourOf(team).Fade(isTold && !isMine ? .55f : .22f), Border = new(isTold ? Palette.SaffronLight : Sides.ColourOf(team).Fade(.7f)),
        Radius = 99, Padding = new(26, 12), IconSize = 38, Icon = Palette.Cream,
        Text = Styles.Small with { Colour = isMine ? Palette.Success : Palette.Cream },
    };
}
