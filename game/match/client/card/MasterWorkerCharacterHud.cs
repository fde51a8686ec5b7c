
namespace Tarnwick.Match.Client;

/// <summary>
/// Deals the player his role before his eyes, keeps the card at hand for the rest of the match, and tells what the other roles can do.
/// </summary>
public sealed class MasterWorkerCharacterHud : MasterWorkerAsync, IMasterWorkerOwnerId
{
    /// <summary>Seconds for which a new role is shown, unless the player has read it sooner.</summary>
    const double ShowTime = 9;

    CharacterInformationObject? mine;
    int entityId;
    Routine? closer;

    /// <summary>The player has turned his card: true for face up.</summary>
    public readonly Signal<bool> onStatusChanged = new();

    public required View viewCharacters { get; init; }
    public required RoleCard bigCard { get; init; }
    public required Widget details { get; init; }
    public required Label textTitle { get; init; }
    public required Label textInformation { get; init; }

    /// <summary>Every role of this match, to be touched.</summary>
    public required Row rectCharactersParent { get; init; }

    public required Button buttonClose { get; init; }
    public required Button buttonHide { get; init; }
    public required UiContentCharacterCard card { get; init; }
    public string OwnerId { get; set; } = "";

    public override Task ActiveMasterWorker()
    {
        viewCharacters.HideNow();
        buttonClose.Pressed = HideCardsView;
        buttonHide.Pressed = () =>
        {
            HideCardsView();
            card.ChangeRoleCardStatus(false);
            RoleCardStatusChangedCallback(false);
        };
        card.DetailsAsked = () => ShowCardsView().Detach(this);
        card.StatusChanged = RoleCardStatusChangedCallback;
        MasterBroadcast.SubscripBroadcast(this, (CharacterCreatedEvent told) =>
            CharacterCreatedCallback(told.Character, told.IsSyncOperation));
        MasterBroadcast.SubscripBroadcast(this, (PlayerCharacterStatusChangedEvent told) =>
        {
            if (told.EntityId == entityId) RoleCardStatusChange(told.RoleCardStatus);
        });
        // What he reads must not keep him from what he has to do now.
        MasterBroadcast.SubscripBroadcast(this, (TurnSpeakPlayerStartEvent turn) =>
        {
            if (turn.ControllerId == OwnerId) HideCardsView();
        });
        MasterBroadcast.SubscripBroadcast(this, (StartVotingForSpecificPlayerEvent _) => HideCardsView());
        return Task.CompletedTask;
    }

    /// <summary>A player who comes back knows his role: he only gets his card again.</summary>
    public async Task CharacterCreatedCallback(EntityBaseCharacter character, bool isSyncOperation)
    {
        if (character.ControllerId != OwnerId) return;
        (mine, entityId) = (character.Character, character.EntityId);
        card.Setup(mine);
        if (isSyncOperation) return;
        await ShowCardsView();
        closer = Run(async me =>
        {
            bigCard.Lay(faceUp: false);
            details.Opacity = 0;
            await me.Seconds(.7);
            await bigCard.Turn(faceUp: true);
            details.FadeTo(1, .3);
            await me.Seconds(ShowTime);
            HideCardsView();
        });
    }

    public void RoleCardStatusChange(ShowStatus roleCardStatus)
    {
        card.ChangeRoleCardStatus(roleCardStatus == ShowStatus.Show);
        onStatusChanged.Raise(card.IsShown);
    }

    void RoleCardStatusChangedCallback(bool activation)
    {
        onStatusChanged.Raise(activation);
        MasterJobManager.DoJob(new MasterJobSendCommand(CommandNames.ChangePlayerCharacterStatus,
            new("EntityId", entityId), new("RoleCardStatus", (int)(activation ? ShowStatus.Show : ShowStatus.Hide)))).Detach(this);
    }

    // All roles of the match.

    /// <summary>Opens the player's role, and below it the others that are played.</summary>
    public async Task ShowCardsView()
    {
        if (mine is null) return;
        closer?.Stop();
        var roles = await Deck(mine);
        foreach (var old in rectCharactersParent.Children.ToArray()) old.Destroy();
        foreach (var role in roles.DistinctBy(static role => role.characterName))
        {
            var count = roles.Count(other => other.characterName == role.characterName);
            rectCharactersParent.Add(new Button(count > 1 ? $"{count} {role.displayName}" : role.displayName)
            {
                Name = $"{role.characterName}", Style = Chip(role.team, role == mine), Icon = role.icon,
                Pressed = () => ShowCharacterDetails(role),
            });
        }
        (bigCard.Role, details.Opacity) = (mine, 1);
        bigCard.Lay(faceUp: true);
        Tell(mine);
        viewCharacters.Show();
    }

    public void HideCardsView()
    {
        closer?.Stop();
        viewCharacters.Hide();
    }

    public void ShowCharacterDetails(CharacterInformationObject role)
    {
        if (bigCard.Role == role) return;
        bigCard.Turn(faceUp: true, role).Detach(this);
        Tell(role);
    }

    void Tell(CharacterInformationObject role)
    {
        textTitle.Text = role == mine ? Sides.MemberOf(role.team) : "نقشی در این بازی";
        textInformation.Text = role.information;
    }

    /// <summary>The roles that are dealt: the player's own first, then those of his side.</summary>
    static async Task<CharacterInformationObject[]> Deck(CharacterInformationObject mine)
    {
        var roles = new List<CharacterInformationObject>();
        foreach (var name in (await MasterJobManager.DoJob(new MasterJobGetCharactersFromCharacterSetup())).SpawnCharacterList ?? [])
            if ((await MasterJobManager.DoJob(new MasterJobGetCharacterInfoFromName(name))).InformationObject is { } role) roles.Add(role);
        return [.. roles.OrderBy(role => role.characterName == mine.characterName ? 0 : role.team == mine.team ? 1 : 2)];
    }

    static ButtonStyle Chip(TeamNames team, bool isMine) => new()
    {
        Fill = Sides.ColourOf(team).Fade(isMine ? .55f : .22f), Border = new(isMine ? Palette.SaffronLight : Sides.ColourOf(team).Fade(.7f)),
        Radius = 99, Padding = new(26, 12), IconSize = 38, Icon = Palette.Cream, Text = Styles.Small with { Colour = Palette.Cream },
    };
}
