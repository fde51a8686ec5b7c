using System.ComponentModel.DataAnnotations;

namespace Tarnwick.Match.Systems;

/// <summary>A pause between turns, in which a part of a team can talk. The Mafia's chosen actions are carried out at its end.</summary>
public sealed class Break : AwakeState
{
    [Range(Least, Most)] public float breakTime { get; init; } = 10;
    public required TeamNames communicationTeam { get; init; }
    public EnumTeamGroups communicationGroup { get; init; }

    protected override float MarkDuration => 19;

    protected override bool Talks(CharacterInformationObject role) => (role.team, role.group) == (communicationTeam, communicationGroup);

    public override async Task Start()
    {
        await WakeUp();
        await TakeABreath(breakTime);
    }

    public override async Task End()
    {
        await Sleep();
        await DoJob(new MasterJobExecuteTeamActions(TeamNames.Mafia));
    }
}
