using System.Numerics;

namespace Tarnwick.Match.Systems;

/// <summary>Lets an object, such as a bullet, fly from one player to another: straight on the server, in a curve on phones.</summary>
public sealed class MasterWorkerPlayersInteraction : MasterWorkerAsync
{
    public readonly MasterWorkerEvent<OnInterActionStartedEvent> onInterActiveStartedEvent = new();
    public readonly MasterWorkerEvent<OnInterActionEndedEvent> onInterActiveEndedEvent = new();
    public readonly MasterWorkerEvent<OnInterActionPointStartEvent> onInteractPointStartEvent = new();
    public readonly MasterWorkerEvent<OnInterActionPointEndEvent> onInteractPointEndEvent = new();
    public readonly MasterWorkerEvent<OnInterActionPositionChangedEvent> onInterActivePositionChangedEvent = new();

    SceneObject interActor = null!;

    public override Task ActiveMasterWorker()
    {
        Object.Parent!.Add(interActor = new SceneObject("Player - InterActor"));
        MasterJobManager.SubscriptJob(this, async (MasterJobInterActionPlayers job) =>
        {
            await InterAct(job.InterActorTag, job.StartPoint, job.Infos);
        });
        return Task.CompletedTask;
    }

    public async Task InterAct(string interActorTag, Vector3 startPoint, InterActorInfo[] infos)
    {
        StartInterAction(interActorTag, startPoint);
        interActor.WorldPosition = startPoint;
        foreach (var info in infos)
        {
            await onInteractPointStartEvent.RaiseAndBroadcast(new(interActorTag, info.Position, info.Time));
            var from = interActor.WorldPosition;
            await Fly(interActorTag, info.Position, info.Time, share => Vector3.Lerp(from, info.Position, share));
            info.InterActorCallback?.Invoke(info.Target);
            await onInteractPointEndEvent.RaiseAndBroadcast(new(interActorTag, info.Position));
        }
        EndInterAction(interActorTag);
    }

    public void StartInterAction(string interActorTag, Vector3 position) =>
        onInterActiveStartedEvent.RaiseAndBroadcast(new(interActorTag, position)).Detach(this);

    public void EndInterAction(string interActorTag) => onInterActiveEndedEvent.RaiseAndBroadcast(new(interActorTag)).Detach(this);

    /// <summary>Repeats one stage of the server's movement on a phone, curved towards the middle of the table.</summary>
    public void MoveInterAction(string interActorTag, Vector3 point, float time)
    {
        Move().Detach(this);

        async Task Move()
        {
            await onInteractPointStartEvent.RaiseAndBroadcast(new(interActorTag, point, time));
            await Fly(interActorTag, point, time, share =>
            {
                var last = interActor.WorldPosition;
                var next = last + (point * share - last) * (float)Math.Clamp(Process.FrameTime, 0, 1);
                var way = next - last;
                if (way.Length() > 0.00001f) interActor.WorldRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(-way.X, way.Y));
                return next;
            });
            await onInteractPointEndEvent.RaiseAndBroadcast(new(interActorTag, point));
        }
    }

    async Task Fly(string tag, Vector3 point, float time, Func<float, Vector3> place)
    {
        for (var passed = 0d; passed < time; passed += Process.FrameTime)
        {
            interActor.WorldPosition = place((float)(passed / time));
            await onInterActivePositionChangedEvent.RaiseAndBroadcast(new(tag, interActor.WorldPosition, interActor.WorldRotation));
            await Wait.NextFrame();
        }
        interActor.WorldPosition = point;
    }
}

/// <summary>Takes movements from the server on a phone.</summary>
public sealed class MasterWorkerLinkInterActionPlayers : MasterWorkerLink<MasterWorkerPlayersInteraction>
{
    protected override void OnSetup()
    {
        MessageManager.SubscribeReusable<MessageOnInterActionStarted>(this, message =>
        {
            Worker.StartInterAction(message.InterActionTag, message.StartPosition);
            Worker.MoveInterAction(message.InterActionTag, message.StartPosition, 0);
        });
        MessageManager.SubscribeReusable<MessageOnInterActionEnded>(this, message => Worker.EndInterAction(message.InterActorTag));
        MessageManager.SubscribeReusable<MessageOnInterActionPointStart>(this, message =>
            Worker.MoveInterAction(message.InterActorTag, message.Point, message.Time));
        MessageManager.SubscribeReusable<MessageOnInterActionPointEnd>(this, message => Worker.MoveInterAction(message.InterActionTag, message.Point, 0));
    }
}

/// <summary>Tells every phone the start of each stage. Phones calculate the rest.</summary>
public sealed class MasterWorkerLinkInterActionPlayersNetwork : MatchNews
{
    public void InterActionStartedCallback(OnInterActionStartedEvent told) =>
        TellAll(new MessageOnInterActionStarted { InterActionTag = told.InterActionTag, StartPosition = told.StartPosition });

    public void InterActionEndedCallback(OnInterActionEndedEvent told) => TellAll(new MessageOnInterActionEnded { InterActorTag = told.InterActorTag });

    public void InterActionPointStartCallback(OnInterActionPointStartEvent told) =>
        TellAll(new MessageOnInterActionPointStart { InterActorTag = told.InterActorTag, Point = told.Point, Time = told.Time });

    public void InterActionPointEndedCallback(OnInterActionPointEndEvent told) =>
        TellAll(new MessageOnInterActionPointEnd { InterActionTag = told.InterActorTag, Point = told.Position });
}
