using System.Numerics;

namespace Tarnwick.Match.Client;

/// <summary>Players who leave their seats or return to them leave footprints that fade.</summary>
public sealed class MasterWorkerStepsHud : MasterWorkerAsync
{
    const int Steps = 4;
    const double FadeTime = 2.5;
    const float SideOffset = .3f;

    public override Task ActiveMasterWorker()
    {
        MasterBroadcast.SubscripBroadcast(this, (EventEntityPositionChanged told) =>
        {
            if (Walks(told)) Run(me => Walk(me, told.Entity.TargetObject, told.Position));
        });
        return Task.CompletedTask;
    }

    /// <summary>Returning phones are told all positions at once, and most players are already there.</summary>
    public static bool Walks(EventEntityPositionChanged told) => Vector3.Distance(told.Entity.TargetObject.WorldPosition, told.Position) > .1f;

    static async Task Walk(Routine me, SceneObject figure, Vector3 end)
    {
        var way = Vector3.Normalize(end - figure.WorldPosition);
        var feet = new Vector3(0, .5f, 0);
        var turn = MathF.Atan2(-way.X, way.Y);
        for (var step = 0; step < Steps && !figure.IsDestroyed; step++)
        {
            var side = new Vector3(way.Y, -way.X, 0) * (step % 2 == 0 ? SideOffset : -SideOffset);
            var track = new Sprite("Track")
            {
                Picture = "figures/track", Height = 1, Order = -2, WorldPosition = figure.WorldPosition + side - feet,
                Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, turn),
            };
            GameProcess.Current.Scenes.Active!.Add(track);
            track.Animate("Fade", 1f, 0f, FadeTime, left => track.Tint = Colour.White.Fade(left), Ease.InOut);
            track.Destroy(after: FadeTime);
            await me.Seconds(.25);
        }
    }
}
