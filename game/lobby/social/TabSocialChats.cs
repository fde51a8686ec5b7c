namespace Tarnwick.Lobby;

/// <summary>The open chats, one window each, and the minimised ones.</summary>
public sealed class TabSocialChats(MasterWorkerSocialApi social, SocialWindow window)
{
    readonly List<UiContentDirectChat> open = [];
    readonly Dictionary<UiContentDirectChat, UiContentMinimizedChat> minimisedChats = [];

    /// <summary>Number of unread messages in minimised group chats, for which there are no notices.</summary>
    readonly Dictionary<UiContentDirectChat, int> unseen = [];

    /// <summary>Canvas for minimised chats: above windows, below popups.</summary>
    public Canvas MinimisedCanvas { get; } = new("Chats") { Order = 15, KeepSafe = true };

    public void Listen(Component owner)
    {
        window.Shaped((_, _) => Share());
        window.Back.Pressed = () =>
        {
            window.Hide();
            // Chats that were open beside the list would otherwise fill the window, one after the other.
            foreach (var chat in open.Where(static chat => chat.IsVisible).ToArray()) Close(chat);
            Share();
        };
        MasterBroadcast.SubscripBroadcast(owner, (SocialMessageReceivedEvent said) => ShowMessage(said.Message));
        MasterBroadcast.SubscripBroadcast(owner, (SocialConnectedEvent _) =>
        {
            foreach (var channel in open.SelectMany(static chat => chat.Channels)) channel.Join();
        });
        MasterBroadcast.SubscripBroadcast(owner, (SocialDisconnectedEvent _) =>
        {
            foreach (var channel in open.SelectMany(static chat => chat.Channels)) channel.ShowLost();
        });
        // On another phone. Here he still reads.
        MasterBroadcast.SubscripBroadcast(owner, (SocialLeaveChatEvent left) =>
        {
            foreach (var channel in open.SelectMany(static chat => chat.Channels).Where(channel => channel.ChannelId == left.ChannelId)) channel.Join();
        });
        MasterBroadcast.SubscripBroadcast(owner, (SocialNotificationReceivedEvent told) => ShowNotification(told.Notification));
        MasterBroadcast.SubscripBroadcast(owner, (SocialChangedEvent _) =>
        {
            // Closes the chats of former friends.
            foreach (var chat in open.ToArray())
                if (chat.Channels is [{ Kind: ChannelType.Direct }] && social.IsConnected && !IsFriend(chat.TempId)) Close(chat);
            CountUnseen();
        });
    }

    /// <summary>At a table the player reads nothing, and wants notices.</summary>
    public void LeaveAll()
    {
        foreach (var channel in open.SelectMany(static chat => chat.Channels)) channel.Leave();
    }

    bool IsFriend(string who) => social.Friends.GetValueOrDefault(who) is { Relation: EnumFriendStatus.Friend };

    public void Open(Friend friend, FriendRequests requests)
    {
        Open(friend.UniqueId, () => Make(friend, requests));
        // Opening the chat removes the badge of a new friend.
        int[] seen = [.. social.Accepted(friend.UniqueId).Select(static notice => notice.Id)];
        if (seen.Length > 0) VellApi.DeleteNotifications(seen).Detach(friend);
    }

    static UiContentDirectChat Make(Friend friend, FriendRequests requests)
    {
        var page = new ChatPage("Messages", "گپ");
        var messages = new TabDirectChatMessages(page, ChannelType.Direct, friend.UniqueId);
        var chat = new UiContentDirectChat(
            friend.UniqueId, friend.DisplayName, size => new Face(size, Palette.Saffron) { Player = new(friend.UniqueId, friend.Gender, friend.Outfit) })
        {
            Pages = [page], Channels = [messages], Tabs = new(-1, init: true, messages),
        };
        chat.buttonOptions.Pressed = () => requests.Offer(chat.buttonOptions, friend);
        chat.buttonHead.Pressed = () => requests.ShowPage(friend.UniqueId).Detach(chat);
        return chat;
    }

    /// <summary>Brings a chat to the front, even if it was minimised.</summary>
    /// <param name="make">Creates the chat's window, if there is none yet.</param>
    public void Open(string id, Func<UiContentDirectChat> make)
    {
        if (open.Find(chat => chat.TempId == id) is not { } chat)
        {
            open.Add(chat = make());
            window.Parent!.Add(chat);
            chat.Back.Pressed = () => Close(chat);
            chat.buttonMinimize.Pressed = () => Minimise(chat);
        }
        if (minimisedChats.Remove(chat, out var head)) head.Destroy();
        unseen.Remove(chat);
        chat.Show();
        Share();
        chat.Tabs.ActiveTab(Math.Max(0, chat.Tabs.CurrentTab));
    }

    /// <summary>In a wide window, the list stays visible beside the chat.</summary>
    void Share()
    {
        var list = LobbyLooks.Readable.X;
        var areBoth = window.IsVisible && open.Exists(static chat => chat.IsVisible) && GameProcess.Current.The<Screen>().IsWide;
        foreach (var view in (View[])[window, window.GroupViews.Search]) view.Inset = areBoth ? new(window.Canvas!.Room.X - list, 0, 0, 0) : default;
        foreach (var chat in open) chat.Inset = areBoth ? new(0, 0, list, 0) : default;
    }

    void Minimise(UiContentDirectChat chat)
    {
        chat.Hide();
        Share();
        // A minimised group chat keeps receiving and counting messages; for other chats, the services send notices.
        foreach (var channel in chat.Channels)
            if (channel.Kind != ChannelType.Group) channel.Leave();
        var slot = Enumerable.Range(0, minimisedChats.Count + 1).Except(minimisedChats.Values.Select(static head => head.Slot)).First();
        var head = minimisedChats[chat] = new(chat, slot) { Pressed = () => Open(chat.TempId, () => chat) };
        MinimisedCanvas.Add(head);
        CountUnseen();
    }

    void Close(UiContentDirectChat chat)
    {
        open.Remove(chat);
        Share();
        unseen.Remove(chat);
        if (minimisedChats.Remove(chat, out var head)) head.Destroy();
        foreach (var channel in chat.Channels) channel.Leave();
        Remove().Detach(chat);

        async Task Remove()
        {
            chat.Hide();
            await chat.Settled;
            chat.Destroy();
        }
    }

    public void Close(string id)
    {
        if (open.Find(chat => chat.TempId == id) is { } chat) Close(chat);
    }

    /// <summary>Shows messages from other chats while one is open.</summary>
    void ShowNotification(SocialNotice notice)
    {
        if (notice.IsOfChat && open.FindLast(static chat => chat.IsVisible) is { } read)
            Toast.Say(read, notice.Code == EnumNotificationCode.DirectMessageReceived
                ? $"پیام تازه از {notice.SenderName}" : $"اعلان تازه در «{notice.AboutName}»");
    }

    void ShowMessage(ChannelMessage message)
    {
        if (open.Find(chat => chat.Channels.Any(channel => channel.Hear(message))) is not { } chat || !minimisedChats.ContainsKey(chat) || message.Code != 0) return;
        unseen[chat] = unseen.GetValueOrDefault(chat) + 1;
        CountUnseen();
    }

    void CountUnseen()
    {
        foreach (var (chat, head) in minimisedChats) head.Unseen = unseen.GetValueOrDefault(chat) + social.Unread(chat.TempId);
    }
}
