namespace Tarnwick.Lobby;

/// <summary>The window for letters to the host, and other ways to contact him.</summary>
public sealed class SupportWindow : LobbyWindow
{
    public SupportWindow() : base("Support", "حرفی داری؟")
    {
        (Pages, Attendant) = ([Letters, Links], Attendants.Postman);
        foreach (var view in new View[] { Letter, Subjects, Stars }) Add(view);
    }

    public LettersPage Letters { get; } = new();
    public LinksPage Links { get; } = new();
    public LetterWindow Letter { get; } = new();
    public SubjectSheet Subjects { get; } = new();
    public StarsSheet Stars { get; } = new();
}

/// <summary>The player's letters, the newest first.</summary>
public sealed class LettersPage : LobbyPage
{
    public LettersPage() : base("Letters", "نامه‌ها")
    {
        Add(new ScrollView { Anchor = Anchor.Fill, Children = [transformConversationListParent.InReach()] });
        Add(Nothing);
        Foot.Add(buttonNewLetter);
    }

    public readonly Column transformConversationListParent = new() { Padding = new(36, 28), Spacing = 16 };
    public readonly Button buttonNewLetter = new("نامه‌ی تازه") { Name = "New letter", Icon = "icons/edit", Active = false };
    public readonly Note Nothing = new();
}

/// <summary>A letter in the list: its subject, its state, and the player's rating.</summary>
public sealed class UiContentConversation : Button
{
    public const string Closed = "بسته شده";
    const int MostStars = 5;

    readonly Label textTitle = new() { Style = Styles.Body with { Weight = 700 }, MaxLines = 1 }, textStatus = new() { Style = Styles.Small, MaxLines = 1 };
    readonly Image picture = new("icons/chat") { Size = new(72) };
    readonly Row gameObjectStars = new() { Spacing = 4 };

    public UiContentConversation(ConversationInfo letter, string title)
    {
        Name = $"Letter {letter.Id}";
        Along = Along.Start;
        Spacing = 22;
        Style = LobbyLooks.Line;
        (textTitle.Text, textStatus.Text) = (title, $"{letter.Status}، {Ago.On(letter.LastTicketSentAt)}");
        picture.Tint = letter.Status == Closed ? Palette.CreamMuted : Palette.SaffronLight;
        foreach (var star in Enumerable.Range(0, Math.Clamp(letter.Score, 0, MostStars)))
            gameObjectStars.Add(new Image("icons/star") { Size = new(36), Tint = Palette.SaffronLight });
        foreach (var part in new Widget[] { picture, new Column { Grow = 1, Children = [textTitle, textStatus] }, gameObjectStars }) Add(part);
    }
}

/// <summary>A letter with its answers, the newest at the bottom.</summary>
public sealed class LetterWindow : LobbyWindow
{
    public const int LongestText = 1000;

    readonly Row writing;

    public LetterWindow() : this(new Button("تمام شد") { Name = "Close letter", Style = Buttons.Quiet with { Padding = new(28, 16) } }) { }

    LetterWindow(Button close) : base("Letter", "", close)
    {
        (buttonClose, Attendant) = (close, Attendants.Postman);
        writing = new() { Spacing = 16, Across = Across.End, Children = [buttonFile, inputField, buttonSend] };
        Body.Add(new Column
        {
            Anchor = Anchor.Fill,
            Children =
            [
                new Panel { Grow = 1, Children = [Tickets, Note] },
                new Column { Padding = new(36, 20, 36, 32), Spacing = 20, Children = [textFile, textClosed, writing] },
            ],
        });
    }

    public readonly RecyclingList<TicketInfo, Bubble> Tickets = new(static () => new(), Show, "Letter lines")
    {
        Anchor = Anchor.Fill, Inset = new(36, 12), StartsAtBottom = true,
    };
    public readonly Button
        buttonClose, buttonSend = new() { Name = "Send letter", Style = Buttons.Send, Icon = "icons/send" },
        buttonFile = new() { Name = "Add file", Style = Buttons.Round, Icon = "icons/plus" };
    public readonly TextInput inputField = new()
    {
        Name = "Letter text", Placeholder = "بنویس…", Grow = 1, IsMultiLine = true, MaxSize = new(float.PositiveInfinity, 420),
    };
    readonly Label textFile = new() { Style = Styles.Small with { Colour = Palette.SaffronLight }, AsWritten = true, MaxLines = 1, Active = false };
    readonly Label textClosed = new("این نامه بسته شده. حرف تازه‌ای داری؟ نامه‌ی تازه بنویس.") { Style = Styles.Small, Side = TextSide.Centre };

