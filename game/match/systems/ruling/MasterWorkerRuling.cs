namespace Tarnwick.Match.Systems;

/// <summary>Does at once what a moderator tells the match server, whatever the scenario is at.</summary>
public sealed class MasterWorkerRuling : MasterWorkerAsync
{
    /// <summary>The seconds of a night that a moderator begins.</summary>
    public float nightTime { get; init; } = 10;

    public override Task ActiveMasterWorker() => Task.CompletedTask;

    public Task CommandGoNight(Player moderator, CustomDynamicDataHandler data) => MasterJobManager.DoJob(new MasterJobGoNight(nightTime));

    public Task CommandGoDay(Player moderator, CustomDynamicDataHandler data) => MasterJobManager.DoJob(new MasterJobGoDay());

    /// <summary>Lets a player hear the others, or no longer.</summary>
    public Task CommandSetActiveCommunicationReceiver(Player moderator, CustomDynamicDataHandler data) =>
        MasterJobManager.DoJob(new MasterJobSetEnablePlayerSpeaker(data.Int("EntityId"), data.Bool("Active")));

    /// <summary>Lets a player be heard, or no longer.</summary>
    public Task CommandSetActiveCommunicationSender(Player moderator, CustomDynamicDataHandler data) =>
        MasterJobManager.DoJob(new MasterJobSetEnablePlayerMicrophone(data.Int("EntityId"), data.Bool("Active")));
}
