using Concentus;
using Concentus.Enums;

namespace Tarnwick.Voice;

/// <summary>What both ends of a voice agree upon.</summary>
public static class VoiceCodec
{
    /// <summary>Samples a second, and in one frame of 20 ms.</summary>
    public const int Rate = 16000, FrameSamples = Rate / 50;

    public const double FrameTime = 0.02;

    // A library that happens to lie on the machine is not the one that was tested.
    static VoiceCodec() => OpusCodecFactory.AttemptToUseNativeLibrary = false;

    internal static IOpusEncoder Encoder()
    {
        var encoder = OpusCodecFactory.CreateEncoder(Rate, 1, OpusApplication.OPUS_APPLICATION_VOIP);
        encoder.SignalType = OpusSignal.OPUS_SIGNAL_VOICE;
        encoder.Bitrate = 24000;
        encoder.Complexity = 5;
        // Each frame carries a rough copy of the one before it.
        encoder.UseInbandFEC = true;
        encoder.PacketLossPercent = 10;
        return encoder;
    }

    public static IOpusDecoder Decoder(int rate) => OpusCodecFactory.CreateDecoder(rate, 1);
}
