namespace Tarnwick.Framework;

/// <summary>Numbers that follow from a seed, the same in every version of the program and of what it runs on.</summary>
public sealed class PseudoRandomNumberGenerator(int seed, int multiplier, int increment, int modulus)
{
    int last = seed;

    public int Current() => last;

    /// <summary>Has the sign of the product, which may run over.</summary>
    public int GenerateNext()
    {
        last = unchecked(last * multiplier + increment);
        // The machine can't divide its least number by -1.
        if (modulus != 0) last = modulus == -1 ? 0 : last % modulus;
        return last;
    }
}
