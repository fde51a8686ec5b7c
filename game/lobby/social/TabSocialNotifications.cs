namespace Tarnwick.Lobby;

/// <summary>The news, in which requests can be answered.</summary>
public sealed class TabSocialNotifications : BaseTab
{
    readonly MasterWorkerSocialApi social;
    readonly LinesPage<SocialNotice> page;
    readonly FriendRequests requests;
    readonly TabSocialGroups groups;
    readonly Button buttonClearAll = new("همه را خواندم") { Name = "Clear news", Style = Buttons.Quiet, Icon = "icons/check" };

    public TabSocialNotifications(LinesPage<SocialNotice> page, MasterWorkerSocialApi social, FriendRequests requests, TabSocialGroups groups) : base(page)
    {
        this.page = page;
        this.social = social;
        this.requests = requests;
        this.groups = groups;
        page.Foot.Add(buttonClearAll);
        page.Bind = Bind;
        buttonClearAll.Pressed = () => Delete([.. Shown.Where(static notice => !IsQuestion(notice))]);
    }

    /// <summary>The listed news, requests first.</summary>
    public IEnumerable<SocialNotice> Shown =>
        social.Notices.Values.Where(static notice => !notice.IsOfChat).OrderByDescending(IsQuestion).ThenByDescending(static notice => notice.At);

    /// <summary>Whether the notice is a request, which stays until it is answered.</summary>
    static bool IsQuestion(SocialNotice notice) => notice.Code is EnumNotificationCode.FriendRequestPending or EnumNotificationCode.JoinGroupRequestPending;

    public override void Active()
    {
        base.Active();
        Draw();
    }

    public void Draw()
    {
        SocialNotice[] shown = [.. Shown];
        buttonClearAll.Active = !Array.TrueForAll(shown, IsQuestion);
        page.Show(shown, note => social.Explain(note, "خبری نیست؛ چایت را بخور.", "هر وقت کسی سراغت را گرفت، همین‌جا می‌گوییم."));
    }

    void Bind(SocialLine line, SocialNotice notice)
    {
        line.ShowPlayer(notice.SenderId, notice.SenderGender, notice.SenderOutfit);
        line.Title = notice.SenderName;
        line.About = $"{Tell(notice).TrimEnd('.')} · {Ago.Text(notice.At)}";
        line.Pressed = () =>
        {
            if (!IsQuestion(notice) && social.Groups.GetValueOrDefault(notice.About) is { } group) groups.Open(group);
            else requests.ShowPage(notice.SenderId).Detach(page);
        };
        line.Tool = IsQuestion(notice) ? null : ("icons/close", _ => Delete([notice]));
        line.Answers = notice.Code switch
        {
            EnumNotificationCode.FriendRequestPending =>
                ("دوست شویم", () => requests.Ask("Accept", notice.SenderId), "نه، ممنون", () => requests.Ask("Reject", notice.SenderId)),
            EnumNotificationCode.JoinGroupRequestPending => ("بفرما تو", () => Answer("Accept", notice), "جا نداریم", () => Answer("Reject", notice)),
            _ => null,
        };
    }

    /// <summary>The notice's text. Names of groups are inserted unchanged.</summary>
    string Tell(SocialNotice notice)
    {
        // The same code means promoted or refused. If the services don't say which, the player's present rank tells.
        var isRefused = notice.Code == EnumNotificationCode.PromotedOrRefused
            && (notice.Content == "Refused" || notice.Content.Length == 0
                && social.Groups.GetValueOrDefault(notice.About) is not { Stat: <= EnumGroupStat.Admin });
        return ExtLocalizeInCodeSetting.GetText($"Notice {(int)notice.Code}{(isRefused ? " refused" : "")}").Replace("{Part_1}", notice.AboutName);
    }

    void Answer(string request, SocialNotice notice) => groups.Requests.Decide(request, notice.About, notice.SenderId);

    /// <summary>Deletes notices. They disappear from the list when the services confirm it.</summary>
    public void Delete(IReadOnlyCollection<SocialNotice> read)
    {
        if (read.Count > 0) VellApi.DeleteNotifications(read.Select(static notice => notice.Id)).Detach(page);
    }

    /// <summary>Deletes all notices, including those of unread messages.</summary>
    public void DeleteAll() => Delete([.. social.Notices.Values.Where(static notice => !IsQuestion(notice))]);
}
