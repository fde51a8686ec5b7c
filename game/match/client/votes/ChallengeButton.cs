namespace Tarnwick.Match.Client;

/// <summary>Lets the player ask the speaker for a challenge, as long as nobody got it.</summary>
public sealed class ChallengeButton : Button
{
    public ChallengeButton() => (Name, Style, Icon) = ("Challenge", Buttons.Second, "icons/hand-raised");

    /// <summary>The player may ask.</summary>
    /// <param name="left">How many challenges he still has in this round.</param>
    public void Open(int left) => (Active, Interactable, Text) = (true, true, left > 1 ? $"چالش می‌خواهم ({left})" : "چالش می‌خواهم");

    /// <summary>He has asked.</summary>
    public void Wait() => (Interactable, Text) = (false, "چالش خواستی");

    /// <summary>The speaker has chosen somebody.</summary>
    public void Close(bool isMine, string name) => (Interactable, Text) = (false, isMine ? "چالش مال توست" : $"چالش را {name} گرفت");
}
