namespace Tarnwick.Lobby;

public sealed class WheelWindow : LobbyWindow
{
    readonly Label tickets = new() { Style = Styles.Body with { Colour = Palette.CreamMuted }, Side = TextSide.Centre };

    public WheelWindow() : base("Wheel", "چرخ شانس")
    {
        Body.Add(Wheel);
        foreach (var part in new Widget[] { tickets, Spin, Free }) Foot.Add(part);
    }

    public Wheel Wheel { get; } = new();
    public Button Spin { get; } = new("بچرخان") { Name = "Spin", Style = LobbyLooks.Great, Icon = "icons/wheel" };
    public Button Free { get; } = new("یک بلیت هم مهمان ما") { Name = "Free ticket", Style = Buttons.Quiet, Icon = "icons/play" };

    public Action<int>? TicketsChanged { get; set; }

    public int Tickets
    {
        set
        {
            tickets.Text = value > 0 ? $"{value} بلیت داری" : "بلیتی نمانده؛ فردا یکی دیگر می‌رسد.";
            TicketsChanged?.Invoke(value);
        }
    }
}
