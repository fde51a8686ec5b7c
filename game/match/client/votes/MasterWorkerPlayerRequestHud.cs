using Tarnwick.Look;

namespace Tarnwick.Match.Client;

/// <summary>Lets the player challenge the speaker; and the speaker choose, over the seats, whose challenge he takes.</summary>
public sealed class MasterWorkerPlayerRequestHud : MasterWorkerAsync, IMasterWorkerOwnerId
{
    readonly Dictionary<string, Button> bubbles = [];

    public required MasterWorkerPlayersHud players { get; init; }
    public required Button buttonChallenge { get; init; }
    public string OwnerId { get; set; } = "";

    public override Task ActiveMasterWorker()
    {
        buttonChallenge.Active = false;
        buttonChallenge.Pressed += () =>
        {
            buttonChallenge.Interactable = false;
            Send(CommandNames.ChallengeRequest).Detach(this);
        };
        MasterBroadcast.SubscripBroadcast(this, (ActiveChallengeRequestEvent may) =>
        {
            buttonChallenge.Active = buttonChallenge.Interactable = may is { Active: true, NumberOfLegalChallenge: > 0 };
            if (!may.Active) Clear();
        });
        MasterBroadcast.SubscripBroadcast(this, (SetPlayerRequestEvent told) => Show(told.Entity, told.Request));
        MasterBroadcast.SubscripBroadcast(this, (AcceptRequestEvent _) => Clear());
        return Task.CompletedTask;
    }

    void Show(IEntity holder, IPlayerRequest? request)
    {
        if (bubbles.Remove(holder.ControllerId, out var old)) old.Destroy();
        if (request is not { RequestType: RequestType.Normal } || players.Seat(holder.ControllerId) is not { } seat) return;
        var mayAnswer = request.RequestAcceptor == OwnerId;
        var bubble = new Button { Style = mayAnswer ? Buttons.Primary : Buttons.Round, Icon = "icons/hand-raised", Interactable = mayAnswer };
        bubble.Pressed = () => MasterJobManager.DoJob(new MasterJobSendCommand(CommandNames.AcceptPlayerRequest,
            new("EntityId", holder.EntityId), new("ControllerId", holder.ControllerId), new("RequestAcceptor", OwnerId))).Detach(this);
        bubbles[holder.ControllerId] = bubble;
        seat.Mark(bubble);
    }

    void Clear()
    {
        foreach (var bubble in bubbles.Values) bubble.Destroy();
        bubbles.Clear();
    }

    async Task Send(CommandNames command)
    {
        if ((await MasterJobManager.DoJob(new MasterJobGetPlayer(OwnerId))).Player is { } me)
            await MasterJobManager.DoJob(new MasterJobSendCommand(command, new("EntityId", me.EntityId), new("ControllerId", OwnerId)));
    }
}
