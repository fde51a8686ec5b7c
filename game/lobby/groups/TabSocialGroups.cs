namespace Tarnwick.Lobby;

/// <summary>The player's groups, each with its number of news.</summary>
public sealed class GroupsPage : LinesPage<ApiSocialGroupList>
{
    public GroupsPage() : base("Groups", "گروه‌ها", static () => new UiContentSymbol(SocialLine.PictureSize))
    {
        Foot.Add(textUserGroupCount);
        Foot.Add(new Row { Spacing = 20, Wraps = true, Across = Across.Stretch, Children = [buttonShowSearchGroupView, buttonShowCreateGroupView] });
    }

    public readonly Label textUserGroupCount = new() { Style = Styles.Small, Side = TextSide.Centre };
    public readonly Button
        buttonShowSearchGroupView = new("گروه پیدا کن") { Name = "Search groups", Style = Buttons.Quiet, Icon = "icons/search", Grow = 1 },
        buttonShowCreateGroupView = new("گروه بساز") { Name = "Create group", Style = Buttons.Primary, Icon = "icons/plus", Grow = 1 };
}

/// <summary>Windows about groups, besides the page with the player's own.</summary>
public sealed class GroupViews
{
    public GroupSearch Search { get; } = new();
    public GroupForm Form { get; } = new();
    public GroupRules Rules { get; } = new();
    public SymbolPicker Symbols { get; } = new();
    public GroupDoor Door { get; } = new();
    public UiContentUpgradeGroup Upgrade { get; } = new();
    public GroupPicker Picker { get; } = new();

    public IReadOnlyList<View> All => [Search, Form, Rules, Symbols, Door, Upgrade, Picker];
}

/// <summary>Lists the player's groups, and opens them, the search, or the form for a new one.</summary>
public sealed class TabSocialGroups : BaseTab
{
    readonly GroupsPage page;
    readonly MasterWorkerSocialApi social;
    readonly GroupWindows windows;
    readonly TabSocialGroupSearch search;
    readonly GroupPicker picker;

    public TabSocialGroups(GroupsPage page, GroupViews views, MasterWorkerSocialApi social, TabSocialChats chats, Component owner) : base(page)
    {
        this.page = page;
        this.social = social;
        Requests = new(views.Upgrade, owner);
        var form = new TabSocialGroupCreate(views.Form, views.Rules, Requests);
        windows = new(social, chats, Requests, form, new(views.Door, Requests));
        search = new(views.Search, social, windows.Open);
        Requests.Closed = search.Refresh;
        page.Bind = (line, known) =>
        {
            line.Show(known.Group, known.Stat);
            line.News = social.NewsOf(known.Group.Id);
            line.Pressed = () => Open(known);
        };
        page.buttonShowSearchGroupView.Pressed = search.Active;
        page.buttonShowCreateGroupView.Pressed = () =>
        {
            EventTracerExtensions.AddEvent("Tap Create new Group btn");
            if (social.Groups.Count < social.GroupMaxCount) form.Create();
            else Popups.Tell("Social", "LimitedMaxGroupCount").Detach(page);
        };
        picker = views.Picker;
    }

    public GroupRequests Requests { get; }

    public void Listen(Component owner)
    {
        windows.Listen(owner);
        MasterBroadcast.SubscripBroadcast(owner, (SocialGroupUserSyncedEvent _) => search.Draw());
        MasterJobManager.SubscriptJob(owner, async (MasterJobSocialHudShowGroup job) =>
        {
            if (!await new Gates(FeatureName.ENTER_SOCIAL, ReportJobName.LIMIT_ACCESS_SOCIAL_FEATURE).Pass()) return;
            social.Restart();
            Open(job.Group);
        });
        MasterJobManager.SubscriptJob(owner, (MasterJobSocialHudShowAndHideCustomGroups job) =>
        {
            if (job.Show) picker.Ask(job.Title, job.GroupLists, job.SelectedGroupId, job.OnConfirmGroupCallback);
            else picker.Hide();
        });
    }

    /// <summary>Opens a group from another screen's data, which may be old and doesn't include this player's rank.</summary>
    public void Open(ApiSocialGroupList known) =>
        windows.Open(social.Groups.GetValueOrDefault(known.Group.Id) ?? known with { State = (int)EnumGroupStat.None });

    public override void Active()
    {
        base.Active();
        Draw();
    }

    public void Draw()
    {
        (page.textUserGroupCount.Text, page.textUserGroupCount.Active) = ($"{social.Groups.Count} گروه از {social.GroupMaxCount}", social.IsCurrent);
        page.Show([.. social.Groups.Values], note => social.Explain(note, "هنوز گروهی نداری", "با دوستانت یکی بساز، یا گروهی پیدا کن و در بزن."));
    }
}
