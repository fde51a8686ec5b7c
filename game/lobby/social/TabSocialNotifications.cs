namespace Tarnwick.Lobby;

/// <summary>What has happened since the player last looked. Whoever waits for an answer gets it here.</summary>
public sealed class TabSocialNotifications : BaseTab
{
    readonly MasterWorkerSocialApi social;
    readonly LinesPage<SocialNotice> page;
    readonly FriendRequests requests;
    readonly TabSocialGroups groups;
    readonly Button buttonClearAll = new("همه را خواندم") { Name = "Clear news", Style = Buttons.Quiet, Icon = "icons/check" };

    public TabSocialNotifications(LinesPage<SocialNotice> page, MasterWorkerSocialApi social, FriendRequests requests, TabSocialGroups groups) : base(page)
    {
        (this.page, this.social, this.requests, this.groups) = (page, social, requests, groups);
        page.Foot.Add(buttonClearAll);
        page.Bind = Bind;
        buttonClearAll.Pressed = () => Delete([.. Shown.Where(static notice => !IsQuestion(notice))]);
    }

    /// <summary>Whoever waits for an answer stands first.</summary>
    public IEnumerable<SocialNotice> Shown => social.Notices.Values.Where(static notice => !notice.IsOfChat).OrderByDescending(IsQuestion).ThenByDescending(static notice => notice.At);

    /// <summary>Somebody waits for an answer: it isn't over because it was read.</summary>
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
        line.Look(notice.SenderId, notice.SenderGender, notice.SenderOutfit);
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

    /// <summary>What happened, by the number that the house has for it. A group's name is its founder's: it stands as he wrote it.</summary>
    string Tell(SocialNotice notice)
    {
        // The same number says both. Where the house doesn't tell which, what he is there now does.
        var isRefused = notice.Code == EnumNotificationCode.PromotedOrRefused
            && (notice.Content == "Refused" || notice.Content.Length == 0 && social.Groups.GetValueOrDefault(notice.About) is not { Stat: <= EnumGroupStat.Admin });
        return ExtLocalizeInCodeSetting.GetText($"Notice {(int)notice.Code}{(isRefused ? " refused" : "")}").Replace("{Part_1}", notice.AboutName);
    }

    void Answer(string request, SocialNotice notice) => groups.Requests.Decide(request, notice.About, notice.SenderId);

    /// <summary>They go from the list when the house tells that they are gone.</summary>
    public void Delete(IReadOnlyCollection<SocialNotice> read)
    {
        if (read.Count > 0) VellApi.DeleteNotifications(read.Select(static notice => notice.Id)).Detach(page);
    }

    /// <summary>Also the marks of what was written and announced.</summary>
    public void DeleteAll() => Delete([.. social.Notices.Values.Where(static notice => !IsQuestion(notice))]);
}
