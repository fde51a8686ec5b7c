namespace Tarnwick.Match.Systems;

/// <summary>The moderators, who don't play and aren't shown at the table.</summary>
public sealed class PlayerGroupWatchMan(MasterWorkerPlayers roster) : BasePlayerGroup(PlayerTypeEnum.WatchMan, roster)
{
    public override async Task<bool> ValidatePlayer(string uniqId, string deviceId)
    {
        var match = (await MasterJobManager.DoJob(new GetEnvironmentDataMasterJob())).Data;
        return match is not null && match.IsWatchMan(uniqId, deviceId);
    }

    protected override (string PointTag, int Number) AssignPlace(string uniqId) => ("WatchMan", 0);

    protected override CustomDynamicData[] OwnData(Player joining) => [new("WatchManLevel", joining.CustomData.Int("WatchManLevel"))];

    public override Player? RemovePlayer(string connectionId)
    {
        var player = base.RemovePlayer(connectionId);
        if (player is not null) Players.Remove(player);
        return player;
    }
}
