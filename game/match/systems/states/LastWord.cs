using System.ComponentModel.DataAnnotations;

namespace Tarnwick.Match.Systems;

/// <summary>The player who was voted out speaks once more.</summary>
public sealed class LastWord : MatchState
{
    [Range(Least, Most)] public float turnTime { get; init; } = 10;

    public override async Task Start()
    {
        if (await GetVotedOut() is not { } player) return;
        await Speak(new(TurnTitle.LastWord, [player], Pace.Of(turnTime), 1, "در حال وصیت کردن است.",
            ChallengePermision: false, ShowDirection: false, CommunicationAction: false));
    }
}
