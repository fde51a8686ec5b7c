namespace Tarnwick.Lobby;

/// <summary>Groups' windows. Members see the chat and announcements; others see the members and can ask to join.</summary>
public sealed class GroupWindows(MasterWorkerSocialApi social, TabSocialChats chats, GroupRequests requests, TabSocialGroupCreate form, GroupDoorTabs door)
{
    const string Announcements = "-Channel", News = "اعلان‌ها";

    readonly Dictionary<string, (UiContentDirectChat Window, TabDirectChatDetails Details)> opened = [];

    public void Listen(Component owner)
    {
        MasterBroadcast.SubscripBroadcast(owner, (SocialGroupUserSyncedEvent _) => Follow());
        MasterBroadcast.SubscripBroadcast(owner, (SocialChangedEvent _) =>
        {
            foreach (var (id, (window, details)) in opened)
            {
                details.Draw();
                if (window.Channels is [_, { Page: LobbyPage page }]) Mark(page, id);
            }
        });
        MasterBroadcast.SubscripBroadcast(owner, (SocialReceivedChannelPresenceEvent told) =>
        {
            foreach (var (id, (_, details)) in opened)
                if (told.Presence.ChannelId == $"{(int)ChannelType.Group}.{id}") details.UserPresenceChanged(told.Presence.Presences);
        });
    }

    public void Open(ApiSocialGroupList known)
    {
        chats.Open(known.Group.Id, () => Make(known));
        // Marks the group's notices as seen, except announcements, which have their own page, and requests, which still wait.
        SocialNotice[] seen =
            [
                .. social.Notices.Values.Where(notice =>
                    notice.About == known.Group.Id && notice is { IsOfChat: false, Code: not EnumNotificationCode.JoinGroupRequestPending }),
            ];
        if (seen.Length > 0) VellApi.DeleteNotifications(seen.Select(static notice => notice.Id)).Detach(known.Group.Id);
    }

    UiContentDirectChat Make(ApiSocialGroupList known)
    {
        var (id, isMember) = (known.Group.Id, Belongs(known.Stat));
        var page = new UiContentGroupDetails();
        var details = new TabDirectChatDetails(page, known, social, requests, form, door);
        ChatPage[] written = isMember ? [new("Messages", "گپ"), new("Shares", News)] : [];
        TabDirectChatMessages[] channels = isMember
            ? [new(written[0], ChannelType.Group, id) { Emblem = () => Emblem(known) }, new(written[1], ChannelType.Room, id + Announcements)]
            : [];
        foreach (var channel in channels) channel.MayDelete = Leads(known);
        if (isMember) Mark(written[1], id);
        var window = new UiContentDirectChat(id, known.Group.Name, size => new UiContentSymbol(size, Emblem(known)))
        {
            Pages = [.. written, page], Channels = channels, Tabs = new(-1, init: true, [.. channels, details]),
        };
        (window.buttonMinimize.Active, window.buttonOptions.Active) = (isMember, isMember);
        window.buttonOptions.Pressed = () => Offer(window.buttonOptions, id);
        window.buttonHead.Pressed = () => window.Tabs.ActiveTab(channels.Length);
        opened[id] = (window, details);
        return window;
    }

    /// <summary>The group's present emblem, which may have changed since.</summary>
    string Emblem(ApiSocialGroupList known) => social.Groups.GetValueOrDefault(known.Group.Id, known).Group.AvatarUrl;

    /// <summary>Shows on the page's button how many announcements are unread.</summary>
    void Mark(LobbyPage page, string id) => page.Opener.Text = social.Unread(id) is > 0 and var unread ? $"{News} · {unread}" : News;

    static bool Belongs(EnumGroupStat state) => state <= EnumGroupStat.Member;
    static bool Leads(ApiSocialGroupList known) => known.Stat <= EnumGroupStat.Admin;

    /// <summary>Opens the list of actions for the whole group.</summary>
    void Offer(Widget place, string id)
    {
        if (social.Groups.GetValueOrDefault(id) is not { } known) return;
        void ShowBanned() => door.Show(known, showsBanned: true);
        void Leave() => Popups.Ask("Social", "Leave Group Sure", () => requests.Leave(id).Detach(place), null).Detach(place);
        void Destroy() => Popups.Ask("Social", "Destroy-Group-Option", () => requests.Destroy(id).Detach(place), null).Detach(place);
        Popups.Offer(place, "Social", $"Group-Info-List-{known.Stat}", known.Group.Name, known.Stat switch
        {
            EnumGroupStat.SuperAdmin => [ShowBanned, Destroy],
            EnumGroupStat.Admin => [ShowBanned, Leave],
            _ => [Leave],
        }).Detach(place);
    }

    /// <summary>Follows changes of membership: opens the group's pages for new members, and closes them for former ones.</summary>
    void Follow()
    {
        foreach (var (id, (window, details)) in opened.ToArray())
        {
            var (known, before) = (social.Groups.GetValueOrDefault(id), details.Stat);
            if (window.IsDestroyed) opened.Remove(id);
            else if (Belongs(before) != Belongs(known?.Stat ?? EnumGroupStat.None))
            {
                var isSeen = window.IsVisible;
                opened.Remove(id);
                chats.Close(id);
                if (known is not null && isSeen) Open(known);
            }
            else
            {
                details.Learn(known);
                door.Refresh(id, known);
                if (known is null) continue;
                window.Title.Text = known.Group.Name;
                if (details.Stat == before) continue;
                foreach (var channel in window.Channels)
                {
                    channel.MayDelete = Leads(known);
                    // The services answer whether the player may write there.
                    channel.Join();
                }
            }
        }
    }
}
