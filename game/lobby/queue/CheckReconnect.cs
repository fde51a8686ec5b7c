namespace Tarnwick.Lobby;

public enum LastMatchStatus { HaveLastMatch, HaveNotLastMatch, CantCommunicateWithServer }

public readonly record struct CheckReconnectArgs : IModuleArgs<CheckReconnectCallback>;
public readonly record struct CheckReconnectCallback(bool Success, LastMatchStatus LastMatchStatus) : IModuleCallback;

/// <summary>Finds out whether a match still waits for the player, and offers him the way back.</summary>
public sealed class CheckReconnect : BaseModule<CheckReconnectArgs, CheckReconnectCallback>
{
    const int Tries = 3;
    const double Pause = .2;

    BasePopupRequest? offer;

    public override async Task<CheckReconnectCallback> Execute(CheckReconnectArgs iArgs)
    {
        // Whoever hasn't signed in has left no match.
        if (VellApi.UniqueId.Length == 0) return new(true, LastMatchStatus.HaveNotLastMatch);
        for (var tries = 1; tries <= Tries; tries++)
        {
            var reply = await VellApi.SyncLastMatch();
            if (reply is { Success: true, Info: { MatchId.Length: > 0 } match })
            {
                await HaveLastMatchReaction(match.MatchId, match.Ip, match.PlayerPort);
                return new(true, LastMatchStatus.HaveLastMatch);
            }
            if (reply.Success || reply.ErrorCode == VellErrorCode.DontHaveLastMatch) return new(true, LastMatchStatus.HaveNotLastMatch);
            await Wait.Seconds(Pause);
        }
        GameProcess.Current.Log.Warning("Last match", $"The backend doesn't tell after {Tries} tries.");
        return new(true, LastMatchStatus.CantCommunicateWithServer);
    }

    /// <summary>One offer is enough, however often it is asked.</summary>
    async Task HaveLastMatchReaction(string matchId, string ip, int playerPort)
    {
        if (offer is not null) await MasterJobManager.DoJob(new MasterJobWithdrawPopup(offer));
        offer = (await MasterJobManager.DoJob(new MasterJobAddPopupMaster(
            "Lobby", "BackToLastMatch", PopupGroupName.Message, BackgroundButton: false, [() => GoBack(matchId, ip, playerPort).Detach("Last match")]))).Request;
    }

    static Task GoBack(string matchId, string ip, int playerPort)
    {
        var known = PublicData.Instance.dataHandler;
        return MasterJobManager.DoJob(new MasterJobConnectToMatchMaker(
            EnumConnectMatchType.Reconnect, ip, playerPort, known.Text(PublicDataKeys.UniqId), known.Text(PublicDataKeys.DisplayName), VellApi.DeviceId,
            "", 0, 0, [new("Type", "InProgress"), new("MatchId", matchId)]));
    }
}
