using System.Numerics;

namespace Tarnwick.Match.Client;

/// <summary>Shows what flies from one player to another. Each has its marker, which is seen from its start to its end.</summary>
public sealed class MasterWorkerHudPlayerInterAction : MasterWorkerAsync
{
    /// <summary>The seconds for which it is seen where it has hit.</summary>
    const double Impact = .4;

    /// <summary>By the names of what flies.</summary>
    readonly Dictionary<string, SceneObject> infos = new()
    {
        ["GunShot"] = new Sprite("Bullet") { Picture = "room/bullet", Height = 1.5f, Layer = 1 },
    };

    Routine? leaving;

    public override Task ActiveMasterWorker()
    {
        foreach (var marker in infos.Values)
        {
            marker.Active = false;
            Object.Parent!.Add(marker);
        }
        MasterBroadcast.SubscripBroadcast(this, (OnInterActionStartedEvent told) =>
        {
            leaving?.Stop();
            SetActiveInterAction(told.InterActionTag, true);
            SetInterActorPosition(told.InterActionTag, told.StartPosition, Quaternion.Identity);
        });
        // A phone's flight lags behind the server's. Only the arrival puts it on the spot, and its end follows at once.
        MasterBroadcast.SubscripBroadcast(this, (OnInterActionPointEndEvent told) =>
        {
            SetInterActorPosition(told.InterActorTag, told.Position, Quaternion.Identity);
        });
        MasterBroadcast.SubscripBroadcast(this, (OnInterActionEndedEvent told) =>
        {
            leaving = Run(async me =>
            {
                await me.Seconds(Impact);
                SetActiveInterAction(told.InterActorTag, false);
            });
        });
        MasterBroadcast.SubscripBroadcast(this, (OnInterActionPositionChangedEvent told) =>
        {
            SetInterActorPosition(told.InterActorTag, told.Point, told.Rotation);
        });
        return Task.CompletedTask;
    }

    void SetActiveInterAction(string tag, bool active)
    {
        if (infos.TryGetValue(tag, out var marker)) marker.Active = active;
    }

    void SetInterActorPosition(string tag, Vector3 position, Quaternion rotation)
    {
        if (infos.TryGetValue(tag, out var marker)) (marker.WorldPosition, marker.WorldRotation) = (position, rotation);
    }
}
