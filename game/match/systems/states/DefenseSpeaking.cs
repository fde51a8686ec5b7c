using System.ComponentModel.DataAnnotations;

namespace Tarnwick.Match.Systems;

/// <summary>The candidates of the first vote defend themselves.</summary>
public sealed class DefenseSpeaking : MatchState
{
    [Range(Least, Most)] public float turnTime { get; init; } = 10;

    public override async Task Start()
    {
        var candidates = (await DoJob(new MasterJobCalculationForDefence())).Players;
        await Speak(new(TurnTitle.Defense, candidates, Pace.Of(turnTime), 1, "در حال دفاع کردن است.",
            ChallengePermision: false, ShowDirection: true, CommunicationAction: false));
    }
}
