namespace Tarnwick.Lobby;

/// <summary>Explains the behaviour points, with their ranges and the player's own.</summary>
public sealed class BehaviourView : LobbySheet
{
    readonly Image icon = new() { Size = new(84) };
    readonly Label points = new() { Style = Styles.Counter };
    readonly Row bands = new() { Spacing = 12, Across = Across.Stretch };

    public BehaviourView() : base("Behaviour")
    {
        Things =
        [
            Title("اخلاقت سر میز"), new Row { Along = Along.Centre, Spacing = 20, Children = [icon, points] }, bands,
            Text("هر بازی همگانی که کسی در آن از تو نرنجد، اخلاقت را بالا می‌برد؛ ترک بازی همگانی و هر گزارشی که درست باشد، پایینش می‌آورد. بعضی کارها، مثل داوری، مال خوش‌اخلاق‌هاست."),
            Close("Close behaviour", "بستن", Buttons.Quiet),
        ];
    }

    /// <param name="mine">The range of the player's points.</param>
    public void Tell(int bp, BPRangeData? mine, IEnumerable<BPRangeData> all)
    {
        (points.Text, points.Colour) = ($"{bp}", mine?.color);
        icon.Picture = mine?.icon;
        icon.Tint = mine?.color ?? Colour.White;
        icon.Active = mine is not null;
        bands.DestroyChildrenNow();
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
