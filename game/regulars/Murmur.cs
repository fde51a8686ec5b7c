namespace Tarnwick.Regulars;

/// <summary>Generates a voice for a regular: phrases of Persian vowels, with a pitch and speed that depend on his name.</summary>
static class Murmur
{
    const int Rate = 16000;
    const float Loudness = .08f;

    /// <summary>Formant frequencies of each vowel, in hertz.</summary>
    static readonly float[][] vowels = [[600, 950, 2400], [700, 1400, 2500], [480, 1800, 2500], [300, 2200, 2900], [450, 850, 2400], [330, 800, 2300]];

    /// <summary>Some seconds of speech, made to be repeated.</summary>
    public static float[] Of(string name)
    {
        // A fixed generator, so that the voice stays the same with every version of the runtime.
        var numbers = new PseudoRandomNumberGenerator((int)(MessageManager.WireId(name) & int.MaxValue), 1_664_525, 1_013_904_223, 0);
        var (pitch, pace) = (95 + 110 * Share(), .13f + .06f * Share());
        var samples = new List<float>();
        while (samples.Count < 12 * Rate)
        {
            var (syllables, asks) = (4 + (int)(6 * Share()), Share() < .2f);
            for (var i = 0; i < syllables; i++)
            {
                // The pitch falls during a phrase, and rises at the end of a question.
                var height = asks && i >= syllables - 2 ? 1.25f : 1.1f - .25f * i / syllables;
                Say(samples, vowels[(int)(vowels.Length * Share())], pitch * height * (.97f + .06f * Share()), pace * (.8f + .6f * Share()));
            }
            samples.AddRange(new float[(int)((.25f + .5f * Share()) * Rate)]);
        }
        var loudest = samples.Max(MathF.Abs);
        return [.. samples.Select(sample => sample / loudest * Loudness * 3)];

        // The lower bits aren't random enough.
        float Share() => (numbers.GenerateNext() >>> 8) / (float)(1 << 24);
    }

    static void Say(List<float> samples, float[] tones, float pitch, float seconds)
    {
        var (count, phase) = ((int)(seconds * Rate), 0f);
        var past = new (float One, float Two)[tones.Length];
        for (var i = 0; i < count; i++)
        {
            phase += pitch / Rate;
            var pulse = phase >= 1 ? 1f : 0;
            phase -= pulse;
            var sample = 0f;
            for (var j = 0; j < tones.Length; j++)
            {
                var width = MathF.Exp(-MathF.PI * (70 + 40 * j) / Rate);
                var next = pulse + 2 * width * MathF.Cos(MathF.Tau * tones[j] / Rate) * past[j].One - width * width * past[j].Two;
                past[j] = (next, past[j].One);
                sample += next / (1 + 2 * j);
            }
            samples.Add(sample * MathF.Sin(MathF.PI * i / count));
        }
    }
}
