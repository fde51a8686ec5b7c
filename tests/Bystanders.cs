using System.Runtime.CompilerServices;

namespace Tarnwick.Tests;

/// <summary>Lets any object in a test subscribe to jobs and events, as long as the test's processes live.</summary>
static class Bystanders
{
    static readonly ConditionalWeakTable<object, Bystander> known = [];

    static Bystander Of(object who) => known.GetValue(who, static _ => new());

    extension(MasterJobManager)
    {
        public static void SubscriptJob<T, TCallback>(object owner, Func<T, Task<TCallback>> callback)
            where T : IMasterJobArgs<TCallback> where TCallback : IMasterJobCallback => MasterJobManager.SubscriptJob(Of(owner), callback);

        public static void SubscriptJob<T, TCallback>(object owner, Func<T, TCallback> callback)
            where T : IMasterJobArgs<TCallback> where TCallback : IMasterJobCallback => MasterJobManager.SubscriptJob(Of(owner), callback);

        public static void SubscriptJob<T>(object owner, Func<T, Task> callback) where T : IMasterJobArgs => MasterJobManager.SubscriptJob(Of(owner), callback);
        public static void SubscriptJob<T>(object owner, Action<T> callback) where T : IMasterJobArgs => MasterJobManager.SubscriptJob(Of(owner), callback);
        public static void RemoveSubscriptJobs(object owner) => MasterJobManager.RemoveSubscriptJobs(Of(owner));
    }

    extension(MasterBroadcast)
    {
        public static void SubscripBroadcast<T>(object owner, Func<T, Task> callback) where T : IMasterWorkerArgs =>
            MasterBroadcast.SubscripBroadcast(Of(owner), callback);
        public static void SubscripBroadcast<T>(object owner, Action<T> callback) where T : IMasterWorkerArgs =>
            MasterBroadcast.SubscripBroadcast(Of(owner), callback);
        public static void RemoveListeners(object owner) => MasterBroadcast.RemoveListeners(Of(owner));
    }

    extension(MessageManager)
    {
        public static void SubscribeReusable<T>(object owner, Action<T> receiver) where T : Message, new() =>
            MessageManager.SubscribeReusable(Of(owner), receiver);
        public static void SubscribeNetSerializableByPeer<T>(object owner, Action<T, int> receiver) where T : Message, new() =>
            MessageManager.SubscribeNetSerializableByPeer(Of(owner), receiver);
        public static void RemoveSubscriptions(object owner) => MessageManager.RemoveSubscriptions(Of(owner));
    }

    sealed class Bystander : IOwner
    {
        public bool IsDestroyed => false;
    }
}
