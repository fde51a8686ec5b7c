namespace Tarnwick.Voice;

/// <summary>Tells speech from the noise of the room, block by block.</summary>
public sealed class VoiceGate
{
    /// <summary>Blocks that still pass after speech.</summary>
    const int Tail = 20;

    /// <summary>No room is more silent, but a microphone that is switched off.</summary>
    const float Silence = 1e-4f;

    // Consonants such as ف and خ are soft, but hiss: they stand out in the differences from sample to sample.
    float noise = 1, hiss = 1;
    int open;

    public bool Passes(ReadOnlySpan<float> block)
    {
        float power = 0, change = 0, before = block[0];
        foreach (var sample in block)
        {
            power += sample * sample;
            change += (sample - before) * (sample - before);
            before = sample;
        }
        if (StandsOut(MathF.Sqrt(power / block.Length), ref noise) | StandsOut(MathF.Sqrt(change / block.Length), ref hiss)) open = Tail + 1;
        return open > 0 && open-- > 0;
    }

    /// <summary>The floor falls quickly to a room that becomes silent, and rises so slowly that no word lifts it.</summary>
    static bool StandsOut(float loudness, ref float floor)
    {
        floor = Math.Max(Silence, loudness < floor ? floor + (loudness - floor) / 5 : floor * 1.005f);
        return loudness > floor * 2;
    }
}
