namespace Tarnwick.Regulars;

/// <summary>How one of the regulars is; the same every evening. All are shares of a hundred.</summary>
/// <param name="Eye">What he reads in faces.</param>
/// <param name="Trust">What others' words weigh with him.</param>
/// <param name="Nerve">How soon he points at somebody, and raises his hand.</param>
/// <param name="Mouth">How often he says something to what others say.</param>
readonly record struct Temper(int Eye, int Trust, int Nerve, int Mouth)
{
    public static Temper Of(string name)
    {
        return new(Between(20, 100, "eye"), Between(30, 100, "trust"), Between(35, 100, "nerve"), Between(10, 45, "mouth"));

        int Between(int least, int most, string what) => least + (int)(MessageManager.WireId($"{name} {what}") % (ulong)(most - least + 1));
    }
}
