namespace Tarnwick.Match.Systems;

/// <summary>Carries out a moderator's commands at once, in any state of the scenario.</summary>
public sealed class MasterWorkerRuling : MasterWorkerNetworkAsync
{
    /// <summary>Seconds that moderators have to return, before the match goes on without them.</summary>
    const int LongestAbsence = 30;

    /// <summary>Seconds of a night that a moderator starts.</summary>
    public float nightTime { get; init; } = 10;

    public override Task ServerActiveMasterWorker()
    {
        Run(async me =>
        {
            for (var absence = 0; ; await me.Seconds(1))
            {
                absence = await Moderators.AreGone() ? absence + 1 : 0;
                if (absence > LongestAbsence) await GoOn();
            }
        });
        return Task.CompletedTask;
    }

    /// <summary>Ends what only a moderator could end: his pause, and a night in the middle of the day.</summary>
    static async Task GoOn()
    {
        await MasterJobManager.DoJob(new MasterJobBreakTimer());
        if ((await MasterJobManager.DoJob(new MasterJobIsNight())).IsNight
            && (await MasterJobManager.DoJob(new MasterJobGetTurnedPlayerData())).Player is not null) await MasterJobManager.DoJob(new MasterJobGoDay());
    }

    public Task CommandGoNight(Player moderator, CustomDynamicDataHandler data) =>
        MasterJobManager.DoJob(new MasterJobGoNight(nightTime, IsCounted: false));

    public Task CommandGoDay(Player moderator, CustomDynamicDataHandler data) => MasterJobManager.DoJob(new MasterJobGoDay());

    /// <summary>Sets whether a player hears the others.</summary>
    public Task CommandSetActiveCommunicationReceiver(Player moderator, CustomDynamicDataHandler data) =>
        MasterJobManager.DoJob(new MasterJobSetEnablePlayerSpeaker(data.Int("EntityId"), data.Bool("Active")));

    /// <summary>Sets whether the others hear a player.</summary>
    public Task CommandSetActiveCommunicationSender(Player moderator, CustomDynamicDataHandler data) =>
        MasterJobManager.DoJob(new MasterJobSetEnablePlayerMicrophone(data.Int("EntityId"), data.Bool("Active")));
}
