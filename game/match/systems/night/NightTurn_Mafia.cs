using System.ComponentModel.DataAnnotations;

namespace Tarnwick.Match.Systems;

/// <summary>The Mafia's turn of a night. Afterwards comes what must come first of all that is chosen tonight, and then its shot.</summary>
public class NightTurn_Mafia : AwakeState
{
    [Range(Least, Most)] public float? nightTurn_Mafia_Duration { get; init; }
    public TeamNames communicationTargetTeam { get; init; }
    public EnumTeamGroups communicationTargetGroup { get; init; }

    /// <summary>Roles whose voices stay as they are.</summary>
    public IReadOnlyList<CharacterNames> communicationIgnoreList { get; init; } = [];

    protected override GameVisualEffectTag? Light => GameVisualEffectTag.RedFade;

    protected override bool Talks(CharacterInformationObject role) =>
        (role.team, role.group) == (communicationTargetTeam, communicationTargetGroup) && !communicationIgnoreList.Contains(role.characterName);

    /// <summary>The guardian has to choose whom he guards before the Mafia's deeds are done.</summary>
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

    /// <summary>What everybody is told before anything is done.</summary>
    protected virtual Task Announce() => Task.CompletedTask;
}
