namespace Tarnwick.Lobby;

/// <summary>The calendar of daily gifts. Its last day stands below the others, because it brings the most.</summary>
public sealed class DailyWindow : LobbyWindow
{
    const float UsualHeight = 130, LastHeight = 190;

    readonly Grid days = new() { Columns = 3, Spacing = 16 };
    readonly Column last = new(), all;
    readonly Label resetText = new() { Style = Styles.Body with { Colour = Palette.CreamMuted }, Side = TextSide.Centre, MaxLines = 1, SmallestSize = 36 };

    public DailyWindow() : base("Daily", "هدیه‌ی هر روز")
    {
        Attendant = Attendants.Confectioner;
        Body.Add(new ScrollView
        {
            Anchor = Anchor.Fill,
            Children =
            [
                all = new Column { Padding = new(36, 28), Spacing = 20, Active = false, Children = [resetText.OnPlate(Along.Centre), days, last] }.InReach(),
            ],
        });
    }

    public bool IsFilled => all.Active;

    public void Show(GetDailyRewardsResponse calendar, Action<int> claim)
    {
        days.DestroyChildrenNow();
        last.DestroyChildrenNow();
        foreach (var day in calendar.Rewards)
        {
            var isLast = day == calendar.Rewards[^1];
            (isLast ? (Widget)last : days).Add(new UIContentDailyReward(day, calendar.LoginCountDay, isLast ? LastHeight : UsualHeight, () => claim(day.Day)));
        }
        resetText.Text = $"{calendar.Rewards.Length} روز پشت سر هم سر بزن. یک روز نیایی، از اول می‌شماریم.";
        all.Active = true;
    }
}
