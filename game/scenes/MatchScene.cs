namespace Tarnwick.Scenes;

/// <summary>The match, on its server and on every phone: which systems there are, in which order they start, and who hears whom.</summary>
public sealed partial class MatchScene
{
    public const string Name = "Match";

    readonly MasterWorkerEnvironmentData environment = new();
    readonly MasterWorkerLinkNetworkManager networkLink = new();
    readonly MasterWorkerNetworkManager network;
    readonly MasterWorkerCommand command;

    MatchScene()
    {
        var transport = new NetworkTransportUdp();
        var commandNetwork = new MasterWorkerLinkCommandNetwork();
        network = new() { transport = transport, Links = [transport, networkLink, commandNetwork] };
        command = new() { Links = [new MasterWorkerLinkCommand { network = network }] };
        command.onCommandSendEvent.Add(commandNetwork.SendCommandCallback);
        BindPlayers();
        // The last listener of all: the others still look the player up by the connection that is lost.
        network.disconnectEvent.Add(playersLink.PlayerAfterDisconnectedCallback);
    }

    IReadOnlyList<MasterWorkerAsync> Workers =>
    [
        new MasterWorkerStaticsInitiator(),
        environment,
        network,
        command,
        spawnPoints,
        spawnManager,
        teams,
        deaths,
        players,
    ];

    public static IEnumerable<SceneObject> Compose() => WorkerScene.Networked(new MatchScene().Workers);
}
