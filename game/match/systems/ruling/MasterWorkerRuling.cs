namespace Tarnwick.Match.Systems;

/// <summary>Carries out a moderator's commands at once, in any state of the scenario.</summary>
public sealed class MasterWorkerRuling : MasterWorkerAsync
{
    /// <summary>Seconds of a night that a moderator starts.</summary>
    public float nightTime { get; init; } = 10;

    public override Task ActiveMasterWorker() => Task.CompletedTask;

    public Task CommandGoNight(Player moderator, CustomDynamicDataHandler data) => MasterJobManager.DoJob(new MasterJobGoNight(nightTime));

    public Task CommandGoDay(Player moderator, CustomDynamicDataHandler data) => MasterJobManager.DoJob(new MasterJobGoDay());

    /// <summary>Sets whether a player hears the others.</summary>
    public Task CommandSetActiveCommunicationReceiver(Player moderator, CustomDynamicDataHandler data) =>
        MasterJobManager.DoJob(new MasterJobSetEnablePlayerSpeaker(data.Int("EntityId"), data.Bool("Active")));

    /// <summary>Sets whether the others hear a player.</summary>
    public Task CommandSetActiveCommunicationSender(Player moderator, CustomDynamicDataHandler data) =>
        MasterJobManager.DoJob(new MasterJobSetEnablePlayerMicrophone(data.Int("EntityId"), data.Bool("Active")));
}
