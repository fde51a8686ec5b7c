using System.Numerics;

namespace Tarnwick.Match.Client;

/// <summary>Shows the player whether it is his turn, or to whom he is listening. Moderators have no turns, and the dead don't wait for one.</summary>
public sealed class MasterWorkerTurnManagerHud(
    TurnPanel panelSelfTurn, ListenerPanel panelOtherTurn, MasterWorkerPlayersHud players, MasterWorkerDirectionHud directions)
    : MasterWorkerAsync, IMasterWorkerOwnerId
{
    /// <summary>Size of a player in the middle. A larger one would cover those across the table.</summary>
    const float centerSize = 1.25f;

    /// <summary>Seconds to read that a player who is out can leave.</summary>
    const double readingTime = 8;

    /// <summary>The player in the middle, and his seat.</summary>
    (IEntity Player, Vector3 Seat)? _target;
    bool isNight, hasRead;
    GameStatusTag part;

    /// <summary>The present speech, unless the panels show something else.</summary>
    TurnSpeakPlayerStartEvent? speech;

    public string OwnerId { get; set; } = "";

    public override Task ActiveMasterWorker()
    {
        DeActivePanels();
        MasterBroadcast.SubscripBroadcast(this, async (CommunicationActionActivationEvent told) =>
        {
            speech = null;
            panelOtherTurn.TalkFreely();
            await SetActivePanels(false, told.CommunicationActionActivation);
        });
        MasterBroadcast.SubscripBroadcast(this, async (TurnSpeakPlayerStartEvent turn) =>
        {
            // In scripted matches, scripts move him.
            if (turn.Title is TurnTitle.Defense or TurnTitle.LastWord) await SetTurnTarget(turn.ControllerId);
            if (players.Seat(OwnerId) is { IsDead: true }) return;
            // Scripts let players speak one by one, without a titled round.
            panelSelfTurn.Title = (turn.Title, part) switch
            {
                (TurnTitle.None, GameStatusTag.Defense) => TurnTitle.Defense,
                (TurnTitle.None, GameStatusTag.LastWord) => TurnTitle.LastWord,
                _ => turn.Title,
            };
            speech = turn;
            await SetActivePanels(turn.ControllerId == OwnerId, Waits(turn));
        });
        // If a player leaves during a speech, the others wait for one less.
        MasterBroadcast.SubscripBroadcast(this, (DisconnectedPlayersChangedEvent _) =>
        {
            if (speech is { } turn && turn.ControllerId != OwnerId) panelOtherTurn.Active = Waits(turn);
        });
        MasterBroadcast.SubscripBroadcast(this, (TurnSpeakPlayerEndEvent _) =>
        {
            EndTurnTarget();
            DeActivePanels();
        });
        MasterBroadcast.SubscripBroadcast(this, (PlayerDeadEvent dead) =>
        {
            if (dead.ControllerID != OwnerId) return;
            panelOtherTurn.IsWatching = true;
            DeActivePanels();
            Run(async me =>
            {
                await me.Seconds(readingTime);
                hasRead = true;
                panelOtherTurn.Active = MayWatch;
            });
        });
        // The result page has the same button.
        MasterBroadcast.SubscripBroadcast(this, (PostGameProcessEvent _) => End());
        MasterBroadcast.SubscripBroadcast(this, (EventGameOverHyBirdSynced _) => End());
        MasterBroadcast.SubscripBroadcast(this, (GameStatusChangedEvent told) => { part = told.Tag; });
        MasterBroadcast.SubscripBroadcast(this, (GoNightSuccessEvent _) => Turn(night: true));
        MasterBroadcast.SubscripBroadcast(this, (GoDaySuccessEvent _) => Turn(night: false));
        return Task.CompletedTask;
    }

    /// <summary>
    /// Tells the player how many speak before him. Whoever has had his turn needs no panel, because the speaker's name is at the head of the screen.
    /// </summary>
    bool Waits(TurnSpeakPlayerStartEvent turn)
    {
        if (directions.Before(OwnerId) is not { } before) return false;
        panelOtherTurn.Wait(players.Named(turn.ControllerId), before);
        return turn.CommunicationActive;
    }

    /// <summary>Moves a player into the middle of the table to defend himself or to speak his last words.</summary>
    public async Task SetTurnTarget(string controllerId)
    {
        EndTurnTarget();
        if (players.Seat(controllerId)?.Player.Entity is not { } player) return;
        _target = (player, player.PlayerPosition());
        var centre = (await MasterJobManager.DoJob(new MasterJobGetSpawnPoint("Center", 0))).Position;
        player.FindWorker<WorkerMovement>()?.UpdatePosition(centre, player.PlayerRotation(), new(centerSize));
    }

    public void EndTurnTarget()
    {
        if (_target is var (player, seat)) player.FindWorker<WorkerMovement>()?.UpdatePosition(seat, player.PlayerRotation(), Vector3.One);
        _target = null;
    }

    public async Task SetActivePanels(bool isMine, bool communicationActive)
    {
        var (player, type) = await MasterJobManager.DoJob(new MasterJobGetPlayer(OwnerId));
        if (player is null) Process.Log.Error("PlayerIsNull", "");
        else if (type == PlayerTypeEnum.WatchMan) DeActivePanels();
        else (panelSelfTurn.Active, panelOtherTurn.Active) = (isMine, communicationActive && !isMine);
    }

    void End()
    {
        panelOtherTurn.IsWatching = false;
        DeActivePanels();
    }

    /// <summary>If a moderator commands night or day during a speech, the speaker keeps his panel.</summary>
    void Turn(bool night)
    {
        isNight = night;
        speech = null;
        panelOtherTurn.Active = MayWatch;
    }

    /// <summary>
    /// Players who are out can leave at any time. By night the hint is hidden, because the countdown needs its place. In a wide window the button for it is
    /// there, and soon needs no hint.
    /// </summary>
    bool MayWatch => panelOtherTurn.IsWatching && !isNight && !(hasRead && Process.The<Screen>().IsWide);

    public void DeActivePanels()
    {
        speech = null;
        (panelSelfTurn.Active, panelOtherTurn.Active) = (false, MayWatch);
    }
}
