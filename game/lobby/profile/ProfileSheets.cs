namespace Tarnwick.Lobby;

/// <summary>Explains the points for good behaviour, and where the player stands among their bands.</summary>
public sealed class BehaviourView : LobbySheet
{
    readonly Image icon;
    readonly Label points;
    readonly Row bands;
    public readonly Button buttonClose;

    public BehaviourView() : this(
        new() { Size = new(84) }, new() { Style = Styles.Counter }, new() { Spacing = 12, Across = Across.Stretch },
        new("فهمیدم") { Name = "Close behaviour", Style = Buttons.Primary })
    {
    }

    BehaviourView(Image icon, Label points, Row bands, Button close) : base(
        "Behaviour", Title("اخلاقت سر میز"), new Row { Along = Along.Centre, Spacing = 20, Children = [icon, points] }, bands,
        new Label("هر بازی که کسی از تو نرنجد بالایش می‌برد، و هر گزارشی که داورها درست بدانند پایینش می‌آورد. بعضی کارها، مثل داوری، مال خوش‌اخلاق‌هاست.")
        {
            Style = Styles.Body, Side = TextSide.Centre,
        },
        close) =>
        (this.icon, this.points, this.bands, buttonClose, ClosedBy) = (icon, points, bands, close, close);

    /// <param name="mine">The band that the player's points lie in.</param>
    public void Tell(int bp, BPRangeData? mine, IEnumerable<BPRangeData> all)
    {
        (points.Text, points.Colour) = ($"{bp}", mine?.color);
        (icon.Picture, icon.Tint, icon.Active) = (mine?.icon, mine?.color ?? Colour.White, mine is not null);
        foreach (var old in bands.Children.ToArray()) old.DestroyNow();
        foreach (var band in all) bands.Add(new Column
        {
            Grow = 1, Spacing = 6, Across = Across.Centre,
            Style = Panels.Well with { Padding = new(8, 18), Border = band == mine ? new(band.color, 3) : default },
            Children =
            [
                new Image(band.icon) { Size = new(56), Tint = band.color },
                new Label($"{band.min} تا {band.max - 1}") { Style = Styles.Small with { Size = 28 }, Side = TextSide.Centre },
            ],
        });
    }
}

/// <summary>Tells what energy is good for, and what it isn't needed for.</summary>
public sealed class EnergyView : LobbySheet
{
    public readonly Button buttonClose;

    public EnergyView() : this(new("فهمیدم") { Name = "Close energy", Style = Buttons.Primary }) { }

    EnergyView(Button close) : base(
        "Energy", Title("انرژی"), new Image("icons/energy") { Size = new(0, 110), Tint = Palette.PomegranateLight },
        new Label("انرژی مال چرخ شانس است. برای نشستن سر میز لازمش نداری: هر چقدر دلت خواست بازی کن.") { Style = Styles.Body, Side = TextSide.Centre },
        close) => (buttonClose, ClosedBy) = (close, close);
}
