namespace Tarnwick.Devtools;

/// <summary>A recording in which each instrument starts at a given second, with the echo of a small room.</summary>
sealed class Take(double seconds, int seed)
{
    public const int Rate = 24000;

    /// <summary>Overtones of a drum's skin and of a glass, which aren't multiples of the basic tone.</summary>
    static readonly double[] skin = [1, 1.59, 2.14, 2.3, 2.65, 2.92], glass = [1, 2.32, 4.25, 5.1];

    readonly double[] samples = new double[(int)(seconds * Rate)];
    readonly Random random = new(seed);

    /// <summary>A note of the santur: three strings with slightly different tuning, struck by a light hammer.</summary>
    public void Santur(double at, double pitch, double force = 1, double rings = 1.6)
    {
        foreach (var cents in new[] { -2.5, 0, 3 }) Pluck(at, pitch * Math.Pow(2, cents / 1200), force / 3, rings, width: .16, place: .13);
    }

    /// <summary>A note of the setar: one string, plucked with the fingernail.</summary>
    public void Setar(double at, double pitch, double force = 1, double rings = .9) => Pluck(at, pitch, force, rings, width: .1, place: .21);

    /// <summary>A string is modelled as an echo that returns slightly duller each time.</summary>
    void Pluck(double at, double pitch, double force, double rings, double width, double place)
    {
        const double dullness = .22;
        var length = Rate / pitch - dullness;
        var whole = (int)(length - .3);
        // The part of the length that is less than a sample, as a filter that only delays.
        var rest = (1 - (length - whole)) / (1 + (length - whole));
        var loss = Math.Pow(.001, 1 / (pitch * rings));
        var line = new double[whole];
        for (var i = 0; i < whole; i++)
            line[i] = Stroke(i / length, width) - Stroke((i / length + 1 - place) % 1, width) + (random.NextDouble() - .5) * .06;
        double before = 0, into = 0, outOf = 0;
        var start = (int)(at * Rate);
        for (var i = start; i < samples.Length; i++)
        {
            var k = (i - start) % whole;
            var now = line[k];
            samples[i] += now * force * Math.Min(1, (i - start) / (Rate * .004));
            var dulled = loss * ((1 - dullness) * now + dullness * before);
            before = now;
            outOf = rest * (dulled - outOf) + into;
            into = dulled;
            line[k] = outOf;
        }
    }

    static double Stroke(double place, double width) => place < width ? Math.Sin(Math.PI * place / width) : 0;

    /// <summary>A hand on a drum: low in the middle, high and short at the rim.</summary>
    public void Drum(double at, double pitch, double force = 1, double rings = .35)
    {
        var dull = 0.0;
        Ring(at, skin, pitch, force, rings, drop: .12);
        for (int i = (int)(at * Rate), k = 0; i < samples.Length && k < Rate / 20; i++, k++)
        {
            dull += .35 * (random.NextDouble() * 2 - 1 - dull);
            samples[i] += dull * force * .7 * Math.Min(1, k / 30.0) * Math.Exp(-k / (Rate * .008));
        }
    }

    /// <summary>The small rings on the frame of a daf, which fall back one after another.</summary>
    public void Rings(double at, double force = 1)
    {
        for (var ring = 0; ring < 26; ring++)
            Ring(at + random.NextDouble() * .16, [1], 3200 + random.NextDouble() * 4200, force * .1, .05 + random.NextDouble() * .1);
    }

    /// <summary>A spoon against a tea glass.</summary>
    public void Glass(double at, double pitch, double force = 1, double rings = .7)
    {
        Ring(at, glass, pitch, force * .6, rings);
        // A second, slightly higher tone, because no glass is perfectly round.
        Ring(at, glass, pitch * 1.004, force * .4, rings);
    }

    /// <summary>A chirp of four strokes.</summary>
    public void Cricket(double at, double pitch, double force = 1)
    {
        for (var rub = 0; rub < 4; rub++) Ring(at + rub * .045, [1, 2.01], pitch * (1 + .004 * rub), force * (.6 + .1 * rub), .09);
    }

    void Ring(double at, double[] partials, double pitch, double force, double rings, double drop = 0)
    {
        for (var p = 0; p < partials.Length; p++)
        {
            var (phase, fade) = (0.0, rings / (1 + p * 1.3) / 6.9);
            for (int i = (int)(at * Rate), k = 0; i < samples.Length; i++, k++)
            {
                var time = k / (double)Rate;
                phase += 2 * Math.PI * pitch * partials[p] * (1 + drop * Math.Exp(-time / .02)) / Rate;
                samples[i] += Math.Sin(phase) * force / (1 + p * .9) * Math.Min(1, time / .0015) * Math.Exp(-time / fade);
            }
        }
    }

    /// <summary>The finished recording at a loudness in decibels, with the room's echo and soft ends.</summary>
    public float[] Finish(double loudness, double room = .22)
    {
        AddEcho(room);
        var gain = Math.Pow(10, loudness / 20) / Loudness(samples);
        var (start, end) = (Rate * .002, Math.Min(Rate * .25, samples.Length * .4));
        return [.. samples.Select((sample, i) => (float)(sample * gain * Math.Min(1, i / start) * Math.Min(1, (samples.Length - 1 - i) / end)))];
    }

    /// <summary>The room's echo: four delays of different lengths, blurred twice.</summary>
    void AddEcho(double share)
    {
        var wet = new double[samples.Length];
        foreach (var length in new[] { 709, 787, 863, 941 })
        {
            var (echo, dull) = (new double[length], 0.0);
            for (var i = 0; i < wet.Length; i++)
            {
                var back = echo[i % length];
                dull += .6 * (back - dull);
                echo[i % length] = samples[i] + dull * .72;
                wet[i] += back / 4;
            }
        }
        foreach (var length in new[] { 131, 43 })
        {
            var blur = new double[length];
            for (var i = 0; i < wet.Length; i++)
            {
                var back = blur[i % length];
                blur[i % length] = wet[i] + back * .6;
                wet[i] = back - blur[i % length] * .6;
            }
        }
        for (var i = 0; i < wet.Length; i++) samples[i] += wet[i] * share;
    }

    /// <summary>Power of the loudest tenth of a second, without the low frequencies that a phone's speaker can't play.</summary>
    static double Loudness(double[] samples)
    {
        const int window = Rate / 10;
        var power = new double[samples.Length + 1];
        var deep = 0.0;
        for (var i = 0; i < samples.Length; i++)
        {
            deep += 2 * Math.PI * 300 / Rate * (samples[i] - deep);
            power[i + 1] = power[i] + (samples[i] - deep) * (samples[i] - deep);
        }
        return Math.Sqrt(Enumerable.Range(0, samples.Length).Max(i => power[Math.Min(i + window, samples.Length)] - power[i]) / window);
    }
}
