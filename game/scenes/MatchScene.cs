namespace Tarnwick.Scenes;

/// <summary>Puts together the match, on its server and on every phone: its systems in the order in which they start, and who listens to whom.</summary>
public sealed partial class MatchScene
{
    public const string Name = "Match";

    readonly MasterWorkerEnvironmentData environment = new();
    readonly MasterWorkerLinkNetworkManager networkLink = new();
    readonly MasterWorkerNetworkManager network;
    readonly MasterWorkerCommand command;

    MatchScene()
    {
        actionNetwork = new() { actions = actions };
        turnNetwork = new() { turns = turns };
        statusNetwork = new() { status = gameStatus };
        idleCheck = new() { m_AfkDetection = new SceneObject("Silent turn") { Components = [new Actions { Instructions = [silentTurn] }] } };
        var transport = new NetworkTransportUdp();
        var commandNetwork = new MasterWorkerLinkCommandNetwork();
        network = new() { transport = transport, Links = [transport, commandNetwork, statsNetwork, .. News] };
        command = new() { Links = [new MasterWorkerLinkCommand { network = network }] };
        command.onCommandSendEvent.Add(commandNetwork.SendCommandCallback);
        BindTime();
        BindPlayers();
        BindRoles();
        BindRules();
        BindScenario();
        BindTurns();
        BindVotes();
        BindActions();
        BindNight();
        BindRequests();
        BindPopups();
        BindEffects();
        BindPlayerStats();
        BindInteraction();
        BindLeaving();
        BindRuling();
        BindVoices();
        BindReports();
        BindScripts();
        // Must come last: other listeners still find the player by his lost connection.
        network.disconnectEvent.Add(playersLink.PlayerAfterDisconnectedCallback);
    }

    /// <summary>Everything that the server tells phones. A returning phone is told in this order.</summary>
    MatchNews[] News =>
    [
        networkLink, characterNetwork, attributeNetwork, deathsNetwork, movementNetwork, dayNightNetwork, timerNetwork, stateNetwork, statusNetwork,
        turnNetwork, speakingNetwork, gameDataNetwork, effectNetwork, voteNetwork, queryNetwork, requestNetwork, announceNetwork, roleStatusNetwork,
        sleepNetwork, popupNetwork, flightNetwork, indicatorNetwork, actionNetwork, leaveNetwork, safeToLeaveNetwork, communicationNetwork, channelNetwork,
        reportNetwork, gameOverNetwork, .. scriptNews,
    ];

    IReadOnlyList<MasterWorkerAsync> Workers =>
    [
        new MasterWorkerStaticsInitiator(),
        environment,
        new MasterWorkerMemoryManagement(),
        new MasterWorkerFrameController { ServerFrameTarget = MatchServer.FramesASecond },
        network,
        command,
        spawnPoints,
        spawnManager,
        teams,
        deaths,
        movement,
        players,
        attributes,
        characters,
        announceRole,
        roleStatus,
        new MasterWorkerSynchronize { news = News },
        timer,
        dayNight,
        calculator,
        gameData,
        new MasterWorkerGameDetails(),
        gameEvents,
        new MasterWorkerSecureVoting(),
        actions,
        stateMachineCore,
        gameStatus,
        popups,
        networkPopups,
        gameLog,
        scores,
        accuracies,
        gameOver,
        turns,
        speaking,
        speakingManager,
        challengeSpeaking,
        talkingHead,
        votes,
        votingManager,
        statusQuery,
        requests,
        statusEffects,
        playerStats,
        interaction,
        indicator,
        idleRecords,
        idleCheck,
        leavers,
        safeToLeave,
        ruling,
        .. voices,
        reports,
        .. scriptSystems,
        sleep,
        users,
        new MasterWorkerPlayerDataCore(),
        .. Setups,
        .. huds,
    ];

    IEnumerable<SceneObject> Compose()
    {
        // The huds exist only after their widgets were created.
        var screens = Screens();
        return WorkerScene.Networked(Workers).Concat(scriptObjects).Concat(screens);
    }

    /// <summary>Adds the match scene and the scenes of all variants to a process.</summary>
    public static void Define(Engine.Scenes scenes)
    {
        scenes.Define(Name, static () => new MatchScene().Compose());
        foreach (var id in SetupScene.Ids) scenes.Define(SetupScene.NameOf(id), () => SetupScene.Compose(id));
    }
}
