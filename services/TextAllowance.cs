namespace Tarnwick.Services;

/// <summary>Limits how much text a player may send, because each text goes to many others.</summary>
sealed class TextAllowance
{
    readonly Allowance texts = new(atOnce: 10, TimeSpan.FromSeconds(1));

    public bool Allows(string text) => text.Length is > 0 and <= TextRules.LongestMessage && texts.TryTake();
}
