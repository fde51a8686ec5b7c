namespace Tarnwick.Lobby;

/// <summary>The achievements, those with a waiting reward first.</summary>
public sealed class AchievementsWindow : LobbyWindow
{
    readonly Lanes rows = new() { Padding = new(36, 28), Spacing = 16 };

    public AchievementsWindow() : base("Achievements", "افتخارها")
    {
        (Attendant, Body.MaxSize) = (Attendants.Singer, LobbyLooks.Spread);
        Body.Add(new ScrollView { Anchor = Anchor.Fill, Children = [rows] });
    }

    public void Show(IEnumerable<RewardInfo> achievements, Action<RewardInfo> take)
    {
        rows.DestroyChildrenNow();
        foreach (var one in achievements.OrderBy(static one => one.IsClaimable ? 0 : one.Claimed ? 2 : 1)) rows.Add(new UiContentAchievement(one, () => take(one)));
    }
}

/// <summary>An achievement with the player's progress and its reward.</summary>
public sealed class UiContentAchievement : Column
{
    public UiContentAchievement(RewardInfo info, Action take)
    {
        (Name, Spacing) = ($"Achievement {info.Id}", 16);
        Style = (info.IsClaimable ? LobbyLooks.OwnLine : Panels.Card) with { Padding = new(32, 24) };
        Children =
        [
            new Row
            {
                Spacing = 24,
                Children =
                [
                    new Column
                    {
                        Grow = 1, Spacing = 4,
                        Children =
                        [
                            new Label(info.Title) { Style = Styles.Body with { Weight = 700, Colour = info.Claimed ? Palette.CreamMuted : Palette.Cream } },
                            new Label(info.Description) { Style = Styles.Small },
                        ],
                    },
                    info.Claimed ? new Image("icons/check") { Size = new(56), Tint = Palette.Success }
                        : new Row { Spacing = 8, Children = [.. info.Rewards.SelectMany(Prize)] },
                    new Button("بردار") { Name = $"Take {info.Id}", Style = Buttons.Primary, Pressed = take, Active = info.IsClaimable },
                ],
            },
            new Progress(info) { Active = !info.AchievementComplete },
        ];
    }

    static Widget[] Prize(AchievementReward reward) =>
    [
        new Label($"{reward.Value}") { Style = new(40, 700, Palette.Cream) },
        new Image(reward.Reward switch { "0" => "goods/gold", "1" => "goods/gem", _ => "goods/ticket" }) { Size = new(64) },
    ];

    /// <summary>The progress bar, from right to left.</summary>
    sealed class Progress : Row
    {
        public Progress(RewardInfo info)
        {
            Spacing = 20;
            Children =
            [
                new Track((float)info.CurPoints / info.MaxPoints) { Size = new(0, 16), Grow = 1 },
                new Label($"{info.CurPoints} از {info.MaxPoints}") { Style = Styles.Small },
            ];
        }
    }

    sealed class Track(float share) : Widget
    {
        protected override void Paint(Painter painter, System.Numerics.Vector2 size)
        {
            painter.Box(new(System.Numerics.Vector2.Zero, size), Palette.Border, size.Y / 2);
            if (share > 0) painter.Box(new(size.X * (1 - share), 0, size.X * share, size.Y), Palette.SaffronLight, size.Y / 2);
        }
    }
}
