namespace Tarnwick.Devtools;

/// <summary>Players' names around the table by day and by night, with the time left to speak.</summary>
static class TablePage
{
    static readonly string[] names =
    [
        "علیرضا", "مهسا شب‌زنده‌دار", "Player_7!", "استاد پیمان", "A_very_long_player_name_that_never_ends", "نگار",
        "Kaveh", "بانوی قهوه‌خانه‌ی سر کوچه", "سارا ۲۰۲۴", "دکتر رستگار", "Zoë", "امیرحسین",
    ];

    public static Widget Compose() => new Panel { Offset = new(0, 420), Children = [new Timer(), .. names.Select(Seat)] };

    static Widget Seat(string name, int place)
    {
        var angle = (place + .5f) / names.Length * MathF.Tau;
        var side = MathF.Sin(angle);
        return new Row
        {
            Style = Panels.NamePlate,
            Spacing = 12,
            MaxSize = new(330, float.PositiveInfinity),
            // At the sides, a long name extends towards the table.
            Offset = new(-520 * side, -560 * MathF.Cos(angle)),
            Pivot = new(.5f - side / 2, .5f),
            Children =
            [
                new Label($"{place + 1}") { Style = Styles.NamePlate with { Colour = Palette.SaffronLight } },
                new Label(name) { Style = Styles.NamePlate, AsWritten = true, MaxLines = 1, Grow = 1 },
            ],
        };
    }

    /// <summary>A rosette that empties with the seconds, and starts again.</summary>
    sealed class Timer : Panel
    {
        const int Seconds = 30;

        readonly Image left = new("ornament/shamseh") { Anchor = Anchor.Fill, Tint = Palette.Saffron, FillWay = FillWay.Clockwise };
        readonly Label count = new() { Style = Styles.Counter };

        public Timer()
        {
            (Size, Offset) = (new(420), new(0, -60));
            Children =
            [
                new Image("ornament/shamseh") { Anchor = Anchor.Fill, Tint = Palette.Border }, left,
                new Panel { Style = Panels.NamePlate, Size = new(190), Children = [count] },
            ];
            Components = [new Beat(this)];
        }

        void Show(int seconds)
        {
            count.Text = $"{seconds}";
            left.Animate(nameof(left.Fill), left.Fill, (float)seconds / Seconds, .25, share => left.Fill = share);
        }

        sealed class Beat(Timer timer) : Component
        {
            protected override void OnEnabled() => Run(async me =>
            {
                for (var left = Seconds; ; left = left > 0 ? left - 1 : Seconds)
                {
                    timer.Show(left);
                    await me.Seconds(1);
                }
            });
        }
    }
}
