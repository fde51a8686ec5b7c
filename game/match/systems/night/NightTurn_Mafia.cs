using System.ComponentModel.DataAnnotations;

namespace Tarnwick.Match.Systems;

/// <summary>The Mafia's turn in the night. At its end the first pass of all chosen actions is carried out, and then the Mafia's shot.</summary>
public class NightTurn_Mafia : AwakeState
{
    [Range(Least, Most)] public float? nightTurn_Mafia_Duration { get; init; }
    public TeamNames communicationTargetTeam { get; init; }
    public EnumTeamGroups communicationTargetGroup { get; init; }

    /// <summary>Roles whose voices this turn doesn't open.</summary>
    public IReadOnlyList<CharacterNames> communicationIgnoreList { get; init; } = [];

    protected override GameVisualEffectTag? Light => GameVisualEffectTag.RedFade;

    protected override bool Talks(CharacterInformationObject role) =>
        (role.team, role.group) == (communicationTargetTeam, communicationTargetGroup) && !communicationIgnoreList.Contains(role.characterName);

    /// <summary>The guardian acts in this turn, too, because his choice must be made before the Mafia's actions.</summary>
    protected override bool Acts(CharacterInformationObject role) => IsShown(role) || role.characterName == CharacterNames.Guardian;

    public override async Task Start()
    {
        await WakeUp();
        await Countdown(nightTurn_Mafia_Duration ?? await TurnTime());
    }

    public override async Task End()
    {
        await Sleep();
        await Announce();
        await DoJob(new MasterJobExecuteActionsInOrder(1));
        await DoJob(new MasterJobExecuteTeamActions(TeamNames.Mafia));
        await ClearStatusEffects();
    }

    /// <summary>Called before the actions are carried out.</summary>
    protected virtual Task Announce() => Task.CompletedTask;
}
