using Concentus;

namespace Tarnwick.Voice;

/// <summary>Turns what a microphone records into frames, for as long as the player speaks and may be heard.</summary>
/// <param name="send">Gets each frame; its bytes are good only for the call.</param>
public sealed class VoiceMouth(VoiceMouth.Send send)
{
    /// <summary>Blocks before speech that go out too, so that no word loses its beginning.</summary>
    const int Before = 4;

    readonly VoiceGate gate = new();
    readonly Queue<(int Number, float[] Block)> held = [];
    readonly byte[] frame = new byte[VoiceFrame.Longest];
    IOpusEncoder? encoder;
    int number;

    public delegate void Send(ReadOnlySpan<byte> frame);

    /// <summary>Whether the last block was speech that others may hear.</summary>
    public bool Speaks { get; private set; }

    /// <summary>Whether the player may be heard. The gate listens all the same, to know the room when it opens.</summary>
    public bool IsOpen
    {
        get;
        set
        {
            // What was said while it was closed is nobody's business.
            if (!value) held.Clear();
            Speaks &= value;
            field = value;
        }
    }

    public void Hear(float[] block)
    {
        number++;
        Speaks = gate.Passes(block) & IsOpen;
        if (!IsOpen) return;
        held.Enqueue((number, block));
        if (Speaks)
            while (held.TryDequeue(out var next)) Say(next.Number, next.Block);
        else if (held.Count > Before) held.Dequeue();
    }

    void Say(int number, float[] block)
    {
        var size = (encoder ??= VoiceCodec.Encoder()).Encode(block, block.Length, frame.AsSpan(VoiceFrame.Head), frame.Length - VoiceFrame.Head);
        VoiceFrame.Write(frame, 0, number);
        send(frame.AsSpan(0, VoiceFrame.Head + size));
    }
}
