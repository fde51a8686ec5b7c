namespace Tarnwick.Lobby;

// Opening a table.
public sealed partial class MasterWorkerCustomMatchHud
{
    const int MostPlayers = 10, MinPlayerCount = 4, VoiceLines = 5;

    void BindCreating()
    {
        customMatchView.buttonCreate.Pressed = ShowCreateLobbyView;
        customMatchView.NewTable.buttonCreate.Pressed = CreateMatch;
    }

    void ShowCreateLobbyView()
    {
        var sheet = customMatchView.NewTable;
        sheet.inputFieldCreateLobbyName.Text = PlainText.WithPersianDigits($"{ExtLocalizeInCodeSetting.GetText("Lobby - ")}{Process.Random.Next(999)}");
        sheet.inputFieldCreateLobbyPassword.Text = "";
        sheet.toggleCreateLobbyHavePassword.IsOn = sheet.toggleCreateLobbyHaveGroupLimit.IsOn = false;
        OfferGroup(sheet.toggleCreateLobbyHaveGroupLimit, sheet.GroupHint, sheet.contentsUserGroupCreateLobby).Detach(this);
        sheet.Show();
    }

    void CreateMatch() => RunAlone(async () =>
    {
        EventTracerExtensions.AddEvent("Tap Create new Lobby btn");
        var sheet = customMatchView.NewTable;
        var name = sheet.inputFieldCreateLobbyName.Text;
        var hasPassword = sheet.toggleCreateLobbyHavePassword.IsOn;
        var password = sheet.inputFieldCreateLobbyPassword.Text;
        if (!await Writing.IsDecent(name) || !await MayCreate() || !await InputsAreLegal(name, hasPassword, password)) return;
        var group = sheet.toggleCreateLobbyHaveGroupLimit.IsOn ? await FindGroup() : "";
        if (group is null)
        {
            sheet.toggleCreateLobbyHaveGroupLimit.IsOn = false;
            return;
        }
        if (sheet.Choice.Deck is not { } deck) throw new InvalidOperationException("There are no decks to play with.");
        await CreateTable(name,
            new() { Deck = deck.Write(), HavePassword = hasPassword, Password = password, HaveGroupLimit = group.Length > 0, TargetGroupLimit = group });
    });

    static async Task<bool> MayCreate() =>
        await AuthorizationManagerExtensions.CheckFullAccess(FeatureName.CREATE_LOBBY, ReportJobName.LIMIT_CREATE_LOBBY)
        && await AuthorizationManagerExtensions.CheckFullAccess(FeatureName.NONE, ReportJobName.LIMIT_JOIN_FRIENDLY_MATCH);

    /// <summary>Id of the group shown beside the player's name. A table names it, even if others may join.</summary>
    static async Task<string> MainGroup() => (await MasterJobManager.DoJob(new MasterJobGetUserGroupsData())).SelectedGroup ?? "";

    /// <param name="setting">Its deck decides the variant.</param>
    async Task CreateTable(string name, LobbySetting setting)
    {
        var main = await MainGroup();
        await ConnectToMatchMaking("", -1,
            new("Action", "Create"), new("LobbyType", (int)MatchType.Party), new("MaxPlayer", MostPlayers), new("MinPlayer", MinPlayerCount),
            new("MinWatchMan", 0), new("MaxWatchMan", LobbySetting.MostModerators), new("LobbyName", name),
            new("HavePassword", setting.HavePassword), new("Password", setting.Password),
            new("HaveGroupLimit", setting.HaveGroupLimit), new("TargetGroupLimit", setting.HaveGroupLimit ? setting.TargetGroupLimit : main),
            new("SetupId", "Hybird"), new("Deck", setting.Deck), new("CanStart", true), new("LobbyMute", false),
            new("DataCount", 2), new("Key0", "MutePlayers"), new("Value0", false), new("Key1", "VoiceLine"), new("Value1", Process.Random.Next(VoiceLines)));
        EventTracerExtensions.AddEvent("Create Lobby", "Scenario", "Hybird");
    }

    static async Task<int> LeastGroupLevel() => (await VellApi.GetProfile())?.Display.MinGroupLevelToCreateLobby ?? 0;

    /// <summary>Offers to reserve a table for the player's group: the one shown beside his name. Young groups can't have one yet.</summary>
    static async Task OfferGroup(Toggle toggle, Label hint, UiContentUserGroup label)
    {
        var group = (await MasterJobManager.DoJob(new MasterJobGetMainUserGroupData())).Groups?.Group;
        var least = await LeastGroupLevel();
        var isYoung = group?.Level < least;
        (toggle.Active, toggle.Interactable) = (toggle.IsOn || group is not null, toggle.IsOn || !isYoung);
        (hint.Active, hint.Text) = (isYoung, $"گروهت به سطح {least} که برسد، میز خودش را هم دارد.");
        label.Show(group);
    }

    /// <summary>The group for which the player can reserve a table. If there is none, he is told so, and the result is null.</summary>
    static async Task<string?> FindGroup()
    {
        var group = (await MasterJobManager.DoJob(new MasterJobGetMainUserGroupData())).Groups;
        if (group is not null && group.Group.Level >= await LeastGroupLevel()) return group.Group.Id;
        await Popups.Tell("Lobby", group is null ? "YouAreNotInGroupYet" : "GroupLevelShouldBe3");
        return null;
    }

    static async Task<bool> InputsAreLegal(string name, bool hasPassword, string password)
    {
        var message = string.IsNullOrWhiteSpace(name) ? "اسم لابی نمیتواند خالی باشد"
            : hasPassword && string.IsNullOrWhiteSpace(password) ? "گذر واژه لابی نمیتواند خالی باشد"
            : "";
        if (message.Length == 0) return await Writing.IsOneLine(name);
        await MasterJobManager.DoJob(new MasterJobAddPopupMessage(custom: true, "خطا!", message, backgroundButton: true));
        return false;
    }

    public void CreateFailed(CreateMatchFailedEvent _) => Popups.Tell("Lobby", "CreateLobbyFailed").Detach(this);
}
