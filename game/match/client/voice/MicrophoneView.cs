namespace Tarnwick.Match.Client;

public enum MicrophoneState { Missing, Closed, Open }

/// <summary>The player's own microphone: whether the others hear him, and how loud he is.</summary>
public sealed class MicrophoneView : Panel
{
    /// <summary>Number of levels shown. With more, the screen would be redrawn all the time.</summary>
    const int Steps = 6;

    static readonly PanelStyle closed = new() { Fill = Palette.SurfaceSunken.Fade(.8f), Border = new(Palette.Border, 3), Radius = 99 };
    static readonly PanelStyle open = closed with { Fill = Palette.TurquoiseDeep, Border = new(Palette.TurquoiseLight, 4) };

    readonly Image ground = new("icons/microphone-off") { Size = new(56), Tint = Palette.CreamMuted };
    readonly Image level = new("icons/microphone") { Size = new(56), Tint = Palette.SaffronLight, FillWay = FillWay.FromBottom, Fill = 0 };

    public MicrophoneView() : base("Microphone")
    {
        Size = new(88);
        Style = closed;
        Children = [ground, level];
    }

    public MicrophoneState State
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Style = value == MicrophoneState.Open ? open : closed;
            ground.Picture = value == MicrophoneState.Open ? "icons/microphone" : "icons/microphone-off";
            ground.Tint = value switch
            {
                MicrophoneState.Open => Palette.Cream,
                MicrophoneState.Closed => Palette.CreamMuted,
                _ => Palette.PomegranateLight,
            };
        }
    } = MicrophoneState.Closed;

    /// <summary>From 0 to 1, as measured by the microphone.</summary>
    public float Level
    {
        // Logarithmic, like hearing. Voices are shown down to 50 dB below the maximum.
        set => level.Fill = State == MicrophoneState.Open && value > 0 ? MathF.Round((1 + MathF.Log10(value) * 20 / 50) * Steps) / Steps : 0;
    }
}
