namespace Tarnwick.Engine;

/// <summary>Collects garbage while a frame has time left. The runtime alone lets more of it gather, and then holds up a frame for longer.</summary>
public sealed class Garbage
{
    /// <summary>Bytes that are collected within a few milliseconds.</summary>
    const int WorthCollecting = 2 << 20;

    const double Needed = 5;

    long allocated;

    /// <param name="left">Milliseconds until the next frame.</param>
    /// <returns>Whether anything was collected, which takes an unknown part of that time.</returns>
    public bool CollectWithin(double left)
    {
        var now = GC.GetTotalAllocatedBytes();
        if (left < Needed || now - allocated < WorthCollecting) return false;
        allocated = now;
        GC.Collect(0, GCCollectionMode.Forced, blocking: true);
        return true;
    }
}
