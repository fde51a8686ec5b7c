namespace Tarnwick.Match.Systems;

/// <summary>Runs one of two scripts after each speaking turn of a random match, depending on whether the speaker was heard.</summary>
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
        // Each check has arguments of its own, as the previous speaker's script may still run.
        var args = new ScriptArgs(Object, player.Entity.TargetObject);
        if ((heard ? m_IsNotAFK : m_AfkDetection)?.Get<Actions>(args) is { } actions) await actions.Run(args).IgnoreErrors();
    }
}
