namespace Tarnwick.Match.Client;

/// <summary>Shows the players' requests, lets the player answer those to him, and lets him challenge the speaker.</summary>
public sealed class MasterWorkerPlayerRequestHud(ChallengeButton requestButton, MasterWorkerPlayersHud players) : MasterWorkerAsync, IMasterWorkerOwnerId
{
    /// <summary>The icon of each kind of request, and its answer.</summary>
    static readonly Dictionary<int, (string Icon, string Answer)> kinds = new()
    {
        [PlayerRequestsData.PLAYER_REQUEST_CHALLENGE] = ("icons/hand-raised", "چالش بده"),
        [PlayerRequestsData.PLAYER_REQUEST_NEGOTIATE] = ("icons/coin", "می‌پذیرم"),
        [PlayerRequestsData.PLAYER_REQUEST_PLAYER_VOTE] = ("icons/vote", "رأیم با تو"),
    };

    static readonly ButtonStyle
        asked = Buttons.Round with { Padding = new(14), IconSize = 44 },
        taken = asked with { Fill = Palette.Success, Icon = Palette.Indigo },
        answer = Buttons.ByHand with { Padding = new(20, 12), Radius = 28, IconSize = 40, Text = Styles.Button with { Size = 32 } };

    readonly Dictionary<string, Button> bubbles = [];
    readonly Dictionary<string, BasePopupRequest> popups = [];

    /// <summary>Whether the player could ask for a challenge when the speech began.</summary>
    bool hadChallenge;

    public string OwnerId { get; set; } = "";

    public override Task ActiveMasterWorker()
    {
        requestButton.Active = false;
        requestButton.Pressed += () =>
        {
            requestButton.Wait();
            SendChallengeRequest().Detach(this);
        };
        MasterBroadcast.SubscripBroadcast(this, (GoNightSuccessEvent _) => RemoveRequests());
        MasterBroadcast.SubscripBroadcast(this, (GoDaySuccessEvent _) => RemoveRequests());
        MasterBroadcast.SubscripBroadcast(this, (ActiveChallengeRequestEvent may) => ActiveRequest(may.NumberOfLegalChallenge, may.Active));
        // A kicked player can't ask: the server shows his raised hand to nobody.
        MasterBroadcast.SubscripBroadcast(this, (DisconnectedPlayersChangedEvent _) => { requestButton.Active = hadChallenge && players.TakesPart; });
        MasterBroadcast.SubscripBroadcast(this, (AcceptRequestEvent told) => AcceptRequestReAction(told.ControllerId, told.RequestId));
        MasterBroadcast.SubscripBroadcast(this, (SetPlayerRequestEvent told) => PlayerRequestSet(told.Entity, told.Request));
        return Task.CompletedTask;
    }

    void ActiveRequest(int numberOfLegalChallenge, bool active)
    {
        requestButton.Active = hadChallenge = active && numberOfLegalChallenge > 0;
        if (requestButton.Active) requestButton.Open(numberOfLegalChallenge);
        if (!active) RemoveChallenges();
    }

    async Task PlayerRequestSet(IEntity holder, IPlayerRequest? request)
    {
        var id = holder.ControllerId;
        if (bubbles.Remove(id, out var old)) old.Destroy();
        if (request is not ChallengeRequest && popups.Remove(id, out var asked)) await MasterJobManager.DoJob(new MasterJobWithdrawPopup(asked));
        // Moderators see all requests; the dead see none.
        if (request is null || players.Seat(OwnerId) is { IsDead: true }) return;
        if (request.RequestType == RequestType.Popup) await CreateRequestPopupForPlayer(holder, request.Handler);
        else CreateRequestForPlayer(holder, request);
    }

    void CreateRequestForPlayer(IEntity holder, IPlayerRequest request)
    {
        if (!kinds.TryGetValue(request.RequestId, out var kind) || players.Seat(holder.ControllerId) is not { } seat) return;
        var mayAnswer = request.RequestAcceptor == OwnerId;
        var bubble = new Button
        {
            Name = "Answer", Style = mayAnswer ? answer : asked, Icon = kind.Icon, Text = mayAnswer ? kind.Answer : "", Spacing = 10,
            TouchPasses = !mayAnswer,
            Pressed = () => Answer(CommandNames.AcceptPlayerRequest, holder),
        };
        bubbles[holder.ControllerId] = bubble;
        seat.Mark(bubble);
        // Neighbours' gestures mustn't cover the answer.
        if (mayAnswer) seat.IndexInParent = int.MaxValue;
        // After a return, too.
        if (request is ChallengeRequest && holder.ControllerId == OwnerId) requestButton.Wait();
    }

    async Task CreateRequestPopupForPlayer(IEntity holder, CustomDynamicDataHandler named)
    {
        if (!named.GetValue("PopupGroupName", out var group) || !named.GetValue("PopupName", out var name)) return;
        var queued = await MasterJobManager.DoJob(new MasterJobAddPopupMaster(
            group.stringValue, name.stringValue, PopupGroupName.Message, BackgroundButton: false,
            [() => Answer(CommandNames.AcceptPlayerRequest, holder), () => Answer(CommandNames.RejectPlayerRequest, holder)],
            RTexts: ["", named.Text(PlayerRequestsData.POPUP_TEXT)]));
        if (queued.Request is { } request) popups[holder.ControllerId] = request;
    }

    void Answer(CommandNames answer, IEntity holder) => MasterJobManager.DoJob(new MasterJobSendCommand(
        answer, new("EntityId", holder.EntityId), new("ControllerId", holder.ControllerId), new("RequestAcceptor", OwnerId))).Detach(this);

    /// <summary>Shows everybody whose request was accepted. An accepted challenge cancels the others.</summary>
    void AcceptRequestReAction(string controllerId, int requestId)
    {
        Button? accepted = null;
        if (RequestOf(controllerId)?.RequestId == requestId) bubbles.Remove(controllerId, out accepted);
        if (requestId == PlayerRequestsData.PLAYER_REQUEST_CHALLENGE)
        {
            requestButton.Close(isMine: controllerId == OwnerId, players.Seat(controllerId)?.Player.DisplayName ?? "");
            RemoveChallenges();
        }
        if (accepted is null) return;
        accepted.Style = taken;
        accepted.Text = "";
        accepted.TouchPasses = true;
        bubbles[controllerId] = accepted;
    }

    void RemoveRequests() => RemoveBubbles(static _ => true);
    void RemoveChallenges() => RemoveBubbles(static request => request is not PlayerVoteRequest);

    void RemoveBubbles(Func<IPlayerRequest?, bool> which)
    {
        foreach (var (id, bubble) in bubbles.Where(shown => which(RequestOf(shown.Key))).ToArray())
        {
            bubbles.Remove(id);
            bubble.Destroy();
        }
    }

    IPlayerRequest? RequestOf(string id) => players.Seat(id)?.Player.Entity.FindWorker<WorkerPlayerRequest>()?.Request;

    async Task SendChallengeRequest()
    {
        if ((await MasterJobManager.DoJob(new MasterJobGetPlayer(OwnerId))).Player is { } me)
            await MasterJobManager.DoJob(new MasterJobSendCommand(
                CommandNames.ChallengeRequest, new("EntityId", me.EntityId), new("ControllerId", OwnerId)));
    }
}
