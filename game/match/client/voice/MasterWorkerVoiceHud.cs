using Tarnwick.Voice;

namespace Tarnwick.Match.Client;

/// <summary>Shows at the seats who can be heard, and the player's own microphone.</summary>
public sealed class MasterWorkerVoiceHud : MasterWorkerAsync
{
    public required MasterWorkerPlayersHud players { get; init; }
    public required VoiceLine line { get; init; }
    public required MicrophoneView microphone { get; init; }

    public override Task ActiveMasterWorker()
    {
        line.SpeakingChanged.Add(told =>
        {
            var seat = told.Speaker == VoiceLine.Self
                ? players.Seat(players.OwnerId)
                : players.Seats.FirstOrDefault(seat => seat.Player.EntityId == told.Speaker);
            seat?.IsHeard = told.Speaks;
        });
        Run(async me =>
        {
            for (var heard = Process.The<Microphone>(); ; await me.Seconds(.1))
            {
                microphone.State =
                    !heard.IsPluggedIn ? MicrophoneState.Missing
                    : line.IsOpen ? MicrophoneState.Open
                    : MicrophoneState.Closed;
                microphone.Level = heard.Level;
            }
        });
        return Task.CompletedTask;
    }
}
