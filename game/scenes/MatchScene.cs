namespace Tarnwick.Scenes;

/// <summary>The match, on its server and on every phone: which systems there are, in which order they start, and who hears whom.</summary>
public sealed partial class MatchScene
{
    public const string Name = "Match";

    readonly MasterWorkerEnvironmentData environment = new();
    readonly MasterWorkerNetworkManager network;
    readonly MasterWorkerCommand command;

    MatchScene()
    {
        var transport = new NetworkTransportUdp();
        var commandNetwork = new MasterWorkerLinkCommandNetwork();
        network = new() { transport = transport, Links = [transport, new MasterWorkerLinkNetworkManager(), commandNetwork] };
        command = new() { Links = [new MasterWorkerLinkCommand { network = network }] };
        command.onCommandSendEvent.Add(commandNetwork.SendCommandCallback);
        BindRoles();
    }

    IReadOnlyList<MasterWorkerAsync> Workers =>
    [
        new MasterWorkerStaticsInitiator(),
        environment,
        network,
        command,
        attributes,
        characters,
        announceRole,
    ];

    public static IEnumerable<SceneObject> Compose() => WorkerScene.Networked(new MatchScene().Workers);
}
