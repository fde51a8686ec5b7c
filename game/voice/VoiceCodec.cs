using Concentus;
using Concentus.Enums;

namespace Tarnwick.Voice;

/// <summary>Encoding used at both ends of a voice connection.</summary>
public static class VoiceCodec
{
    /// <summary>Samples a second, and samples in a frame of 20 ms.</summary>
    public const int Rate = 16000, FrameSamples = Rate / 50;

    public const double FrameTime = 0.02;

    // Uses only the tested code, not whatever native library the machine has.
    static VoiceCodec() => OpusCodecFactory.AttemptToUseNativeLibrary = false;

    internal static IOpusEncoder Encoder()
    {
        var encoder = OpusCodecFactory.CreateEncoder(Rate, 1, OpusApplication.OPUS_APPLICATION_VOIP);
        encoder.SignalType = OpusSignal.OPUS_SIGNAL_VOICE;
        encoder.Bitrate = 24000;
        encoder.Complexity = 5;
        // Each frame contains a rough copy of the previous one, in case that is lost.
        encoder.UseInbandFEC = true;
        encoder.PacketLossPercent = 10;
        return encoder;
    }

    public static IOpusDecoder Decoder(int rate) => OpusCodecFactory.CreateDecoder(rate, 1);
}
