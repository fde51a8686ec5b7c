/*
 * Gives a test a bare network client in a process of its own, without a match scene or a seat at
 * the table.
 */
namespace Tarnwick.Tests.Match;

/// <summary>Sends the match server whatever the test likes, in the way phones do.</summary>
sealed class Stranger
{
    readonly NetworkTransportUdp transport = new() { Port = Table.Port };
    readonly GameProcess process;

    public Stranger(Table table, string name = "stranger")
    {
        process = new(name, new DateTime(2026, 1, 1, 20, 0, 0), 1);
        process.Use<INetwork>(table.Network);
        process.Do(() => process.Scenes.Kept.Add(new SceneObject("Network") { Components = [transport] }));
        table.Clock.Add(process);
        // The constructor doesn't wait for the connection, so run the clock until IsConnected
        // before relying on Send.
        process.Do(() => transport.Connect().Detach(name));
    }

    public bool IsConnected => transport.GetClients().Length > 0;

    public void Send(Message message) => process.Do(() => MessageManager.SendPacket(message, transport.NetManager));
}
