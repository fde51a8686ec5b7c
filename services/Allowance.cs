namespace Tarnwick.Services;

/// <summary>How often somebody may do what costs more than himself: so much at once, and so much more each second.</summary>
struct Allowance(double most, double aSecond)
{
    readonly double most = most, aSecond = aSecond;
    double left = most, at;

    public bool Spend()
    {
        var now = GameProcess.Current.Time;
        (left, at) = (Math.Min(most, left + (now - at) * aSecond), now);
        if (left < 1) return false;
        left--;
        return true;
    }
}

/// <summary>What somebody writes goes out to many.</summary>
struct TextAllowance()
{
    const int Longest = 500;

    Allowance texts = new(10, 1);

    public bool Allows(string text) => text.Length is > 0 and <= Longest && texts.Spend();
}
