namespace Tarnwick.Match.Client;

/// <summary>Lets the player ask the speaker for a challenge, and says how many he has left.</summary>
public sealed class ChallengeButton : Button
{
    public ChallengeButton() => (Name, Style, Icon) = ("Challenge", Buttons.Quiet, "icons/hand-raised");

    public int Left { set => Text = $"چالش می‌خواهم ({value})"; }
}
