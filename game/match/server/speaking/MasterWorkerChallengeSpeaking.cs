namespace Tarnwick.Match.Server;

/// <summary>Knows who may speak right after the current speaker.</summary>
public sealed class MasterWorkerChallengeSpeaking : MasterWorkerAsync
{
    public override Task ActiveMasterWorker() => Task.CompletedTask;

    public void ResetChallenger() => throw new NotImplementedException();
}
