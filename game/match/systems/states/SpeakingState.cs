using System.ComponentModel.DataAnnotations;

namespace Tarnwick.Match.Systems;

/// <summary>The living speak one after another; the dead listen.</summary>
public sealed class SpeakingState : MatchState
{
    /// <summary>Seconds a player; as the match's deck says when the scenario doesn't.</summary>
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
