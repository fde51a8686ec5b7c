namespace Tarnwick.Lobby;

/// <summary>A group's page: its data, members and actions.</summary>
public sealed class UiContentGroupDetails : LinesPage<GroupUser>
{
    readonly UiContentSymbol contentSymbol = new(170);
    readonly Label textDescription = new() { Style = Styles.Small with { Colour = Palette.Cream }, AsWritten = true, MaxLines = 5 };
    readonly Label textCode = new() { Style = Styles.Small with { Colour = Palette.TurquoiseLight }, AsWritten = true };
    readonly Label textMemberCount = new() { Style = Styles.Small, Grow = 1 };
    readonly Label textWaiting = new("در زدی؛ همین که راهت بدهند، خبرت می‌کنیم.") { Style = Styles.Small, Side = TextSide.Centre };

    public UiContentGroupDetails() : base("Members", "عضوها")
    {
        Head.Active = true;
        buttonCopy.Add(textCode);
        Head.Add(new Row
        {
            Style = Panels.Card with { Padding = new(28) }, Spacing = 28, Inset = new(0, 8),
            Children =
            [
                contentSymbol,
                new Column
                {
                    Grow = 1, Spacing = 12,
                    Children =
                    [
                        textDescription, new Row { Spacing = 16, Children = [textMemberCount, buttonCopy] },
                        new Row { Spacing = 16, Wraps = true, Along = Along.Start, Children = [buttonUpgrade, buttonEdit] },
                    ],
                },
            ],
        });
        // A wide window is low, so the description leaves more room for the members.
        Head.Shaped((_, isWide) => textDescription.MaxLines = isWide ? 3 : 5);
        Head.Add(RequestsLine);
        Foot.Add(textWaiting);
        Foot.Add(buttonJoin);
        Foot.Add(buttonWithdraw);
    }

    /// <summary>Opens the requests to join.</summary>
    public SocialLine RequestsLine { get; } = new(new Panel
    {
        Anchor = Anchor.Fill, Style = new() { Fill = Palette.Saffron.Fade(.2f), Radius = 99 },
        Children = [new Image("icons/friends") { Size = new(60), Tint = Palette.SaffronLight }],
    })
    {
        Name = "Group requests",
    };

    public readonly Button
        buttonUpgrade = new("بزرگش کن") { Name = "Offer upgrade", Style = Buttons.Second with { Padding = new(28, 14) }, Icon = "icons/gem" },
        buttonEdit = new("ویرایش") { Name = "Edit group", Style = Buttons.Quiet with { Padding = new(28, 14) } },
        buttonCopy = new("کد")
        {
            Name = "Copy group code", Icon = "icons/copy", Spacing = 12,
            Style = Buttons.Bare with { Padding = new(12, 20), Text = Styles.Small with { Colour = Palette.TurquoiseLight } },
        },
        buttonJoin = new() { Name = "Join group", Style = Buttons.Primary },
        buttonWithdraw = new("پشیمان شدم") { Name = "Withdraw", Style = Buttons.Quiet };

    /// <param name="waiting">Number of requests to join, as far as the player may know it.</param>
    /// <param name="here">Members who have the group's chat open; 0 if unknown.</param>
    public void UpdateData(ApiSocialGroup group, EnumGroupStat mine, int waiting, int here)
    {
        contentSymbol.Json = group.AvatarUrl;
        textDescription.Text = group.Description;
        textDescription.Active = group.Description.Length > 0;
        textMemberCount.Text = here > 0 ? $"{GroupLines.SizeOf(group)} · {here} نفر این‌جا" : GroupLines.SizeOf(group);
        Waiting = waiting;
        textCode.Text = group.Id;
        buttonUpgrade.Active = buttonEdit.Active = mine <= EnumGroupStat.Admin;
        // Notices of requests go to those who led the group at that time, and end after some weeks: somebody may wait without one.
        (RequestsLine.Active, RequestsLine.Style) = (mine <= EnumGroupStat.Admin, waiting > 0 ? LobbyLooks.OwnLine : LobbyLooks.Line);
        (RequestsLine.Heading, RequestsLine.About) = waiting switch
        {
            0 => ("درخواست‌ها", "ببین کسی پشت در هست یا نه"),
            1 => ("1 نفر پشت در", "می‌خواهد به گروه بیاید"),
            _ => ($"{waiting} نفر پشت در", "می‌خواهند به گروه بیایند"),
        };
        textWaiting.Active = buttonWithdraw.Active = mine == EnumGroupStat.JoinRequest;
        (buttonJoin.Active, buttonJoin.Text) = (mine == EnumGroupStat.None, group.Open ? "من هم می‌آیم" : "بگذار بیایم");
        Foot.Active = mine > EnumGroupStat.Member;
    }
}
