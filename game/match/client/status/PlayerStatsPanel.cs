namespace Tarnwick.Match.Client;

/// <summary>The phone's network and battery. Green is good, red is bad.</summary>
public sealed class PlayerStatsPanel : Row
{
    const int WorstWifi = 30;

    readonly Image imageWifi = new() { Size = new(40) };
    readonly Image imageBattery = new() { Size = new(44) };
    readonly Label textChargeBattery = new() { Style = Styles.Small with { Size = 30 } };

    public PlayerStatsPanel() : base("Phone")
    {
        Style = Panels.NamePlate with { Padding = new(20, 6) };
        Spacing = 10;
        Across = Across.Centre;
        Active = false;
        Children = [imageWifi, imageBattery, textChargeBattery];
    }

    /// <summary>0 is the best.</summary>
    public int Wifi
    {
        set => (imageWifi.Picture, imageWifi.Tint) = (value < WorstWifi ? "icons/wifi" : "icons/wifi-off", Grade(1 - value / (float)WorstWifi));
    }

    /// <summary>In percent; negative without a battery.</summary>
    public void Battery(int level, BatteryState state)
    {
        imageBattery.Active = textChargeBattery.Active = level >= 0;
        imageBattery.Picture = state == BatteryState.Charging ? "icons/battery-charging" : "icons/battery";
        imageBattery.Tint = Grade(level / 100f);
        textChargeBattery.Text = $"{level}٪";
    }

    static Colour Grade(float share) => Colour.Mix(Palette.PomegranateLight, Palette.Success, share);
}
