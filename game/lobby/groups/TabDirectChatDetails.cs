namespace Tarnwick.Lobby;

/// <summary>The details page of a group, kept up to date.</summary>
public sealed class TabDirectChatDetails : BaseTab
{
    readonly UiContentGroupDetails page;
    readonly MasterWorkerSocialApi social;
    readonly LongList<GroupUser> members;
    ApiSocialGroupList known;
    string[] presences = [];

    public TabDirectChatDetails(
        UiContentGroupDetails page, ApiSocialGroupList known, MasterWorkerSocialApi social, GroupRequests requests, TabSocialGroupCreate form,
        GroupDoorTabs door) : base(page)
    {
        this.page = page;
        this.known = known;
        this.social = social;
        var id = known.Group.Id;
        members = new(page, from => GroupLines.Members(id, EnumGroupStat.None, from),
            static note => note.Empty("این گروه دیگر نیست", "گروه‌های دیگر را ببین؛ جا زیاد است."));
        page.Bind = (line, member) =>
        {
            line.Show(member);
            var isHere = member.UniqueId == VellApi.UniqueId || presences.Contains(member.UniqueId);
            line.Mark =
                !IsMember ? null
                : isHere ? Palette.Success
                : Palette.CreamMuted;
            // A player has no actions for himself.
            line.TouchPasses = member.UniqueId == VellApi.UniqueId;
            line.Pressed = () => requests.Offer(line, Group, this.known.Stat, member);
        };
        page.buttonUpgrade.Pressed = () => requests.OfferUpgrade(Group).Detach(page);
        page.buttonEdit.Pressed = () => form.Edit(Group).Detach(page);
        page.buttonJoin.Pressed = () => requests.Join(id).Detach(page);
        page.buttonWithdraw.Pressed = () => requests.Leave(id).Detach(page);
        page.RequestsLine.Pressed = () => door.Show(this.known, showsBanned: false);
        page.buttonCopy.Pressed = () =>
        {
            GameProcess.Current.The<Clipboard>().Text = id;
            Toast.Say(page, "کد گروه کپی شد");
        };
    }

    public EnumGroupStat Stat => known.Stat;
    ApiSocialGroup Group => known.Group;
    bool IsMember => known.Stat <= EnumGroupStat.Member;

    public override void Active()
    {
        base.Active();
        Draw();
        members.Begin().Detach(page);
    }

    /// <summary>Updates the page after news about the group or the player's rank in it.</summary>
    /// <param name="news">Null if the player has no relation to the group.</param>
    public void Learn(ApiSocialGroupList? news)
    {
        known = news ?? known with { State = (int)EnumGroupStat.None };
        Draw();
        if (page.IsVisible) members.Begin().Detach(page);
    }

    /// <summary>Marks the members who have the group's chat open.</summary>
    public void UserPresenceChanged(string[] here)
    {
        presences = here;
        Draw();
        page.Lines.NotifyChanged();
    }

    /// <summary>The player himself counts as present, even while he is hidden.</summary>
    public void Draw() => page.UpdateData(
        Group, known.Stat, social.Notices.Values.Count(notice => notice.Code == EnumNotificationCode.JoinGroupRequestPending && notice.About == Group.Id),
        IsMember ? presences.Count(static who => who != VellApi.UniqueId) + 1 : 0);
}
