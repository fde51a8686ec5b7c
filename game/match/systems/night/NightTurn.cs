using System.ComponentModel.DataAnnotations;

namespace Tarnwick.Match.Systems;

/// <summary>The turn of a team in the night, as the scenario says.</summary>
public sealed class NightTurn : AwakeState
{
    [Range(Least, Most)] public float nightTurnDuration { get; init; } = 20;
    public TeamNames targetTeam { get; init; }
    public EnumTeamGroups targetGroup { get; init; }

    /// <summary>Roles of the team that wake; empty for all.</summary>
    public IReadOnlyList<CharacterNames> targetTeamCharacters { get; init; } = [];
    public bool haveCommunicationTools { get; init; }
    public bool actionsActivation { get; init; }
    public IReadOnlyList<CharacterNames> communicationIgnoreList { get; init; } = [];

    protected override GameVisualEffectTag? Light => GameVisualEffectTag.RedFade;

    protected override bool Talks(CharacterInformationObject role) => haveCommunicationTools
        && (role.team, role.group) == (targetTeam, targetGroup) && !communicationIgnoreList.Contains(role.characterName);

    protected override bool Acts(CharacterInformationObject role) => actionsActivation && IsShown(role);

    protected override bool IsShown(CharacterInformationObject role) =>
        role.team == targetTeam && (targetTeamCharacters.Count == 0 || targetTeamCharacters.Contains(role.characterName));

    public override async Task Start()
    {
        await WakeUp();
        if (!haveCommunicationTools) await MuteTeam();
        if (!actionsActivation)
            foreach (var (player, _) in Living.Where(awake => IsShown(awake.Role)))
                await DoJob(new MasterJobSetAbilityActivation(player.ConnectionId, Activation: false, HandShow: false));
        await Countdown(nightTurnDuration);
    }

    /// <summary>Mutes the team, whose microphones may still be open from an earlier turn.</summary>
    Task MuteTeam() => SetVoices(Living.Where(awake => (awake.Role.team, awake.Role.group) == (targetTeam, targetGroup)
        && !communicationIgnoreList.Contains(awake.Role.characterName)).Select(static awake => awake.Player), speaker: false, microphone: false);

    public override async Task End()
    {
        await Sleep();
        if (!haveCommunicationTools) await MuteTeam();
        await DoJob(new MasterJobExecuteActionsInOrder(1));
        await ClearStatusEffects();
    }
}

/// <summary>A time in which everybody acts at once. The city's actions are carried out first, then the Mafia's shot. Then it is day.</summary>
public sealed class ListenForActions : AwakeState
{
    [Range(Least, Most)] public float nightDurationTime { get; init; } = 20;
    public TeamNames communicationTargetTeam { get; init; }
    public EnumTeamGroups communicationTargetGroup { get; init; }

    protected override bool Talks(CharacterInformationObject role) =>
        (role.team, role.group) == (communicationTargetTeam, communicationTargetGroup);

    protected override bool Acts(CharacterInformationObject role) => true;

    public override async Task Start()
    {
        await WakeUp();
        await Countdown(nightDurationTime);
    }

    public override async Task End()
    {
        await Sleep();
        try
        {
            await DoJob(new MasterJobExecuteActionsInOrder(2));
            await DoJob(new MasterJobExecuteTeamActions(TeamNames.Mafia));
        }
        finally { await DoJob(new MasterJobGoDay()); }
    }
}

/// <summary>Lets some time of the night pass.</summary>
public sealed class NightTurn_GunSlinger_Third : MatchState
{
    [Range(Least, Most)] public required float nightTurn_Duration { get; init; }

    public override Task Start() => Countdown(nightTurn_Duration);
}
