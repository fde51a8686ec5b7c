namespace Tarnwick.Services;

/// <summary>Limits how much text a player may send, because each text goes to many others.</summary>
sealed class TextAllowance
{
    const int LongestText = 500;

    readonly Allowance texts = new(atOnce: 10, TimeSpan.FromSeconds(1));

    public bool Allows(string text) => text.Length is > 0 and <= LongestText && texts.TryTake();
}
