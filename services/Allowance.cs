namespace Tarnwick.Services;

/// <summary>How often somebody may do what costs more than himself: so much at once, and so much more each second.</summary>
sealed class Allowance(double most, double aSecond)
{
    double spent, at;

    public bool Spend()
    {
        var now = GameProcess.Current.Time;
        (spent, at) = (Math.Max(0, spent - (now - at) * aSecond), now);
        if (spent + 1 > most) return false;
        spent++;
        return true;
    }
}

/// <summary>What somebody writes goes out to many.</summary>
sealed class TextAllowance
{
    const int Longest = 500;

    readonly Allowance texts = new(10, 1);

    public bool Allows(string text) => text.Length is > 0 and <= Longest && texts.Spend();
}
