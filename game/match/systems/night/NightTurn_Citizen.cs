using System.ComponentModel.DataAnnotations;

namespace Tarnwick.Match.Systems;

/// <summary>The city's turn in the night. Roles act on their own, without knowing about each other.</summary>
public class NightTurn_Citizen : AwakeState
{
    [Range(Least, Most)] public float? nightTurn_Citizen_Duration { get; init; }

    protected override GameVisualEffectTag? Light => GameVisualEffectTag.BlueFade;

    protected override bool ClearsMarks => false;
    protected override bool Talks(CharacterInformationObject role) => false;
    protected override bool Acts(CharacterInformationObject role) => role.team == TeamNames.Citizen;
    protected override bool IsShown(CharacterInformationObject role) => false;

    public override async Task Start()
    {
        await WakeUp();
        await Countdown(nightTurn_Citizen_Duration ?? await TurnTime());
    }

    public override async Task End()
    {
        await DoJob(new MasterJobExecuteActionsInOrder(2));
        await Sleep();
    }
}

/// <summary>The city's turn in a match with guns. Its actions are carried out in a later state.</summary>
public sealed class NightTurn_GunSlinger_Second : NightTurn_Citizen
{
    public override Task End() => Sleep();
}
