namespace Tarnwick.Match.Net;

/// <summary>Passes the two messages of joining to the network manager, and on the server sends news of the scene to the phones.</summary>
public sealed class MasterWorkerLinkNetworkManager : MatchNews
{
    protected override void OnSetup()
    {
        MessageManager.SubscribeReusable<MessageSetControllerId>(this, message => Worker.SetControllerId(message.OwnerId));
        MessageManager.SubscribeNetSerializableByPeer<MessageUserConnectionData>(this, (message, peer) =>
            Worker.ReceiveConnectionData(peer, message).Detach(this));
        MasterBroadcast.SubscripBroadcast(this, (SetupReadyEvent _) =>
        {
            Run(async me =>
            {
                // The first picture of the scene takes a slow phone seconds, in which the server would give it up for lost.
                await me.NextFrame();
                await Worker.ConnectToServer();
            });
        });
        MessageManager.SubscribeReusable<MessageSeatTaken>(this, _ =>
        {
            MasterBroadcast.Broadcast(new SeatTakenEvent()).Detach(this);
            Worker.Disconnect();
        });
    }

    // Seats.

    public void PlayersChangedCallback(PlayersChangedEvent changed) => TellAll(new MessagePlayersChanged { Players = changed.PlayerGroups });

    public void PlayerUpdatedCallback(PlayerUpdatedEvent updated) => TellAll(new MessagePlayerUpdated
    {
        Type = updated.Type,
        EntityId = updated.Player.EntityId,
        ControllerId = updated.Player.ConnectionId,
        DisplayName = updated.Player.DisplayName,
        UniqId = updated.Player.UniqId,
        PeerId = updated.Player.PeerId,
        Data = [.. updated.Player.CustomData.data],
    });

    public void PlayersDeadCallback(PlayerDeadEvent dead) =>
        TellAll(new MessagePlayerDead { EntityID = dead.EntityID, ControllerID = dead.ControllerID });

    /// <summary>Only the Mafia knows how many of each team are dead.</summary>
    public void DeadCountChangeCallback(DeadCountChangeEvent changed)
    {
        if (IsServer) TellMafia().Detach(this);

        async Task TellMafia() => Tell(
            (await MasterJobManager.DoJob(new MasterJobGetAllCharacterEntities(TeamNames.Mafia))).Characters.Select(static role => role.ControllerId),
            new MessageDeacCountChange { DeadNumber = changed.DeadNumber });
    }

    /// <summary>A player who changes sides is told what his new team knows.</summary>
    public void CharacterCreatedCallback(CharacterCreatedEvent created)
    {
        if (IsServer && created.Character.Character.team == TeamNames.Mafia) Tell().Detach(this);

        async Task Tell() => this.Tell(created.Character.ControllerId,
            new MessageDeacCountChange { DeadNumber = (await MasterJobManager.DoJob(new MasterJobGetRelatedData())).DeadNumber });
    }

    public void PlayerValidationFailedCallback(PlayerValidateFailedEvent refused) => Worker.Disconnect(refused.Peer);

    // Objects in the scene.

    public void SpawnObjectCallback(SpawnObjectEvent spawned)
    {
        if (spawned is not { Entity: { } entity, SpawnArgs: { Sync: true } args }) return;
        TellAll(new MessageSpawnObject
        {
            ObjectPath = args.ObjectPath,
            Pool = args.Pool,
            Position = args.Position,
            Rotation = args.Rotation,
            IsEntity = args.IsEntity,
            ControllerId = args.ControllerId,
            EntityId = entity.EntityId,
            Name = args.Name,
            Team = args.Team,
            CustomData = args.CustomStringDatas,
        });
    }

    public void DeSpawnObjectCallback(DeSpawnObjectEvent gone)
    {
        if (gone.Entity is not { } entity) return;
        var message = new MessageDeSpawnObject { EntityId = entity.EntityId };
        // Only the role's player may know: others would notice that a role has changed.
        if (entity is EntityBaseCharacter) Tell(entity.ControllerId, message);
        else TellAll(message);
    }

    // Day and night.

    /// <summary>At night the Mafia shares a line, and everybody else is alone on his.</summary>
    public void GoNightCallback(GoNightSuccessEvent night) =>
        ChangeLines(static team => team == TeamNames.Mafia ? LineName.Mafia : LineName.Self);

    public void GoDayCallback(GoDaySuccessEvent day) => ChangeLines(static _ => LineName.Global);

    void ChangeLines(Func<TeamNames, LineName> lineOf)
    {
        if (IsServer) Worker.ChangeLines(lineOf).Detach(this);
    }

    // Returning players.

    public override async Task BringUpToDate(Player player)
    {
        await SetLine(player.ConnectionId);
        Tell(player.ConnectionId, new MessagePlayersChanged { Players = (await MasterJobManager.DoJob(new MasterJobGetPlayerGroups())).Players });
    }

    /// <summary>Puts a player on the same line as those who are awake with him.</summary>
    async Task SetLine(string id)
    {
        var role = (await MasterJobManager.DoJob(new MasterJobFindEntityCharacter(id))).Entity;
        var isNight = (await MasterJobManager.DoJob(new MasterJobIsNight())).IsNight;
        var isMafia = role?.Character.team == TeamNames.Mafia;
        if (isMafia) Worker.LinesHandler.AddMafia(id);
        // Players without a role stay on the global line, because the day puts only those with a role back.
        if (isNight && role is null) return;
        var line =
            !isNight ? LineName.Global
            : isMafia ? LineName.Mafia
            : LineName.Self;
        Worker.LinesHandler.ChangePlayerLine(id, line);
    }
}
