namespace Tarnwick.Regulars;

/// <summary>A regular's character, which depends only on his name. All values are percentages.</summary>
/// <param name="Eye">How much first impressions count for him.</param>
/// <param name="Trust">How much he believes others.</param>
/// <param name="Nerve">How readily he accuses and votes.</param>
/// <param name="Mouth">How often he comments on what others say.</param>
readonly record struct Temper(int Eye, int Trust, int Nerve, int Mouth)
{
    public static Temper Of(string name)
    {
        return new(Between(20, 100, "eye"), Between(30, 100, "trust"), Between(35, 100, "nerve"), Between(10, 45, "mouth"));

        int Between(int least, int most, string what) => least + (int)(MessageManager.WireId($"{name} {what}") % (ulong)(most - least + 1));
    }
}
