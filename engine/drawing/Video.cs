using System.Numerics;
using SkiaSharp;

namespace Tarnwick.Engine;

/// <summary>A video from the content. It is read when first shown, and keeps one frame at a time.</summary>
public sealed class Video(string path)
{
    SKCodec? codec;
    SKBitmap? now;

    SKCodec Codec => codec ??= SKCodec.Create(path) ?? throw new InvalidDataException($"\"{path}\" is no moving picture.");

    public Vector2 Size => new(Codec.Info.Width, Codec.Info.Height);
    public int Frames => Codec.FrameCount;

    /// <summary>Goes on to a frame. Don't skip any, as each contains only the changes since the one before it.</summary>
    /// <returns>Seconds to show the frame.</returns>
    public double Turn(int frame)
    {
        now ??= new(new SKImageInfo(Codec.Info.Width, Codec.Info.Height, SKColorType.Bgra8888, SKAlphaType.Premul));
        var result = Codec.GetPixels(now.Info, now.GetPixels(), new SKCodecOptions(frame, frame - 1));
        if (result is not SKCodecResult.Success) throw new InvalidDataException($"Frame {frame} of \"{path}\" can't be read: {result}");
        return Codec.FrameInfo[frame].Duration / 1000.0;
    }

    internal void Paint(Painter painter, Rect rect)
    {
        if (now is null) return;
        using var image = SKImage.FromPixels(now.PeekPixels());
        painter.Canvas.DrawImage(image, rect.ToSk(), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.None));
    }

    /// <summary>Frees memory; the video can be shown again.</summary>
    public void Close()
    {
        codec?.Dispose();
        now?.Dispose();
        (codec, now) = (null, null);
    }

    /// <summary>Writes a video from frames of the same size.</summary>
    /// <param name="quality">From 0 to 100.</param>
    public static byte[] Write(IEnumerable<SKBitmap> frames, TimeSpan each, float quality)
    {
        using var data = SKWebpEncoder.EncodeAnimated([.. frames.Select(frame => new SKWebpEncoderFrame(frame, each))],
            new(SKWebpEncoderCompression.Lossy, quality));
        return data!.ToArray();
    }
}
