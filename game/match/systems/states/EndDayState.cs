namespace Tarnwick.Match.Systems;

/// <summary>Resets the day's votes.</summary>
public sealed class EndDayState : MatchState
{
    public override async Task Start()
    {
        await DoJob(new MasterJobResetCalculator());
        await ClearStatusEffects();
    }
}
