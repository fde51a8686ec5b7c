namespace Tarnwick.Lobby;

/// <summary>The search for groups by name or code.</summary>
public sealed class GroupSearch : LobbyWindow
{
    public GroupSearch() : base("Group search", "گروه پیدا کن")
    {
        Results.Head.Add(new Row { Spacing = 16, Children = [inputFieldSearch, buttonSearch] });
        Results.Head.Active = true;
        Pages = [Results];
        Attendant = Attendants.Shepherdess;
        Body.MaxSize = LobbyLooks.Spread;
    }

    public LinesPage<ApiSocialGroup> Results { get; } = new("Groups found", "", static () => new UiContentSymbol(SocialLine.PictureSize));
    public readonly TextInput inputFieldSearch = new() { Name = "Search group", Placeholder = "اسم یا کد گروه", Grow = 1, MaxLength = 30 };
    public readonly Button buttonSearch = new() { Name = "Find group", Style = Buttons.Round, Icon = "icons/search" };
}

/// <summary>Searches groups, and opens the one that the player chooses.</summary>
public sealed class TabSocialGroupSearch : BaseTab
{
    readonly GroupSearch window;
    readonly LongList<ApiSocialGroup> found;
    string wanted = "";

    /// <param name="open">Opens a group's window.</param>
    public TabSocialGroupSearch(GroupSearch window, MasterWorkerSocialApi social, Action<ApiSocialGroupList> open) : base(window)
    {
        this.window = window;
        found = new(window.Results, Ask, static note => note.Empty("چنین گروهی نیست", "خودت بسازش!"));
        window.Results.Bind = (line, group) =>
        {
            var mine = social.Groups.GetValueOrDefault(group.Id)?.Stat ?? EnumGroupStat.None;
            line.Show(group, mine);
            if (mine == EnumGroupStat.None && group.Open) line.Chip = "در باز است";
            line.Pressed = () => open(new(group, (int)mine));
        };
        window.buttonSearch.Pressed = Search;
        window.inputFieldSearch.Submitted = _ => Search();
        window.inputFieldSearch.TextChanged = text =>
        {
            if (text.Length == 0 && wanted.Length > 0) Search();
        };
    }

    async Task<(bool, ApiSocialGroup[], string)> Ask(string from)
    {
        var told = await VellApi.GetGroupList(wanted, from);
        return (told.Success, told.Groups, told.Cursor);
    }

    public override void Active()
    {
        // The space has always been part of this event's name.
        EventTracerExtensions.AddEvent(" Tap Search Group btn");
        (window.inputFieldSearch.Text, wanted) = ("", "");
        base.Active();
        window.Results.Show();
        found.Begin().Detach(window);
    }

    void Search()
    {
        wanted = window.inputFieldSearch.Text.Trim();
        found.Clear();
        found.Begin().Detach(window);
    }

    /// <summary>Loads the list again after a group was closed.</summary>
    public void Refresh()
    {
        if (window.IsVisible) found.Begin().Detach(window);
    }

    /// <summary>Redraws the results after a group or the player's rank in one has changed.</summary>
    public void Draw() => window.Results.Lines.NotifyChanged();
}
