using System.Globalization;

namespace Tarnwick.Devtools;

/// <summary>A long conversation in a list that has only rows for visible messages, and an input to continue it.</summary>
static class ChatPage
{
    static readonly Speech[] evening =
    [
        new("", "شب اول", ""),
        new("نگار", "سلام به همه 👋", "21:02"),
        new("Player_7!", "سلام! کسی صدای من را دارد؟", "21:02"),
        new(Speech.Me, "بله، واضح است.", "21:03"),
        new("استاد پیمان", "دوستان، من بازی قبل را از اول تا آخر نگاه کردم. به نظرم اشتباه شهر این بود که در روز دوم بدون هیچ دلیلی به دکتر رأی داد؛ "
            + "بعد از آن مافیا هر شب آزاد بود و ما فقط دور خودمان می‌چرخیدیم.", "21:05"),
        new("A_very_long_player_name_that_never_ends", "gg, بازی خوبی بود", "21:06"),
        new(Speech.Me, "موافقم. این بار اول حرف‌ها را بشنویم، بعد رأی بدهیم.\nهر کس نقش دارد عجله نکند.", "21:07"),
        new("", "روز اول", ""),
        new("بانوی قهوه‌خانه", "چای تازه دم گذاشتم ☕", "21:11"),
        new("نگار", "من به شماره‌ی ۳ و ۸ شک دارم، مخصوصاً ۸ که تمام شب ساکت بود.", "21:12"),
        new("Kaveh", "من؟! 😅", "21:12"),
        new(Speech.Me, "دفاع کن، 30 ثانیه وقت داری.", "21:13"),
    ];

    public static Widget Compose()
    {
        var list = new RecyclingList<Speech, SpeechRow>(static () => new(), static (row, speech) => row.Show(speech), "Speeches")
        {
            Grow = 1, Inset = new(0, 0, 0, 12), MaxSize = LobbyLooks.Readable,
        };
        list.SetAll(Enumerable.Repeat(evening, 20).SelectMany(static e => e), holdEnd: true);
        var draft = new TextInput { Name = "Draft", Placeholder = "چیزی بنویسید", MaxLength = 400, Grow = 1 };
        void Send(string text)
        {
            if (string.IsNullOrWhiteSpace(text)) return;
            list.AddAtEnd(new(Speech.Me, text.Trim(), GameProcess.Current.Date.ToString("HH:mm", CultureInfo.InvariantCulture)), holdEnd: true);
            list.BringIntoView(list.Count - 1, .25);
            draft.Text = "";
        }
        draft.Submitted = Send;
        return new Column
        {
            Anchor = Anchor.Fill,
            Children =
            [
                list,
                GalleryPage.Bar(new(36, 20),
                    draft, new Button { Name = "Send", Style = Buttons.Send, Icon = "icons/send", Pressed = () => Send(draft.Text) }),
            ],
        };
    }

    /// <summary>A message; without a name it is a heading.</summary>
    readonly record struct Speech(string Name, string Text, string Time)
    {
        public const string Me = "من";
    }

    sealed class SpeechRow : Row
    {
        static readonly Colour[] colours = [Palette.TurquoiseLight, Palette.SaffronLight, Palette.PomegranateLight, Palette.Success];

        readonly Label initial = new() { Style = Styles.Button };
        readonly Label name = new() { Style = Styles.NamePlate, AsWritten = true, MaxLines = 1 };
        readonly Label text = new() { Style = Styles.Body };
        readonly Label time = new() { Style = Styles.Small with { Size = 28, Colour = Palette.Cream.Fade(.75f) }, Side = TextSide.End };
        readonly Panel face;
        readonly Column bubble;

        public SpeechRow()
        {
            Inset = new(36, 10);
            Spacing = 16;
            Across = Across.End;
            Children =
            [
                face = new Panel { Size = new(84), Children = [initial] },
                bubble = new Column { MaxSize = new(780, float.PositiveInfinity), Spacing = 4, Children = [name, text, time] },
            ];
        }

        public void Show(Speech speech)
        {
            var (isMine, isHeadline) = (speech.Name == Speech.Me, speech.Name.Length == 0);
            var colour = colours[speech.Name.Length % colours.Length];
            name.Text = speech.Name;
            name.Colour = colour;
            text.Text = speech.Text;
            time.Text = speech.Time;
            initial.Text = isHeadline ? "" : speech.Name[..1];
            face.Style = new() { Fill = colour, Radius = 99 };
            face.Active = name.Active = !isMine && !isHeadline;
            time.Active = !isHeadline;
            bubble.Style = isHeadline ? Panels.Chip : isMine ? Panels.OwnSpeech : Panels.Speech;
            Along = isHeadline ? Along.Centre : isMine ? Along.End : Along.Start;
        }
    }
}
