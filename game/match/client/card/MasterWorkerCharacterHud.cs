namespace Tarnwick.Match.Client;

/// <summary>Shows the player his role when it is dealt, and keeps the card on the screen. Also describes the match's other roles and its add-ons.</summary>
public sealed class MasterWorkerCharacterHud(RolesView view, AddonsView addons, UiContentCharacterCard card) : MasterWorkerAsync, IMasterWorkerOwnerId
{
    /// <summary>Seconds for which a new role is shown, unless the player closes it earlier.</summary>
    const double ShowTime = 9;

    readonly Dictionary<string, AddonHudInfo> addonInfos = AddonHudInfo.All;
    CharacterInformationObject? mine;
    int entityId;
    Routine? closer;

    /// <summary>The player has turned his card; true for face up.</summary>
    public readonly Signal<bool> onStatusChanged = new();

    public string OwnerId { get; set; } = "";

    public override Task ActiveMasterWorker()
    {
        view.HideNow();
        addons.HideNow();
        view.buttonClose.Pressed = HideCardsView;
        view.buttonHide.Pressed = () =>
        {
            HideCardsView();
            card.ChangeRoleCardStatus(false);
            RoleCardStatusChangedCallback(false);
        };
        view.addonPanelButton.Pressed = addons.Show;
        addons.buttonClose.Pressed = addons.Hide;
        card.DetailsAsked = () => ShowCardsView().Detach(this);
        card.StatusChanged = RoleCardStatusChangedCallback;
        MasterBroadcast.SubscripBroadcast(this, (CharacterCreatedEvent told) =>
            CharacterCreatedCallback(told.Character, told.IsSyncOperation));
        MasterBroadcast.SubscripBroadcast(this, (PlayerCharacterStatusChangedEvent told) =>
        {
            if (told.EntityId == entityId) RoleCardStatusChange(told.RoleCardStatus);
        });
        // The server may send add-ons after the deal.
        MasterBroadcast.SubscripBroadcast(this, (EventAddonAdded _) => ShowAddonView());
        MasterBroadcast.SubscripBroadcast(this, (EventAddonRemoved _) => ShowAddonView());
        // Closes the description when the player has to act, and a new role's also when the talk begins.
        MasterBroadcast.SubscripBroadcast(this, (TurnSpeakPlayerStartEvent turn) =>
        {
            if (turn.ControllerId == OwnerId || closer is { IsRunning: true }) Close();
        });
        MasterBroadcast.SubscripBroadcast(this, (StartVotingForSpecificPlayerEvent _) => Close());
        MasterBroadcast.SubscripBroadcast(this, (StatusQueryStartEvent _) => Close());
        return Task.CompletedTask;
    }

    void Close()
    {
        HideCardsView();
        addons.Hide();
    }

    /// <summary>Closes the description when the player can act. A role that he has just got stays until he has read it.</summary>
    public void MakeWay()
    {
        if (closer is not { IsRunning: true }) Close();
    }

    /// <summary>Shows a new role. A returning player knows his, and only gets the card.</summary>
    public async Task CharacterCreatedCallback(EntityBaseCharacter character, bool isSyncOperation)
    {
        if (character.ControllerId != OwnerId) return;
        (mine, entityId) = (character.Character, character.EntityId);
        card.Setup(mine);
        if (isSyncOperation) return;
        // Hidden because the small card would reveal what the large one still hides.
        card.Active = false;
        await ShowCardsView();
        closer = Run(async me =>
        {
            view.card.Lay(faceUp: false);
            view.details.Opacity = 0;
            await me.Seconds(.7);
            await view.card.Turn(faceUp: true);
            card.Active = true;
            view.details.FadeTo(1, .3);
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

    // The match's roles.

    /// <summary>Shows the player's role, and the others below it.</summary>
    public async Task ShowCardsView()
    {
        if (mine is null) return;
        closer?.Stop();
        var roles = await Deck(mine);
        view.Deal(roles, ShowCharacterDetails);
        view.card.Role = mine;
        view.details.Opacity = 1;
        view.card.Lay(faceUp: true);
        view.ShowRole(mine, isMine: true);
        view.Show();
    }

    public void HideCardsView()
    {
        closer?.Stop();
        card.Active = mine is not null;
        view.Hide();
    }

    public void ShowCharacterDetails(CharacterInformationObject role)
    {
        if (view.card.Role == role) return;
        view.card.Turn(faceUp: true, role).Detach(this);
        view.ShowRole(role, isMine: role == mine);
    }

    /// <summary>The roles in this match, the player's own first, followed by those of his team.</summary>
    static async Task<CharacterInformationObject[]> Deck(CharacterInformationObject mine)
    {
        var roles = new List<CharacterInformationObject>();
        foreach (var name in (await MasterJobManager.DoJob(new MasterJobGetCharactersFromCharacterSetup())).SpawnCharacterList ?? [])
            if ((await MasterJobManager.DoJob(new MasterJobGetCharacterInfoFromName(name))).InformationObject is { } role) roles.Add(role);
        return [.. roles.OrderBy(role => role.characterName == mine.characterName ? 0 : role.team == mine.team ? 1 : 2)];
    }

    // Add-ons.

    /// <summary>Lists the add-ons that this phone knows.</summary>
    public async Task ShowAddonView()
    {
        var names = (await MasterJobManager.DoJob(new MasterJobGetAllAddonInfos())).AddonInfos ?? [];
        view.addonPanelButton.Active = names is not [];
        if (names is []) addons.Hide();
        addons.Fill(names.Select(name => (name, Look(name))), OnClickAddonsCallback);
        if (names is [var first, ..]) ShowAddonDetails(first);
    }

    void OnClickAddonsCallback(string addonName) => ShowAddonDetails(addonName);

    public void ShowAddonDetails(string addonName) => addons.ShowAddon(addonName, Look(addonName));

    /// <summary>Shows the list with this add-on selected.</summary>
    public void ShowAddon(string addonName)
    {
        ShowAddonDetails(addonName);
        addons.Show();
    }

    AddonHudInfo Look(string addonName) => addonInfos.GetValueOrDefault(addonName) ?? new() { title = addonName };
}
