using static Tarnwick.Devtools.GalleryPage;

namespace Tarnwick.Devtools;

/// <summary>Windows and popups above a page, and kinds of movement.</summary>
sealed class WindowPage
{
    readonly View popup = new("Popup") { Anchor = Anchor.Fill, Style = Panels.Curtain, Transition = Transition.Pop };
    readonly PopupManager popups;
    readonly View sheet = new("Sheet") { Anchor = Anchor.Fill, Style = Panels.Curtain, Transition = Transition.Rise };
    readonly View toast = new("Toast")
    {
        Anchor = Anchor.TopCentre, Offset = new(0, 180), Style = Panels.Toast, Transition = Transition.Rise with { From = new(0, -120) },
    };

    public WindowPage()
    {
        (popup.Escaped, sheet.Escaped) = (popup.Hide, sheet.Hide);
        popups = Question();
        popup.Add(popups);
        sheet.Add(Guests());
        toast.Add(new Label("نگار به بازی برگشت") { Style = Styles.Body });
    }

    public IEnumerable<View> Windows => [popup, sheet, toast];

    public Widget Compose() => Scrolled(
        Card("می‌آیند و می‌روند",
            new Button("رأی نهایی") { Name = "OpenPopup", Pressed = Ask },
            Line(
                new Button("مهمان‌ها") { Name = "OpenSheet", Style = Buttons.Second, Grow = 1, Pressed = sheet.Show },
                new Button("خبر کوتاه") { Name = "OpenToast", Style = Buttons.Quiet, Grow = 1, Pressed = () => Announce().Detach(toast) })),
        Race());

    async Task Announce()
    {
        toast.Show();
        await Wait.Seconds(2);
        toast.Hide();
    }

    void Ask()
    {
        // A touch beside the popup isn't an answer.
        popups.ShowPopup(popup.Name, "رأی نهایی", "مهسا شب‌زنده‌دار با 5 رأی به دفاع رفت. او را از شهر بیرون می‌کنید؟", popup.Hide, closeInAction: true);
        popup.Show();
    }

    PopupManager Question()
    {
        var (title, message) = (new Label { Style = Styles.Title, Side = TextSide.Centre }, new Label { Style = Styles.Body, Side = TextSide.Centre });
        var beside = new Button { Anchor = Anchor.Fill, Style = new() };
        popup.Add(beside);
        popup.Add(new Column
        {
            Style = Panels.Popup, Size = new(860, 0), Spacing = 32, TouchPasses = false,
            Children =
            [
                title, new Image("ornament/divider") { Tint = Palette.Brass, Size = new(0, 40) }, message,
                Line(
                    new Button("بیرون برود") { Style = Buttons.Danger, Grow = 1, Pressed = popup.Hide },
                    new Button("بماند") { Name = "ClosePopup", Style = Buttons.Quiet, Grow = 1, Pressed = popup.Hide }),
            ],
        });
        var window = new PopupUiContent { popupTag = popup.Name, title = title, message = message, backgroundButton = beside };
        popup.Add(window);
        return new() { contents = [window] };
    }

    Column Guests() => new Column
    {
        MaxSize = LobbyLooks.Readable, Spacing = 28,
        Children =
        [
            new Label("مهمان‌های امشب") { Style = Styles.Heading },
            .. new[] { "استاد پیمان", "بانوی قهوه‌خانه", "Player_7!" }.Select(Guest),
            new Button("بستن") { Name = "CloseSheet", Style = Buttons.Quiet, Pressed = sheet.Hide },
        ],
    }.AsSheet();

    static Row Guest(string name) => new()
    {
        Style = Panels.Well, Spacing = 24,
        Children = [new Label(name) { Style = Styles.Body, AsWritten = true, Grow = 1 }, new Button("دعوت") { Style = Buttons.Bare }],
    };

    /// <summary>The same distance in the same time, with different curves.</summary>
    static Column Race()
    {
        Runner[] runners =
        [
            new("یکنواخت", Ease.Linear), new("نرم در آغاز", Ease.In), new("نرم در پایان", Ease.Out), new("نرم در هر دو", Ease.InOut), new("با جهش", Ease.Back),
        ];
        var start = 1f;
        return Card("پنج راه برای یک فنجان چای",
        [
            .. runners,
            new Button("ببر و بیاور")
            {
                Name = "Race",
                Style = Buttons.Second,
                Pressed = () =>
                {
                    foreach (var runner in runners) runner.Go(start, 1 - start);
                    start = 1 - start;
                },
            },
        ]);
    }

    sealed class Runner : Panel
    {
        readonly Func<float, float> ease;
        readonly Image glass = new("room/tea-glass") { Anchor = Anchor.MiddleRight, Size = new(80, 90) };

        public Runner(string name, Func<float, float> ease)
        {
            this.ease = ease;
            Style = Panels.Well;
            Size = new(0, 110);
            Children = [new Label(name) { Style = Styles.Small }, glass];
        }

        public void Go(float from, float to) => glass.Animate(nameof(Anchor), from, to, .8, at => glass.Anchor = Anchor.At(at, .5f), ease);
    }
}
