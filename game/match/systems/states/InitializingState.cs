using System.ComponentModel.DataAnnotations;

namespace Tarnwick.Match.Systems;

/// <summary>Waits in silence for players to join. When the time is over the roles are dealt.</summary>
public sealed class InitializingState : MatchState
{
    Listening listening = new();

    /// <summary>Seconds. Without a value, the variant's own time is used.</summary>
    [Range(Least, Most)] public float? startTime { get; init; }

    /// <summary>Tells the systems what follows when the time is over. In scripted matches the scripts deal the roles.</summary>
    public TimerTag tag { get; init; } = TimerTag.PreGame;

    public override async Task Start()
    {
        await Mute(await GetPlayers(alive: false));
        MasterBroadcast.SubscripBroadcast(listening = new(), (PlayerAddedEvent added) =>
            added.PlayerType == PlayerTypeEnum.InGame ? Mute([added.Player]) : Task.CompletedTask);
        var time = startTime ?? (await DoJob(new MasterJobSetupDetail())).StartTime;
        // Waits on without players. If none ever comes, the server ends itself.
        do await Countdown(Pace.Of(time, least: 10), tag, "تا شروع بازی: \n");
        while (await GetPlayers(alive: false) is []);
    }

    public override Task End()
    {
        listening.End();
        return Task.CompletedTask;
    }

    static Task Mute(Player[] players) => SetVoices(players, speaker: false, microphone: false);
}
