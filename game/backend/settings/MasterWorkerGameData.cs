namespace Tarnwick.Backend;

/// <summary>Keeps data that are the same for all players.</summary>
sealed class MasterWorkerGameData : VellMasterWorker
{
    GameDataInfo? gameData;

    public override void ActiveMasterWorker()
    {
        AtLogin<GameDataInfo>("game_data", told => gameData = told);
        Serve((VellSyncGameDataJob job) => Post("GetGameData", Phone, job, reply => gameData = reply.GameData));
        Serve((VellGetGameDataJob _) => new VellGetGameDataJobCallback(gameData));
    }
}
