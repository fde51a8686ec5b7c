using System.ComponentModel.DataAnnotations;

namespace Tarnwick.Match.Systems;

/// <summary>All players introduce themselves.</summary>
public sealed class FirstDaySpeakingState : MatchState
{
    [Range(Least, Most)] public float turnTime { get; init; } = 15;

    public override void ShowStateDetails() => Process.Log.Info("Scenario", $"State_ID: {Id}\nState_Name: {Name}");

    public override async Task Start()
    {
        var players = await GetPlayers(alive: false);
        await SetVoices(players, speaker: true, microphone: false);
        await Speak(new(TurnTitle.FirstDay, players, Pace.Of(turnTime), 1, "در حال صحبت کردن است",
            ChallengePermision: false, ShowDirection: true, CommunicationAction: true));
    }
}
