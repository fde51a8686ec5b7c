namespace Tarnwick.Lobby;

/// <summary>The rules for players, and which of their data are stored.</summary>
public sealed class HouseRules : LobbyWindow
{
    public HouseRules() : base("Rules of the house", "قانون‌های قهوه‌خانه")
    {
        Attendant = Attendants.Grandmother;
        Body.Add(new ScrollView
        {
            Anchor = Anchor.Fill,
            Children =
            [
                new Column
                {
                    Anchor = Anchor.AcrossTop, Inset = new(36, 28), Spacing = 24,
                    Children =
                    [
                        Rule("سر میز", "با هم‌میزی‌هایت مثل مهمان خودت حرف بزن. دروغ گفتن کار مافیاست؛ بی‌احترامی کار هیچ‌کس نیست."),
                        Rule("بازی پاک", "نقشت را بیرون از بازی به کسی نگو و با کسی دست به یکی نکن."),
                        Rule("تا آخر بمان", "وسط بازی که بروی، همه‌ی میز لنگ می‌ماند."),
                        Rule("چه چیزی از تو می‌ماند", "اسم، جنسیت، سن، نتیجه‌ی بازی‌ها و پیام‌هایت به دوستان. شماره یا حساب گوگلت فقط اگر خودت بدهی، تا حسابت گم نشود."),
                        Rule("صدایت", "حرف‌های سر میز همان‌جا می‌ماند. فقط اگر کسی گزارشت بدهد، داورها همان نوبتت را می‌شنوند."),
                    ],
                },
            ],
        });
    }

    static Column Rule(string title, string text) => new()
    {
        Style = Panels.Card, Spacing = 12, Children = [new Label(title) { Style = Styles.Caption }, new Label(text) { Style = Styles.Body }],
    };
}
