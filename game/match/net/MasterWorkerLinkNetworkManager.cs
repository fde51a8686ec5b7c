namespace Tarnwick.Match.Net;

/// <summary>Brings the two messages of joining to the network manager, and the scene's news to the phones.</summary>
public sealed class MasterWorkerLinkNetworkManager : MasterWorkerLink<MasterWorkerNetworkManager>
{
    protected override void OnSetup()
    {
        MessageManager.SubscribeReusable<MessageSetControllerId>(this, message => Worker.SetControllerId(message.OwnerId));
        MessageManager.SubscribeNetSerializableByPeer<MessageUserConnectionData>(this, (message, peer) =>
            Worker.ReceiveConnectionData(peer, message).Detach(this));
        MasterBroadcast.SubscripBroadcast(this, (SetupReadyEvent _) => { Worker.ConnectToServer().Detach(this); });
    }
}
