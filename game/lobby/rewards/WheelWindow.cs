namespace Tarnwick.Lobby;

public sealed class WheelWindow : LobbyWindow
{
    readonly Label tickets = new() { Style = Styles.Body with { Colour = Palette.CreamMuted }, Side = TextSide.Centre };

    public WheelWindow() : this(new Button { Name = "Explain tickets", Style = Buttons.Round, Icon = "icons/question" }) { }

    WheelWindow(Button explain) : base("Wheel", "چرخ شانس", explain)
    {
        Attendant = Attendants.Captain;
        var explanation = new TicketsSheet();
        explain.Pressed = () =>
        {
            EventTracerExtensions.AddEvent("Tap Energy Info");
            explanation.Show();
        };
        Add(explanation);
        Body.Add(Wheel);
        Foot.Add(Turn = new() { Spacing = 20, Children = [tickets, Spin, Free] });
    }

    public Wheel Wheel { get; } = new();

    /// <summary>The player's tickets, and the buttons to turn the wheel.</summary>
    public Column Turn { get; }
    public Button Spin { get; } = new("بچرخان") { Name = "Spin", Style = LobbyLooks.MainButton with { IsMain = false }, Icon = "icons/wheel" };
    public Button Free { get; } = new("یک بلیت هم مهمان ما") { Name = "Free ticket", Style = Buttons.Quiet, Icon = "icons/play" };

    public Action<int>? TicketsChanged { get; set; }

    public int Tickets
    {
        set
        {
            tickets.Text = value > 0 ? $"{value} بلیت داری" : "بلیتی نمانده؛ هر چند ساعت یکی می‌رسد.";
            TicketsChanged?.Invoke(value);
        }
    }
}

/// <summary>Explains what tickets are for, and where they come from.</summary>
public sealed class TicketsSheet : LobbySheet
{
    public TicketsSheet() : base("Tickets")
    {
        Things =
        [
            Title("بلیت برای چیست؟"), Text("با هر بلیت یک بار چرخ را می‌چرخانی. هر چند ساعت یکی مهمان مایی؛ بعضی افتخارها هم بلیت می‌آورند."),
            Close("Close tickets", "بستن", Buttons.Quiet),
        ];
    }
}
