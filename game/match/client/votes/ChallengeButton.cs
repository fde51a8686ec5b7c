namespace Tarnwick.Match.Client;

/// <summary>Asks the speaker for a challenge, as long as he hasn't granted one.</summary>
public sealed class ChallengeButton : Button
{
    public ChallengeButton()
    {
        Name = "Challenge";
        Style = Buttons.Second;
        Icon = "icons/hand-raised";
    }

    /// <summary>Allows the player to ask.</summary>
    /// <param name="left">Number of his remaining challenges in this round.</param>
    public void Open(int left)
    {
        Active = true;
        Interactable = true;
        Text = left > 1 ? $"چالش می‌خواهم ({left})" : "چالش می‌خواهم";
    }

    /// <summary>Called when the player has asked.</summary>
    public void Wait() => (Interactable, Text) = (false, "چالش خواستی");

    /// <summary>Called when the speaker has granted a challenge.</summary>
    public void Close(bool isMine, string name) => (Interactable, Text) = (false, isMine ? "چالش مال توست" : $"چالش را {name} گرفت");
}
