namespace Tarnwick.Voice;

/// <summary>Tells speech from background noise, block by block.</summary>
public sealed class VoiceGate
{
    /// <summary>Number of blocks that still pass after speech.</summary>
    const int Tail = 20;

    /// <summary>The lowest noise level of a room. A microphone that is switched off is even more silent.</summary>
    const float Silence = 1e-4f;

    // Consonants such as ف and خ aren't loud, but their hiss shows in the differences between samples.
    float noise = 1, hiss = 1;
    int framesOpen;

    public bool Passes(ReadOnlySpan<float> block)
    {
        float power = 0, change = 0, before = block[0];
        foreach (var sample in block)
        {
            power += sample * sample;
            change += (sample - before) * (sample - before);
            before = sample;
        }
        if (StandsOut(MathF.Sqrt(power / block.Length), ref noise) | StandsOut(MathF.Sqrt(change / block.Length), ref hiss)) framesOpen = Tail + 1;
        return framesOpen > 0 && framesOpen-- > 0;
    }

    /// <summary>The noise floor falls quickly when a room gets quiet, and rises too slowly for speech to lift it.</summary>
    static bool StandsOut(float loudness, ref float floor)
    {
        floor = Math.Max(Silence, loudness < floor ? floor + (loudness - floor) / 5 : floor * 1.005f);
        return loudness > floor * 2;
    }
}
