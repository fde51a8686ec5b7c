namespace Tarnwick.Lobby;

/// <summary>A chat with a friend or a group. Messages have rising numbers, by which late, repeated and missed ones are put in order.</summary>
/// <param name="kind">Kind of the target.</param>
/// <param name="target">Id of the other player or the group.</param>
public sealed class TabDirectChatMessages(ChatPage page, ChannelType kind, string target) : BaseTab(page)
{
    /// <summary>With fewer messages, the button to the newest one is hidden.</summary>
    const int FewMessages = 20;
    const float NearNewest = .15f;

    const double Minute = 60, RetryPause = 5;

    string cursor = "";
    bool mustJoin, isJoining, isReading, isSending, isShown;

    /// <summary>All messages up to this number are loaded. While isCertain is set, each new message is the next one.</summary>
    int loadedUpTo;
    bool isCertain;

    public ChannelType Kind => kind;

    /// <summary>Empty until the player was admitted.</summary>
    public string ChannelId { get; private set; } = "";

    static string Me => PublicData.Instance.dataHandler.Text(PublicDataKeys.UniqId);

    RecyclingList<ChannelMessage, Bubble> Messages => page.Messages;

    public override void Init()
    {
        page.Bind = Show;
        page.buttonSend.Pressed = () => Send().Detach(page);
        page.inputField.Submitted = _ => Send().Detach(page);
        page.buttonNewest.Pressed = () => Messages.BringIntoView(Messages.Count - 1, .3);
        Messages.StartNear.Add(() => ReadOlder().Detach(page));
        Messages.Moved.Add(at => page.buttonNewest.Active = at > NearNewest && Messages.Count > FewMessages);
        KeepTime().Detach(page);
    }

    /// <summary>Badges are removed when the chat is read, not when its window is only open.</summary>
    public override void Active()
    {
        base.Active();
        isShown = true;
        page.inputField.Focus();
        Join();
    }

    public override void InActive()
    {
        base.InActive();
        // A group's chat stays joined while its other pages are open.
        if (kind != ChannelType.Group) Leave();
    }

    /// <summary>Leaves the channel, so that the player gets notices again.</summary>
    public void Leave()
    {
        isShown = false;
        if (ChannelId.Length > 0) VellApi.LeaveChat(ChannelId).Detach(page);
        ChannelId = "";
    }

    /// <summary>Joins the channel, again after each reconnection.</summary>
    public void Join()
    {
        mustJoin = true;
        if (!isJoining) Do().Detach(page);

        async Task Do()
        {
            isJoining = true;
            while (mustJoin && isShown && !page.IsDestroyed)
            {
                mustJoin = false;
                if (await TryJoin() || page.IsDestroyed) continue;
                // A chat that already has messages shows no button to try again.
                await Wait.Seconds(RetryPause);
                mustJoin = true;
            }
            isJoining = false;
        }
    }

    /// <summary>Joins once. Returns false if it must be tried again automatically.</summary>
    async Task<bool> TryJoin()
    {
        isCertain = false;
        if (Messages.Count == 0) page.Note.Loading();
        var joined = await VellApi.JoinChat(kind, target);
        if (page.IsDestroyed) return true;
        if (joined.Success && !isShown)
        {
            VellApi.LeaveChat(joined.ChannelId).Detach(page);
            return true;
        }
        if (joined.Success || joined.ErrorCode is VellErrorCode.AccessDenied or VellErrorCode.AccessLimited) page.MayWrite = joined.MayWrite;
        if (joined.Success)
        {
            page.IsLost = false;
            ChannelId = joined.ChannelId;
            return await ReadNewest();
        }
        if (joined.ErrorCode == VellErrorCode.AccessDenied) page.Note.Empty("این‌جا دیگر حرف نمی‌رسد", "فقط با دوستان و گروه‌های خودت می‌شود گپ زد.");
        else if (joined.ErrorCode == VellErrorCode.AccessLimited)
        {
            if (Messages.Count == 0) page.Note.Empty("گپ فعلاً برایت بسته است", "");
            await SocialRefusals.Tell(joined.ErrorCode);
        }
        else if (Messages.Count == 0) page.Note.Offline(Join);
        else return false;
        return true;
    }

    async Task<bool> ReadNewest()
    {
        var read = await VellApi.GetChannelChatHistory(ChannelId);
        if (page.IsDestroyed) return true;
        if (!read.Success)
        {
            if (Messages.Count == 0) page.Note.Offline(Join);
            return Messages.Count == 0;
        }
        // More messages were missed than fit on one page: those between are loaded like older ones.
        var hasGap = loadedUpTo > 0 && read.Cursor.Length > 0 && read.Messages[^1].Id > loadedUpTo;
        if (hasGap) Messages.Remove(0, Enumerable.Range(0, Messages.Count).Count(at => Messages[at].Id <= loadedUpTo));
        if (loadedUpTo == 0 || hasGap) cursor = read.Cursor;
        foreach (var message in read.Messages.Reverse()) Put(message);
        loadedUpTo = Math.Max(loadedUpTo, read.Messages.FirstOrDefault()?.Id ?? 0);
        isCertain = true;
        ShowWhetherEmpty();
        return true;
    }

