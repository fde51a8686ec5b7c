namespace Tarnwick.Lobby;

/// <summary>Sends the player's letters to the host, and shows the answers in the same place.</summary>
public sealed class MasterWorkerTicketingConversation(SupportWindow view) : MasterWorkerAsync
{
    const int MostStars = 5;

    /// <summary>Seconds between two checks for an answer.</summary>
    const double Pause = 10;

    const string Answered = "جواب آمد", Seen = "AnswersSeen";

    static readonly Dictionary<VellErrorCode, Refusal> refusals = new() { [VellErrorCode.TryLater] = new("TooManyLetters") { Group = "Lobby" } };

    readonly Errand errand = new(refusals);
    readonly Dictionary<int, string> _subjectIdToSubjectTitle = [];
    ConversationTitleInfo[] subjects = [];
    ConversationInfo[] conversations = [];

    /// <summary>Id of the open letter; null while the player writes a new one.</summary>
    int? conversationId;
    int titleId;
    object? follower;

    (byte[] Body, string Format)? file;

    /// <summary>Raised with the number of unread answers.</summary>
    public Signal<int> onAnsweredEvent { get; } = new();

    public override Task ActiveMasterWorker()
    {
        view.Letters.buttonNewLetter.Pressed = () => view.Subjects.Ask(subjects, OnTitleSelected);
        view.Letter.buttonSend.Pressed = () => Send().Detach(this);
        view.Letter.buttonFile.Pressed = () =>
        {
            if (file is null) ChooseFile().Detach(this);
            else TakeFile(null, "");
        };
        view.Letter.buttonClose.Pressed = () =>
        {
            view.Stars.Score = 0;
            view.Stars.Show();
        };
        view.Stars.buttonConfirm.Pressed = () => CloseConversation().Detach(this);
        if (VellApi.UniqueId.Length > 0) LoadAtStart().Detach(this);
        return Task.CompletedTask;
    }

    async Task LoadAtStart()
    {
        await Later.WhenDrawn();
        await SyncConversations();
    }

    public void Show() => view.Load(async () =>
    {
        if (subjects.Length > 0 || await VellApi.GetConversationTitles() is { Success: true } told && Init(told.Infos))
            return await VellApi.GetUserConversations();
        return new(false, VellErrorCode.PostFailed, []);
    }, answer =>
    {
        view.Letters.buttonNewLetter.Active = true;
        Draw(answer.Infos);
    }).Detach(this);

    bool Init(ConversationTitleInfo[] told)
    {
        subjects = told;
        foreach (var subject in told) _subjectIdToSubjectTitle[subject.Id] = subject.Title;
        return true;
    }

    /// <summary>Loads the list of letters; false if the old one stays.</summary>
    async Task<bool> SyncConversations()
    {
        if (await VellApi.GetUserConversations() is not { Success: true } answer || IsDestroyed) return false;
        Draw(answer.Infos);
        return true;
    }

    void Draw(ConversationInfo[] told)
    {
        conversations = told;
        var page = view.Letters;
        page.transformConversationListParent.DestroyChildrenNow();
        foreach (var letter in told)
            page.transformConversationListParent.Add(new UiContentConversation(letter, TitleOf(letter.TitleId))
            {
                Pressed = () => OnConversationSelected(letter.Id),
            });
        page.Nothing.Clear();
        if (told.Length == 0) page.Nothing.Empty("هنوز نامه‌ای ننوشته‌ای", "گیر کرده‌ای، یا حرفی داری؟ بنویس؛ جوابش همین‌جا می‌آید.");
        NoteSeen();
    }

    string TitleOf(int id) => _subjectIdToSubjectTitle.GetValueOrDefault(id, "موضوع دیگر");

    void NoteSeen()
    {
        var kept = Process.The<Preferences>();
        string[] answers = [.. conversations.Where(static letter => letter.Status == Answered)
            .Select(static letter => $"{letter.Id} {letter.LastTicketSentAt}")];
        if (view.IsVisible) kept.Set(Seen, string.Join(',', answers));
        onAnsweredEvent.Raise(answers.Except(kept.Get(Seen).Split(',')).Count());
    }

    // The open letter.

    ConversationInfo? Current => Array.Find(conversations, letter => letter.Id == conversationId);

    static bool CanSendMessage(ConversationInfo? letter) => letter is { Status: not UiContentConversation.Closed };

    bool CanOpenConversation(string text) => text.Length < LetterWindow.LongestText && (file?.Body.Length ?? 0) < TextRules.LargestFile;
    bool CanSendMessageToConversation(string text) =>
        text.Length <= LetterWindow.LongestText && (file?.Body.Length ?? 0) <= TextRules.LargestFile && CanSendMessage(Current);
    bool CanCloseConversation(int score) => score is >= 0 and <= MostStars && CanSendMessage(Current);

