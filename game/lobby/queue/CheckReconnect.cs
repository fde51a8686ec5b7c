namespace Tarnwick.Lobby;

public enum LastMatchStatus { HaveLastMatch, HaveNotLastMatch, CantCommunicateWithServer }

public readonly record struct CheckReconnectArgs : IModuleArgs<CheckReconnectCallback>;
public readonly record struct CheckReconnectCallback(bool Success, LastMatchStatus LastMatchStatus) : IModuleCallback;

/// <summary>Checks whether a running match waits for the player, and offers to return there.</summary>
public sealed class CheckReconnect : BaseModule<CheckReconnectArgs, CheckReconnectCallback>
{
    const int Tries = 3;
    const double Pause = .2;

    BasePopupRequest? offer;

    /// <summary>Whether matches run in the player's own program, which only he can have closed.</summary>
    static bool IsOwnMatch => GameProcess.Current.Has<OriginAddress>(out var services) && services.IsOwn;

    public override async Task<CheckReconnectCallback> Execute(CheckReconnectArgs iArgs)
    {
        // Without an account there is no match to return to.
        if (VellApi.UniqueId.Length == 0) return new(true, LastMatchStatus.HaveNotLastMatch);
        for (var tries = 1; tries <= Tries; tries++)
        {
            var reply = await VellApi.SyncLastMatch();
            if (reply is { Success: true, Info: { MatchId.Length: > 0 } match })
            {
                await HaveLastMatchReaction(match.MatchId, match.Ip, match.PlayerPort);
                return new(true, LastMatchStatus.HaveLastMatch);
            }
            if (reply.Info is { BrokenOff: true }) await Popups.Tell("Lobby", IsOwnMatch ? "OwnMatchBrokenOff" : "MatchBrokenOff");
            if (reply.Success || reply.ErrorCode == VellErrorCode.DontHaveLastMatch) return new(true, LastMatchStatus.HaveNotLastMatch);
            await Wait.Seconds(Pause);
        }
        GameProcess.Current.Log.Warning("Last match", $"The backend hasn't answered after {Tries} tries.");
        return new(true, LastMatchStatus.CantCommunicateWithServer);
    }

    /// <summary>Offers to return only once, however often it is checked.</summary>
    async Task HaveLastMatchReaction(string matchId, string ip, int playerPort)
    {
        if (offer is not null) await MasterJobManager.DoJob(new MasterJobWithdrawPopup(offer));
        offer = (await MasterJobManager.DoJob(new MasterJobAddPopupMaster(
            "Lobby", "BackToLastMatch", PopupGroupName.Message, BackgroundButton: false,
            [() => Rejoin(matchId, ip, playerPort).Detach("Last match"), () => GiveUp(matchId).Detach("Last match")]))).Request;
    }

    static async Task Rejoin(string matchId, string ip, int playerPort)
    {
        var known = PublicData.Instance.dataHandler;
        var answer = await Waiting.For(() => MasterJobManager.DoJob(new MasterJobConnectToMatchMaker(
            EnumConnectMatchType.Reconnect, ip, playerPort, known.Text(PublicDataKeys.UniqId), known.Text(PublicDataKeys.DisplayName), VellApi.DeviceId,
            "", 0, 0, [new("Type", "InProgress"), new("MatchId", matchId)])));
        if (!answer.Connected) await Connection.TellNoWay(answer.ErrorCode);
    }

    /// <summary>Gives up the match, so that the player isn't asked again and can join another one.</summary>
    static async Task GiveUp(string matchId)
    {
        if (!(await Waiting.For(() => VellApi.LeaveMatch(matchId))).Success) await Popups.Tell("Lobby", "PostFailed");
        await MasterJobManager.DoJob(new MasterJobRandomMatchCheckAccess());
    }
}
