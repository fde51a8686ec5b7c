namespace Tarnwick.Framework;

/// <summary>Generates numbers from a seed. They are the same in every version of the program and its runtime.</summary>
public sealed class PseudoRandomNumberGenerator(int seed, int multiplier, int increment, int modulus)
{
    int last = seed;

    public int Current() => last;

    /// <summary>Negative if the product is, which may overflow.</summary>
    public int GenerateNext()
    {
        last = unchecked(last * multiplier + increment);
        // Dividing the smallest integer by -1 would throw.
        if (modulus != 0) last = modulus == -1 ? 0 : last % modulus;
        return last;
    }
}
