using System.ComponentModel.DataAnnotations;

namespace Tarnwick.Match.Systems;

/// <summary>Living players speak one after another; the dead listen.</summary>
public sealed class SpeakingState : MatchState
{
    /// <summary>Seconds for each player. Without a value, the deck's time is used.</summary>
    [Range(Least, Most)] public float? turnTime { get; init; }

    public bool challengePermission { get; init; } = true;

    public override async Task Start()
    {
        await SetVoices(await GetPlayers(alive: false), speaker: true, microphone: false);
        var time = turnTime ?? (await DoJob(new MasterJobGetCharactersFromCharacterSetup())).Settings.SpeakTime;
        await Speak(new(TurnTitle.Speaking, await GetPlayers(alive: true), time, 1, "در حال صحبت کردن است.",
            challengePermission, ShowDirection: true, CommunicationAction: true));
    }
}
