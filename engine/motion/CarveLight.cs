namespace Tarnwick.Engine;

/// <summary>Changes a picture's brightness along a curve, and its colour. For lamps that light up or flicker.</summary>
public sealed class CarveLight : Component, IUpdated
{
    double start;
    Colour own;

    /// <summary>Brightness from 0 to 1 by the share of the time.</summary>
    public Func<float, float> lightCurve { get; init; } = Ease.InOut;
    public Func<float, Colour> lightColor { get; init; } = static _ => Colour.White;

    /// <summary>Seconds for the whole curve.</summary>
    public double graphTimeMultiplier { get; init; } = 1;
    public float graphIntensityMultiplier { get; init; } = 1;
    public bool isLoop { get; init; }

    Colour Light
    {
        get => Object switch { Image image => image.Tint, Sprite sprite => sprite.Tint, _ => Colour.White };
        set
        {
            if (Object is Image image) image.Tint = value;
            else if (Object is Sprite sprite) sprite.Tint = value;
        }
    }

    protected internal override void OnCreated() => own = Light;

    /// <summary>The colour to which the curve and its colours are applied.</summary>
    public void SetStartColor(Colour colour) => own = colour;

    protected internal override void OnEnabled()
    {
        start = Process.Time;
        Shine(0);
    }

    void IUpdated.Update()
    {
        var share = (Process.Time - start) / graphTimeMultiplier;
        if (share >= 1)
        {
            if (isLoop) start = Process.Time;
            // The last brightness stays.
            else if (start < double.PositiveInfinity) (start, share) = (double.PositiveInfinity, 1);
        }
        if (share >= 0) Shine((float)Math.Min(share, 1));
    }

    void Shine(float share)
    {
        var colour = lightColor(share);
        Light = new Colour(Of(own.Red, colour.Red), Of(own.Green, colour.Green), Of(own.Blue, colour.Blue), Of(own.Alpha, colour.Alpha))
            .Fade(lightCurve(share) * graphIntensityMultiplier);

        static byte Of(byte one, byte other) => (byte)(one * other / 255);
    }
}
