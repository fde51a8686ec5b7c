namespace Tarnwick.Match.Systems;

/// <summary>Ends the night, even if the last actions have failed.</summary>
public sealed class EndNight : MatchState
{
    public override Task Start() => DoJob(new MasterJobExecuteActionsInOrder(3));

    public override async Task End()
    {
        if ((await DoJob(new MasterJobIsNight())).IsNight) await DoJob(new MasterJobGoDay());
        await ClearStatusEffects();
    }
}
