namespace Tarnwick.Lobby;

/// <param name="person">The figure that recommends it, by its id.</param>
public sealed record Poster(string person, string title, string text);

/// <summary>Shows an advertisement for the game itself. It can be closed once there was time to read it.</summary>
public sealed class PosterView : View
{
    readonly DressedImage figure = new(520);
    readonly Label title = new() { Style = Styles.Title, Side = TextSide.Centre };
    readonly Label text = new() { Style = Styles.Heading with { Weight = 500 }, Side = TextSide.Centre };

    public readonly Button
        buttonDone = new() { Name = "Seen", Style = Buttons.Primary, Size = new(600, 0) }, buttonClose = new("بی‌خیال") { Name = "Skip", Style = Buttons.Bare };

    public PosterView() : base("Poster")
    {
        Anchor = Anchor.Fill;
        Style = LobbyLooks.ScreenBackground;
        ClosedBy = buttonClose;
        Components = [new Uppermost()];
        Children =
        [
            new Column
            {
                Anchor = Anchor.AcrossMiddle, MaxSize = LobbyLooks.Readable, Inset = new(60, 0),
                Children =
                [
                    new Column
                    {
                        Style = Panels.Popup, Spacing = 36, Across = Across.Centre,
                        Children =
                        [
                            new Label("قهوه‌خانه پیشنهاد می‌کند") { Style = Styles.Caption }, figure, title,
                            new Image("ornament/divider") { Tint = Palette.Brass, Size = new(700, 40) }, text, buttonDone, buttonClose,
                        ],
                    },
                ],
            },
        ];
    }

    public void ShowPoster(Poster poster, OutfitCustom? person)
    {
        (title.Text, text.Text) = (poster.title, poster.text);
        if (person is not null) figure.Figure.Become(person);
    }

    /// <summary>Seconds until it can be closed.</summary>
    public int Seconds
    {
        set => (buttonDone.Text, buttonDone.Interactable) = value > 0 ? ($"{value} ثانیه‌ی دیگر", false) : ("خواندم، بده!", true);
    }
}
