using System.ComponentModel.DataAnnotations;

namespace Tarnwick.Match.Systems;

/// <summary>All players introduce themselves.</summary>
public sealed class FirstDaySpeakingState : MatchState
{
    /// <summary>Seconds that a newcomer needs to read what to do, and for the two touches of an opinion.</summary>
    const float TimeToRead = 8;

    [Range(Least, Most)] public float turnTime { get; init; } = 15;

    public override void ShowStateDetails() => Process.Log.Info("Scenario", $"State_ID: {Id}\nState_Name: {Name}");

    public override async Task Start()
    {
        var players = await GetPlayers(alive: false);
        await SetVoices(players, speaker: true, microphone: false);
        await Speak(new(TurnTitle.FirstDay, players, Pace.Of(turnTime, TimeToRead), 1, "در حال صحبت کردن است",
            ChallengePermision: false, ShowDirection: true, CommunicationAction: true));
    }
}
