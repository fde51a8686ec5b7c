namespace Tarnwick.Voice;

/// <summary>The speaker on a connection, and the connections of those who may hear him.</summary>
public readonly record struct VoiceAudience(int Speaker, IEnumerable<int> Listeners);

/// <summary>Passes frames on without decoding them. Its owner decides for each frame who may hear it.</summary>
public sealed class VoiceRelay
{
    /// <summary>Most frames a second from one speaker, because each is sent to many. Up to a second's worth may arrive at once.</summary>
    const int Most = 60;

    readonly Allowance<int> frames = new(Most, TimeSpan.FromSeconds(1) / Most);
    readonly IEndpoint endpoint;
    readonly Func<int, VoiceAudience?> audience;

    /// <param name="audience">Returns null for a connection that nobody may hear.</param>
    public VoiceRelay(IEndpoint endpoint, Func<int, VoiceAudience?> audience)
    {
        (this.endpoint, this.audience) = (endpoint, audience);
        endpoint.ReceivedOnce += Pass;
        endpoint.Disconnected += (peer, _) => frames.Forget(peer);
    }

    public delegate void Listener(int speaker, int number, ReadOnlySpan<byte> speech);

    /// <summary>Gets every frame that is passed on.</summary>
    public event Listener? Passed;

    void Pass(int peer, byte[] bytes, int start, int length)
    {
        var frame = bytes.AsSpan(start, length);
        if (length is <= VoiceFrame.Head or > VoiceFrame.Longest || !frames.TryTake(peer) || audience(peer) is not var (speaker, listeners)) return;
        var number = VoiceFrame.Read(frame).Number;
        VoiceFrame.Write(frame, speaker, number);
        foreach (var listener in listeners) endpoint.SendOnce(listener, frame);
        Passed?.Invoke(speaker, number, frame[VoiceFrame.Head..]);
    }
}
