namespace Tarnwick.Match.Systems;

/// <summary>Tells every phone of a death.</summary>
public sealed class MasterWorkerLinkDieNetwork : MasterWorkerLink<MasterWorkerNetworkManager>
{
    public void OnDieCallback(DieEvent death)
    {
        if (Worker.IsServer) Worker.LinesHandler.SendToGlobal(new MessageDie { UniqId = death.UniqId, EntityId = death.Entity.EntityId });
    }
}
