using System.ComponentModel.DataAnnotations;

namespace Tarnwick.Match.Server;

/// <summary>Gives everybody time to look at his role. The rules learn now how many play.</summary>
public sealed class ShowRolesState : MatchState
{
    [Range(Least, Most)] public float time { get; init; } = 10;

    public override async Task Start()
    {
        await DoJob(new MasterJobInitCalculator());
        await TakeABreath(time);
    }
}
