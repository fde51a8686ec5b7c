namespace Tarnwick.Services;

/// <summary>What somebody writes goes out to many.</summary>
sealed class TextAllowance
{
    const int Longest = 500;

    readonly Allowance texts = new(atOnce: 10, TimeSpan.FromSeconds(1));

    public bool Allows(string text) => text.Length is > 0 and <= Longest && texts.TryTake();
}
