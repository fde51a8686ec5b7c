
namespace Tarnwick.Match.Client;

/// <summary>Shows what players ask of each other, lets whoever is asked answer, and the player challenge the speaker.</summary>
public sealed class MasterWorkerPlayerRequestHud(ChallengeButton requestButton, MasterWorkerPlayersHud players) : MasterWorkerAsync, IMasterWorkerOwnerId
{
    static readonly Dictionary<int, string> icons = new()
    {
        [PlayerRequestsData.PLAYER_REQUEST_CHALLENGE] = "icons/hand-raised", [PlayerRequestsData.PLAYER_REQUEST_PLAYER_VOTE] = "icons/vote",
    };

    static readonly ButtonStyle taken = Buttons.Round with { Fill = Palette.Success, Icon = Palette.Indigo };

    readonly Dictionary<string, Button> bubbles = [];
    readonly Dictionary<string, BasePopupRequest> popups = [];

    public string OwnerId { get; set; } = "";

    public override Task ActiveMasterWorker()
    {
        requestButton.Active = false;
        requestButton.Pressed += () =>
        {
            requestButton.Interactable = false;
            SendChallengeRequest().Detach(this);
        };
        MasterBroadcast.SubscripBroadcast(this, (GoNightSuccessEvent _) => RemoveRequests());
        MasterBroadcast.SubscripBroadcast(this, (GoDaySuccessEvent _) => RemoveRequests());
        MasterBroadcast.SubscripBroadcast(this, (ActiveChallengeRequestEvent may) => ActiveRequest(may.NumberOfLegalChallenge, may.Active));
        MasterBroadcast.SubscripBroadcast(this, (AcceptRequestEvent told) => AcceptRequestReAction(told.ControllerId));
        MasterBroadcast.SubscripBroadcast(this, (SetPlayerRequestEvent told) => PlayerRequestSet(told.Entity, told.Request));
        return Task.CompletedTask;
    }

    void ActiveRequest(int numberOfLegalChallenge, bool active)
    {
        requestButton.Active = requestButton.Interactable = active && numberOfLegalChallenge > 0;
        requestButton.Left = numberOfLegalChallenge;
        if (!active) RemoveRequests();
    }

    async Task PlayerRequestSet(IEntity holder, IPlayerRequest? request)
    {
        var id = holder.ControllerId;
        if (bubbles.Remove(id, out var old)) old.Destroy();
        if (popups.Remove(id, out var asked)) await MasterJobManager.DoJob(new MasterJobWithdrawPopup(asked));
        // Moderators see what is asked; the dead have nothing to do with it any more.
        if (request is null || players.Seat(OwnerId) is { IsDead: true }) return;
        if (request.RequestType == RequestType.Popup) await CreateRequestPopupForPlayer(holder, request.Handler);
        else CreateRequestForPlayer(holder, request);
    }

    void CreateRequestForPlayer(IEntity holder, IPlayerRequest request)
    {
        if (!icons.TryGetValue(request.RequestId, out var icon) || players.Seat(holder.ControllerId) is not { } seat) return;
        var mayAnswer = request.RequestAcceptor == OwnerId;
        var bubble = new Button
        {
            Style = mayAnswer ? Buttons.Primary : Buttons.Round, Icon = icon, TouchPasses = !mayAnswer,
            Pressed = () => Answer(CommandNames.AcceptPlayerRequest, holder),
        };
        bubbles[holder.ControllerId] = bubble;
        seat.Mark(bubble);
    }

    async Task CreateRequestPopupForPlayer(IEntity holder, CustomDynamicDataHandler named)
    {
        if (!named.GetValue("PopupGroupName", out var group) || !named.GetValue("PopupName", out var name)) return;
        var queued = await MasterJobManager.DoJob(new MasterJobAddPopupMaster(
            group.stringValue, name.stringValue, PopupGroupName.Message, BackgroundButton: false,
            [() => Answer(CommandNames.RejectPlayerRequest, holder), () => Answer(CommandNames.AcceptPlayerRequest, holder)]));
        if (queued.Request is { } request) popups[holder.ControllerId] = request;
    }

    void Answer(CommandNames answer, IEntity holder) => MasterJobManager.DoJob(new MasterJobSendCommand(
        answer, new("EntityId", holder.EntityId), new("ControllerId", holder.ControllerId), new("RequestAcceptor", OwnerId))).Detach(this);

    /// <summary>Everybody sees whose request was accepted; the others are void.</summary>
    void AcceptRequestReAction(string controllerId)
    {
        bubbles.Remove(controllerId, out var accepted);
        RemoveRequests();
        if (accepted is null) return;
        (accepted.Style, accepted.TouchPasses) = (taken, true);
        bubbles[controllerId] = accepted;
    }

    void RemoveRequests()
    {
        foreach (var bubble in bubbles.Values) bubble.Destroy();
        bubbles.Clear();
    }

    async Task SendChallengeRequest()
    {
        if ((await MasterJobManager.DoJob(new MasterJobGetPlayer(OwnerId))).Player is { } me)
            await MasterJobManager.DoJob(new MasterJobSendCommand(
                CommandNames.ChallengeRequest, new("EntityId", me.EntityId), new("ControllerId", OwnerId)));
    }
}
