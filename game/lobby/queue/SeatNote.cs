namespace Tarnwick.Lobby;

/// <summary>Shows below a button what a seat costs, or that the tables can't be reached.</summary>
public sealed class SeatNote : Row
{
    const string Coin = "icons/coin";

    static readonly ButtonStyle linkStyle = Buttons.Bare with { Padding = new(16, 18), Text = Buttons.Bare.Text with { Size = 34 } };

    readonly Image icon = new() { Size = new(40) };
    readonly Label text = new() { Style = Styles.Small with { Colour = Palette.Cream }, KeepsLine = true };
    public readonly Button buttonReCheckAccess = new("دوباره امتحان کن") { Name = "Check again", Style = linkStyle };

    /// <summary>Opens the boosters, which make seats free for a while.</summary>
    readonly Button buttonBoosters = new("چای بخر، مهمان ما شو")
    {
        Name = "Boosters", Style = linkStyle,
        Pressed = static () => MasterJobManager.DoJob(new MasterJobGoGoGuider("Boosters")).Detach("Boosters"),
    };

    public SeatNote()
    {
        (Along, Spacing) = (Along.Centre, 12);
        Children = [icon, text, buttonReCheckAccess, buttonBoosters];
        Show();
    }

    /// <summary>The price in gold; 0 while unknown.</summary>
    public int Price { get; set { field = value; Show(); } }

    /// <summary>The text while the player's seats are free; empty when he pays.</summary>
    public string Guest { get; set { field = value; Show(); } } = "";

    /// <summary>The picture of the item that makes seats free; null while unknown.</summary>
    public string? GuestIcon { get; set { field = value; Show(); } }

    public bool IsSearching { get; set { field = value; Show(); } }
    public bool IsUnreachable { get; set { field = value; Show(); } }

    void Show()
    {
        (icon.Picture, text.Text) = this switch
        {
            { IsSearching: true } => ("icons/hourglass", "دنبال میزها می‌گردیم…"),
            { IsUnreachable: true } => ("icons/wifi-off", "به میزها نرسیدیم."),
            { Guest.Length: > 0 } => (GuestIcon ?? "icons/gift", Guest),
            { Price: > 0 } => (Coin, $"هر دست بازی {Price} سکه است"),
            _ => (null, ""),
        };
        var isCutOff = IsUnreachable && !IsSearching;
        icon.Active = icon.Picture is not null;
        // Pictures of goods keep their own colours.
        icon.Tint =
            isCutOff ? Palette.CreamMuted
            : icon.Picture is { } shown && shown == GuestIcon ? Colour.White
            : Palette.SaffronLight;
        buttonReCheckAccess.Active = isCutOff;
        buttonBoosters.Active = icon.Picture == Coin;
    }
}
