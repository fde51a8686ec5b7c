using System.ComponentModel.DataAnnotations;

namespace Tarnwick.Match.Systems;

/// <summary>Lets the players come, in silence. When its time is up the roles are dealt: whoever sits down later gets none.</summary>
public sealed class InitializingState : MatchState
{
    Listening door = new();

    /// <summary>Seconds; as the variant of the game says when the scenario doesn't.</summary>
    [Range(Least, Most)] public float? startTime { get; init; }

    /// <summary>By this the systems know what begins when the time is up. Scripts deal the roles themselves.</summary>
    public TimerTag tag { get; init; } = TimerTag.PreGame;

    public override async Task Start()
    {
        await Mute(await GetPlayers(alive: false));
        MasterBroadcast.SubscripBroadcast(door = new(), (PlayerAddedEvent added) =>
            added.PlayerType == PlayerTypeEnum.InGame ? Mute([added.Player]) : Task.CompletedTask);
        var time = startTime ?? (await DoJob(new MasterJobSetupDetail())).StartTime;
        // Nobody plays without players. If none ever comes, the server ends itself.
        do await Countdown(Pace.Of(time, least: 10), tag, "تا شروع بازی: \n");
        while (await GetPlayers(alive: false) is []);
    }

    public override Task End()
    {
        door.End();
        return Task.CompletedTask;
    }

    static Task Mute(Player[] players) => SetVoices(players, speaker: false, microphone: false);
}
