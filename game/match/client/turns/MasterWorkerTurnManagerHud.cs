namespace Tarnwick.Match.Client;

/// <summary>Says plainly whether it is the player's turn or whom he listens to. A moderator has no turns, and the dead wait for none.</summary>
public sealed class MasterWorkerTurnManagerHud(
    TurnPanel panelSelfTurn, ListenerPanel panelOtherTurn, MasterWorkerPlayersHud players, MasterWorkerDirectionHud directions)
    : MasterWorkerAsync, IMasterWorkerOwnerId
{
    bool isNight;
    GameStatusTag part;

    public string OwnerId { get; set; } = "";

    public override Task ActiveMasterWorker()
    {
        DeActivePanels();
        MasterBroadcast.SubscripBroadcast(this, async (CommunicationActionActivationEvent told) =>
        {
            panelOtherTurn.TalkFreely();
            await SetActivePanels(false, told.CommunicationActionActivation);
        });
        MasterBroadcast.SubscripBroadcast(this, async (TurnSpeakPlayerStartEvent turn) =>
        {
            if (players.Seat(OwnerId) is { IsDead: true }) return;
            // Scripts let players speak one by one, without a round that has a title.
            panelSelfTurn.Title = (turn.Title, part) switch
            {
                (TurnTitle.None, GameStatusTag.Defense) => TurnTitle.Defense,
                (TurnTitle.None, GameStatusTag.LastWord) => TurnTitle.LastWord,
                _ => turn.Title,
            };
            panelOtherTurn.Hear(players.Named(turn.ControllerId), directions.Before(OwnerId));
            await SetActivePanels(turn.ControllerId == OwnerId, turn.CommunicationActive);
        });
        MasterBroadcast.SubscripBroadcast(this, (TurnSpeakPlayerEndEvent _) => DeActivePanels());
        MasterBroadcast.SubscripBroadcast(this, (Tarnwick.Match.Systems.PlayerDeadEvent dead) =>
        {
            if (dead.ControllerID != OwnerId) return;
            panelOtherTurn.Watch();
            DeActivePanels();
        });
        MasterBroadcast.SubscripBroadcast(this, (GameStatusChangedEvent told) => { part = told.Tag; });
        MasterBroadcast.SubscripBroadcast(this, (GoNightSuccessEvent _) => Turn(night: true));
        MasterBroadcast.SubscripBroadcast(this, (GoDaySuccessEvent _) => Turn(night: false));
        return Task.CompletedTask;
    }

    public async Task SetActivePanels(bool isMine, bool communicationActive)
    {
        var (player, type) = await MasterJobManager.DoJob(new MasterJobGetPlayer(OwnerId));
        if (player is null) Process.Log.Error("PlayerIsNull", "");
        else if (type == PlayerTypeEnum.WatchMan) DeActivePanels();
        else (panelSelfTurn.Active, panelOtherTurn.Active) = (isMine, communicationActive && !isMine);
    }

    void Turn(bool night)
    {
        isNight = night;
        DeActivePanels();
    }

    /// <summary>Whoever is out may go at any time, but by night there is no room to say so: there stands how long it lasts.</summary>
    public void DeActivePanels() => (panelSelfTurn.Active, panelOtherTurn.Active) = (false, panelOtherTurn.again.Active && !isNight);
}