    async Task ReadOlder()
    {
        if (isReading || cursor.Length == 0 || ChannelId.Length == 0) return;
        isReading = true;
        var from = cursor;
        var read = await VellApi.GetChannelChatHistory(ChannelId, from);
        isReading = false;
        if (page.IsDestroyed || !read.Success || cursor != from) return;
        cursor = read.Cursor;
        Messages.Insert(0, [.. read.Messages.Reverse()], holdEnd: true);
    }

    /// <summary>Adds or updates a message; false if it belongs to another channel.</summary>
    public bool Hear(ChannelMessage message)
    {
        if (message.ChannelId != ChannelId || ChannelId.Length == 0) return false;
        Put(message);
        if (isCertain) loadedUpTo = Math.Max(loadedUpTo, message.Id);
        ShowWhetherEmpty();
        return true;
    }

    void Put(ChannelMessage message)
    {
        var at = Messages.Count;
        while (at > 0 && Messages[at - 1].Id > message.Id) at--;
        if (at > 0 && Messages[at - 1].Id == message.Id) Messages.Replace(at - 1, message);
        // Changes of messages that aren't loaded are ignored.
        else if (message.Code == 0) Messages.Insert(at, [message], holdEnd: true);
    }

    void ShowWhetherEmpty()
    {
        if (Messages.Count > 0) page.Note.Clear();
        else if (kind == ChannelType.Direct) page.Note.Empty("یک سلام، و یخ آب می‌شود.", "");
        else page.Note.Empty("هنوز کسی چیزی نگفته", "");
    }

    async Task Send()
    {
        var text = page.inputField.Text;
        if (isSending || ChannelId.Length == 0 || string.IsNullOrWhiteSpace(text) || !await Writing.IsShort(text)) return;
        isSending = true;
        // The input keeps the focus for the next message.
        page.inputField.Focus();
        page.inputField.Text = "";
        var sent = await VellApi.ChatSendMessage(ChannelId, text);
        isSending = false;
        if (page.IsDestroyed) return;
        if (sent is { Success: true, Message: { } message })
        {
            Put(message);
            ShowWhetherEmpty();
            Messages.BringIntoView(Messages.Count - 1, .2);
            return;
        }
        // Anything typed meanwhile is kept after it.
        page.inputField.Text = $"{text}{page.inputField.Text}";
        await SocialRefusals.Tell(sent.ErrorCode);
    }

    async Task KeepTime()
    {
        while (!page.IsDestroyed)
        {
            await Wait.Seconds(Minute);
            if (isShown) Messages.NotifyChanged(holdEnd: true);
        }
    }

    void Show(Bubble bubble, ChannelMessage message)
    {
        var isMine = message.SenderId == Me;
        switch (message.Model)
        {
            case ChannelMessage.Plain:
                bubble.Show(isMine ? Whose.Me : Whose.Other, message.Text, kind == ChannelType.Direct ? "" : message.SenderName, Ago.Text(message.At),
                    place => Offer(place, message, isMine).Detach(page));
                break;
            case ChannelMessage.Deleted:
                bubble.Show(Whose.House, "این پیام پاک شد.", "", "");
                break;
            default:
                bubble.Show(Whose.House, HouseNews.TextOf(message), "", "", emblem: Emblem?.Invoke() ?? "");
                break;
        }
    }

    async Task Delete(ChannelMessage message)
    {
        var answer = await VellApi.DeleteMessage(message.ChannelId, message.Id);
        if (!answer.Success && !page.IsDestroyed) await SocialRefusals.Tell(answer.ErrorCode);
    }

    /// <summary>Opens a message's actions. Only the services know whether the player may delete it.</summary>
    async Task Offer(Widget place, ChannelMessage message, bool isMine)
    {
        void Copy() => GameProcess.Current.The<Clipboard>().Text = message.Text;
        void Delete() => this.Delete(message).Detach(page);
        void Report() => OtherPlayer.OfferReport(message.SenderId, (int)ReportId.گفتو_گو_نامناسب, $"Social/{message.Id}").Detach(page);
        if (isMine) await Popups.Offer(place, "Social", "Message_List_Info-Mine", "", Copy, Delete);
        else if (MayDelete) await Popups.Offer(place, "Social", "Message_List_Info-Group", message.SenderName, Copy, Report, Delete);
        else await Popups.Offer(place, "Social", "Message_List_Info-Direct", message.SenderName, Copy, Report);
    }

    /// <summary>The group's emblem, for the game's messages.</summary>
    public Func<string>? Emblem { get; init; }

    /// <summary>Shows that the connection is lost, until the channel was joined again.</summary>
    public void ShowLost() => page.IsLost = true;

    /// <summary>Whether the player can delete others' messages, as leaders of a group can.</summary>
    public bool MayDelete { get; set; }
}