    void OnTitleSelected(int title)
    {
        view.Subjects.Hide();
        Open(null, title);
        view.Letter.Note.Empty(TitleOf(title), "هر چه می‌دانی بنویس: چه وقت شد، کجا شد، چه دیدی. عکس هم می‌توانی بفرستی.");
        view.Letter.inputField.Focus();
    }

    void OnConversationSelected(int id)
    {
        Open(id, Array.Find(conversations, letter => letter.Id == id)?.TitleId ?? 0);
        view.Letter.Load(() => VellApi.GetConversationTickets(id), answer => Draw(id, answer.Tickets)).Detach(this);
        Follow(id).Detach(this);
    }

    void Open(int? id, int title)
    {
        conversationId = id;
        titleId = title;
        view.Letter.Title.Text = TitleOf(title);
        view.Letter.inputField.Text = "";
        TakeFile(null, "");
        view.Letter.Tickets.Clear();
        view.Letter.Note.Clear();
        UpdateButtons();
        view.Letter.Show();
    }

    void UpdateButtons() => view.Letter.Allow(conversationId is null || CanSendMessage(Current), CanSendMessage(Current) && Current!.CanClose);

    void Draw(int id, TicketInfo[] tickets)
    {
        if (id != conversationId || tickets.Length == view.Letter.Tickets.Count) return;
        view.Letter.Note.Clear();
        view.Letter.Tickets.SetAll(tickets);
        view.Letter.Tickets.BringIntoView(tickets.Length - 1);
    }

    /// <summary>Checks for answers while the letter is open.</summary>
    async Task Follow(int id)
    {
        // A letter that was closed and quickly opened again must not be checked twice.
        var mine = follower = new();
        while (true)
        {
            await Wait.Seconds(Pause);
            if (IsDestroyed || mine != follower || conversationId != id || view.Letter.IsHidden || !CanSendMessage(Current)) return;
            await Refresh(id);
        }
    }

    async Task Refresh(int id)
    {
        // The list shows whether there is anything new.
        await SyncConversations();
        if (await VellApi.GetConversationTickets(id) is { Success: true } answer && !IsDestroyed) Draw(id, answer.Tickets);
        UpdateButtons();
    }

    async Task Send()
    {
        var text = view.Letter.inputField.Text.Trim();
        if (text.Length == 0) return;
        if (conversationId is { } id) await SendTicketToConversation(id, text);
        else await OpenConversation(text);
    }

    async Task OpenConversation(string text)
    {
        if (!CanOpenConversation(text)) await Popups.Tell("Lobby", "LetterTooLong");
        else if (await errand.Run(this, () => VellApi.StartConversation(titleId, text, file?.Body, file?.Format ?? "")))
        {
            // In a newly loaded list, the new letter comes first. In an old list, this would open the letter before.
            if (await SyncConversations() && conversations is [var mine, ..]) OnConversationSelected(mine.Id);
            else view.Letter.Hide();
        }
    }

    async Task SendTicketToConversation(int id, string text)
    {
        if (!CanSendMessageToConversation(text)) await Popups.Tell("Lobby", "LetterTooLong");
        else if (await errand.Run(this, () => VellApi.SendTicketToConversation(id, text, file?.Body, file?.Format ?? "")))
        {
            view.Letter.inputField.Text = "";
            TakeFile(null, "");
            await Refresh(id);
        }
    }

    async Task CloseConversation()
    {
        var score = view.Stars.Score;
        if (conversationId is not { } id || !CanCloseConversation(score)) return;
        if (!await errand.Run(this, () => VellApi.CloseConversation(id, score))) return;
        view.Stars.Hide();
        // Asking for the list again could fail, and the letter would look open.
        Draw([.. conversations.Select(letter => letter.Id == id ? letter with { Status = UiContentConversation.Closed, Score = score } : letter)]);
        UpdateButtons();
    }

    async Task ChooseFile()
    {
        try
        {
            if (await Process.The<Device>().ChooseFile() is not { } path || IsDestroyed) return;
            if (new FileInfo(path).Length is > 0 and < TextRules.LargestFile)
                TakeFile(await Process.Outside(() => File.ReadAllBytesAsync(path)), Path.GetFileName(path));
            else await Popups.Tell("Lobby", "FileTooLarge");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Process.Log.Warning("Support", $"The file can't be sent: {e.Message}");
            await Popups.Tell("Lobby", "FileNotTaken");
        }
    }

    void TakeFile(byte[]? body, string name)
    {
        file = body is null ? null : (body, Path.GetExtension(name).TrimStart('.'));
        view.Letter.FileName = name;
    }
}
