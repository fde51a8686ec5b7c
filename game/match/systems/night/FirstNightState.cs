using System.ComponentModel.DataAnnotations;

namespace Tarnwick.Match.Systems;

/// <summary>The first night, without actions: the members of the Mafia meet each other. They can talk until the night is over.</summary>
public class FirstNightState : AwakeState
{
    [Range(Least, Most)] public required float nightDurationTime { get; init; }
    public TeamNames communicationTargetTeam { get; init; }
    public EnumTeamGroups communicationTargetGroup { get; init; }

    protected override bool Talks(CharacterInformationObject role) =>
        (role.team, role.group) == (communicationTargetTeam, communicationTargetGroup);

    public override async Task Start()
    {
        await WakeUp();
        await Countdown(nightDurationTime);
    }
}

public sealed class NightTurn_GunSlinger_FirstNight : FirstNightState
{
    public TeamNames communicationTeam { get => communicationTargetTeam; init => communicationTargetTeam = value; }
    public EnumTeamGroups communicationGroup { get => communicationTargetGroup; init => communicationTargetGroup = value; }

    protected override bool IsShown(CharacterInformationObject role) => NightTurn_GunSlinger_First.IsMafia(role);
}