    /// <summary>Name of the attachment. The button that added it also removes it.</summary>
    public string FileName
    {
        set
        {
            textFile.Text = value;
            textFile.Active = value.Length > 0;
            buttonFile.Icon = value.Length > 0 ? "icons/close" : "icons/plus";
        }
    }

    /// <param name="canWrite">Whether the letter is still open.</param>
    /// <param name="canClose">Whether the player can close it.</param>
    public void Allow(bool canWrite, bool canClose)
    {
        writing.Active = canWrite;
        textClosed.Active = !canWrite;
        buttonClose.Active = canClose;
    }

    static void Show(Bubble bubble, TicketInfo ticket) => bubble.Show(
        ticket.IsMine ? Whose.Me : Whose.Other, ticket.ContentText, "قهوه‌خانه",
        $"{Ago.On(ticket.SentAt)}{(ticket.ContentFileId.Length > 0 ? "، با پیوست" : "")}");
}

/// <summary>Asks for the subject of a letter. Some subjects are answered at once.</summary>
public sealed class SubjectSheet : LobbySheet
{
    readonly Column transformSubjectListParent = new() { Spacing = 16 };

    public SubjectSheet() : base("Letter subjects") =>
        Things = [Title("درباره‌ی چیست؟"), transformSubjectListParent, Close("No letter", "بی‌خیال", Buttons.Quiet)];

    public void Ask(IEnumerable<ConversationTitleInfo> subjects, Action<int> chosen)
    {
        transformSubjectListParent.DestroyChildrenNow();
        foreach (var subject in subjects)
            transformSubjectListParent.Add(subject.Response is { Length: > 0 } response
                ? new Column
                {
                    Style = Panels.Well,
                    Children = [new Label(subject.Title) { Style = Styles.Body with { Weight = 700 } }, new Label(response) { Style = Styles.Small }],
                }
                : new Button(subject.Title) { Name = $"Subject {subject.Id}", Style = Buttons.Quiet, Pressed = () => chosen(subject.Id) });
        Show();
    }
}

/// <summary>Asks for the player's rating before he closes a letter.</summary>
public sealed class StarsSheet : LobbySheet
{
    const int MostStars = 5;

    readonly Button[] stars;

    public StarsSheet() : base("Letter stars")
    {
        stars = [.. Enumerable.Range(1, MostStars).Select(count =>
            new Button { Name = $"Star {count}", Icon = "icons/star", Style = Buttons.Bare with { IconSize = 84 }, Pressed = () => Score = count })];
        Things =
        [
            Title("کمکت کردیم؟"), Text("هر چه ستاره بیشتر، راضی‌تر."), new Row { Along = Along.Centre, Spacing = 8, Children = stars },
            new Row { Spacing = 20, Across = Across.Stretch, Children = [buttonConfirm, Close("Keep letter", "هنوز نه", Buttons.Quiet, grow: 1)] },
        ];
    }

    public readonly Button buttonConfirm = new("نامه را ببند") { Name = "Rate letter", Style = Buttons.Primary, Grow = 1 };

    public int Score
    {
        get;
        set
        {
            field = value;
            foreach (var (at, star) in stars.Index())
                star.Style = Buttons.Bare with { IconSize = 84, Icon = at < value ? Palette.SaffronLight : Palette.Border };
        }
    }
}

/// <summary>Links to other web pages. Those that the backend doesn't know are hidden.</summary>
public sealed class LinksPage : LobbyPage
{
    readonly Column things = new() { Spacing = 20 };

    public LinksPage() : base("Links", "پیوندها")
    {
        Add(new ScrollView
        {
            Anchor = Anchor.Fill, Children = [new Column { Padding = new(36, 28), Spacing = 20, Children = [Tournament, things] }.InReach()],
        });
        Add(Nothing);
    }

    /// <summary>Hidden until the backend opens or announces the tournament.</summary>
    public readonly MenuButton Tournament = new("Tournament", "خبر مسابقه", "icons/trophy", LobbyLooks.ScreenButton)
    {
        Size = new(0, 180), Grow = 0, Active = false, Style = Panels.Card with { Padding = new(16) },
    };
    public readonly Note Nothing = new();

    public void Show(IEnumerable<Button> links)
    {
        things.DestroyChildrenNow();
        foreach (var link in links) things.Add(link);
        Nothing.Clear();
        if (things.Children.Count == 0 && !Tournament.Active) Nothing.Empty("پیوندی نیست", "هر حرفی داری همین‌جا برایمان بنویس.");
    }
}
