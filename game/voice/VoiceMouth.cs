using Concentus;

namespace Tarnwick.Voice;

/// <summary>Turns recorded sound into frames, while the player speaks and others may hear him.</summary>
/// <param name="send">Gets each frame. Its bytes are valid only during the call.</param>
public sealed class VoiceMouth(VoiceMouth.Send send)
{
    /// <summary>Blocks before the speech that are also sent, so that its beginning isn't cut off.</summary>
    const int Before = 4;

    readonly VoiceGate gate = new();
    readonly Queue<(int Number, float[] Block)> held = [];
    readonly byte[] frame = new byte[VoiceFrame.Longest];
    IOpusEncoder? encoder;
    int number;

    public delegate void Send(ReadOnlySpan<byte> frame);

    /// <summary>Whether the last block was speech that others could hear.</summary>
    public bool Speaks { get; private set; }

    /// <summary>Whether others may hear the player. While they may not, the gate still learns the noise of the room.</summary>
    public bool IsOpen
    {
        get;
        set
        {
            // Discards what was recorded before muting.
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
