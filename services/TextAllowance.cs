namespace Tarnwick.Services;

/// <summary>Limits how much a player may write: each text goes out to many.</summary>
sealed class TextAllowance
{
    const int Longest = 500;

    readonly Allowance texts = new(atOnce: 10, TimeSpan.FromSeconds(1));

    public bool Allows(string text) => text.Length is > 0 and <= Longest && texts.TryTake();
}
