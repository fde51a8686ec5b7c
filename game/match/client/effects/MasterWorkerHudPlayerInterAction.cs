using System.Numerics;

namespace Tarnwick.Match.Client;

/// <summary>Shows objects that fly from one player to another, each with a picture of its own.</summary>
public sealed class MasterWorkerHudPlayerInterAction : MasterWorkerAsync
{
    /// <summary>Seconds for which the picture stays where it has hit.</summary>
    const double Impact = .4;

    /// <summary>By the object's tag.</summary>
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
            Process.Scenes.Active!.Add(marker);
        }
        MasterBroadcast.SubscripBroadcast(this, (OnInterActionStartedEvent told) =>
        {
            leaving?.Stop();
            SetActiveInterAction(told.InterActionTag, true);
            SetInterActorPosition(told.InterActionTag, told.StartPosition, Quaternion.Identity);
        });
        // A phone's movement is slightly behind the server's, so at the end the picture jumps to its goal.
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
