namespace Tarnwick.Lobby;

/// <summary>Lets the player choose a role for a position in a deck, with descriptions.</summary>
public sealed class RolePicker : LobbySheet
{
    readonly Column lines = new("Offered") { Spacing = 14 };
    readonly ScrollView list;
    readonly Label title = Title();
    readonly Button buttonClear = new("جایش خالی بماند") { Name = "Clear place", Style = Buttons.Danger, Grow = 1 };

    public RolePicker() : base("Role picker")
    {
        list = new() { Size = new(0, 1100), Children = [lines] };
        var buttonClose = Close("Close roles", "بستن", Buttons.Quiet, grow: 1);
        Things = [title, list, new Row { Spacing = 20, Across = Across.Stretch, Children = [buttonClear, buttonClose] }];
    }

    /// <param name="present">The role at this position; only then can it be removed.</param>
    /// <param name="choose">Called with the new role, or with null to remove it.</param>
    public Task Offer(SetupInfoDisplayHud setup, CharacterNames? present, Action<CharacterNames?> choose)
    {
        title.Text = "این‌جا چه کسی بنشیند؟";
        buttonClear.Active = present is not null;
        buttonClear.Pressed = () => Choose(null);
        return Show(setup.Roles, present, role => Choose(role));

        void Choose(CharacterNames? role)
        {
            Hide();
            choose(role);
        }
    }

    /// <summary>Shows the descriptions of all roles.</summary>
    public Task ShowAll(Action<CharacterNames> tell)
    {
        (title.Text, buttonClear.Active) = ("همه‌ی نقش‌ها", false);
        return Show(SetupInfoDisplayHud.Played.SelectMany(static setup => setup.Roles).Distinct(), null, tell);
    }

    async Task Show(IEnumerable<CharacterNames> roles, CharacterNames? present, Action<CharacterNames> pressed)
    {
        var infos = (await MasterJobManager.DoJob(new MasterJobGetAllCharacterInfos())).CharacterObjectInfos ?? [];
        if (IsDestroyed) return;
        lines.DestroyChildrenNow();
        Button? now = null;
        // Players don't distinguish roles that differ only in the rules.
        foreach (var role in roles.Select(role => Array.Find(infos, info => info.characterName == role)).OfType<CharacterInformationObject>()
            .DistinctBy(static role => role.displayName).OrderBy(static role => role.team))
        {
            var line = Line(role, role.characterName == present, () => pressed(role.characterName));
            lines.Add(line);
            if (role.characterName == present) now = line;
        }
        Show();
        if (now is null) list.NormalisedPosition = 1;
        else list.BringIntoView(now);
    }

    static Button Line(CharacterInformationObject role, bool isPresent, Action pressed) => new()
    {
        Name = $"{role.characterName}", Along = Along.Start, Spacing = 24, Style = isPresent ? LobbyLooks.OwnLine : LobbyLooks.Line, Pressed = pressed,
        Children =
        [
            new Image(role.icon) { Size = new(80), Tint = Sides.TextOf(role.team) },
            new Column
            {
                Grow = 1,
                Children = [new Label(role.displayName) { Style = Styles.Body with { Weight = 700, Colour = Sides.TextOf(role.team) } },
                    new Label(role.information) { Style = Styles.Small }],
            },
        ],
    };
}
