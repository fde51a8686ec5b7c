namespace Tarnwick.Match.Systems;

/// <summary>After each speaking turn of a random match, runs one of two authored lists: for who was heard, or for who was not.</summary>
public sealed class MasterWorkerAfk : MasterWorkerNetworkAsync
{
    MatchType matchType;

    public Getter<SceneObject?>? m_AfkDetection { get; init; }
    public Getter<SceneObject?>? m_IsNotAFK { get; init; }

    public override async Task ServerActiveMasterWorker()
    {
        matchType = (await MasterJobManager.DoJob(new GetEnvironmentDataMasterJob())).Data?.MatchType ?? MatchType.Party;
        MasterBroadcast.SubscripBroadcast(this, (TurnSpeakPlayerEndEvent turn) => { PlayerSpeakTurnEnd(turn.ControllerId).Detach(this); });
    }

    public async Task PlayerSpeakTurnEnd(string controllerId)
    {
        if (matchType != MatchType.Random || (await MasterJobManager.DoJob(new MasterJobGetPlayer(controllerId))).Player is not { } player) return;
        var heard = (await MasterJobManager.DoJob(new MasterJobThereIsAudioDataForPlayer(controllerId))).Result;
        // Arguments of its own for each check: a list may still run for the speaker before.
        var args = new ScriptArgs(Object, player.Entity.TargetObject);
        if ((heard ? m_IsNotAFK : m_AfkDetection)?.Get<Actions>(args) is { } actions) await actions.Run(args).Apart();
    }
}
