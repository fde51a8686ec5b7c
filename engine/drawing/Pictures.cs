using SkiaSharp;
using Svg.Skia;

namespace Tarnwick.Engine;

/// <summary>A picture from the content, drawn sharp at each size that is needed, and kept at that size.</summary>
public sealed class Picture
{
    readonly Dictionary<(int Width, int Height, SKRectI Whole, Colour Tint), SKImage> drawn = [];
    readonly SKPicture? vector;
    readonly SKImage? pixels;

    /// <summary>The last frames in which these sizes were replaced by another one. A picture can be needed in several sizes at once.</summary>
    readonly Dictionary<(int, int, SKRectI, Colour), long> sizeChanges = [];

    internal Picture(string name, SKPicture vector, float width, float height) =>
        (Name, this.vector, Width, Height) = (name, vector, width, height);

    internal Picture(string name, SKImage pixels) =>
        (Name, this.pixels, Width, Height) = (name, pixels, pixels.Width, pixels.Height);

    /// <summary>Reads a picture from elsewhere, such as a downloaded avatar; null if it is unreadable or far too large.</summary>
    /// <param name="longest">Maximum width and height in pixels to keep.</param>
    public static Picture? Read(string name, byte[] encoded, int longest = int.MaxValue)
    {
        using var data = SKData.CreateCopy(encoded);
        using var codec = SKCodec.Create(data);
        if (codec is null || (long)codec.Info.Width * codec.Info.Height is 0 or > 4096 * 4096) return null;
        using var bitmap = SKBitmap.Decode(codec);
        if (bitmap is null) return null;
        var scale = (float)longest / Math.Max(bitmap.Width, bitmap.Height);
        using var smaller = scale < 1
            ? bitmap.Resize(new SKSizeI(Math.Max(1, (int)(bitmap.Width * scale)), Math.Max(1, (int)(bitmap.Height * scale))),
                new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear))
            : null;
        var kept = smaller ?? bitmap;
        kept.SetImmutable();
        return new(name, SKImage.FromBitmap(kept));
    }

    /// <summary>
    /// Combines pictures of the same size into one, each with its tint. If Within is set, only the part inside of that picture's shape is visible.
    /// </summary>
    public static Picture Layered(string name, IReadOnlyList<(Picture Picture, Colour Tint, Picture? Within)> layers)
    {
        var (width, height) = (layers.Max(static l => l.Picture.Width), layers.Max(static l => l.Picture.Height));
        using var recorder = new SKPictureRecorder();
        var canvas = recorder.BeginRecording(new(0, 0, width, height));
        using var paint = new SKPaint();
        using var cut = new SKPaint { BlendMode = SKBlendMode.DstIn };
        foreach (var (picture, tint, within) in layers)
        {
            if (within is not null) canvas.SaveLayer();
            using var filter = tint == Colour.White ? null : SKColorFilter.CreateBlendMode(tint.ToSk(), SKBlendMode.Modulate);
            paint.ColorFilter = filter;
            if (picture.vector is null) canvas.DrawImage(picture.pixels!, 0, 0, new SKSamplingOptions(SKFilterMode.Linear), paint);
            else if (filter is null) canvas.DrawPicture(picture.vector);
            else canvas.DrawPicture(picture.vector, paint);
            if (within is null) continue;
            if (within.vector is null) canvas.DrawImage(within.pixels!, 0, 0, new SKSamplingOptions(SKFilterMode.Linear), cut);
            else canvas.DrawPicture(within.vector, cut);
            canvas.Restore();
        }
        return new(name, recorder.EndRecording(), width, height);
    }

    /// <summary>The whole picture at its own size.</summary>
    public byte[] ToPng()
    {
        var (width, height) = ((int)Width, (int)Height);
        using var whole = Draw(width, height, new(0, 0, width, height), Colour.White);
        using var png = whole.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }

    public string Name { get; }
    public float Width { get; }
    public float Height { get; }

    /// <summary>
    /// The picture at a size in pixels, or the visible part of a larger one. While the size changes with each frame, another size is used in its place.
    /// </summary>
    internal SKImage At(int width, int height, SKRectI whole, Colour tint, out bool settled)
    {
        var key = (width, height, whole, tint);
        settled = true;
        if (drawn.TryGetValue(key, out var known)) return known;
        var frame = GameProcess.Current.Frame;
        if (!sizeChanges.Remove(key, out var before) || before < frame - 1)
            foreach (var (size, image) in drawn)
                if (size.Tint == tint && size.Width * 2 >= width && size.Width <= width * 3)
                {
                    sizeChanges[key] = frame;
                    settled = false;
                    return image;
                }
        if (drawn.Count >= 32) Forget();
        return drawn[key] = Draw(width, height, whole, tint);
    }

    void Forget()
    {
        foreach (var image in drawn.Values) image.Dispose();
        drawn.Clear();
        sizeChanges.Clear();
    }

    /// <summary>Turns the picture into pixels, a large one in bands on several cores: a new page must not wait for its pictures.</summary>
    SKImage Draw(int width, int height, SKRectI whole, Colour tint)
    {
        const int PixelsOfABand = 8192;
        var info = new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Premul);
        using var surface = SKSurface.Create(info);
        using var memory = surface.PeekPixels();
        var plain = tint == Colour.White ? null : drawn.GetValueOrDefault((width, height, whole, Colour.White));
        if (plain is not null && tint is { Red: 0, Green: 0, Blue: 0 })
        {
            // A shadow keeps only the alpha. This is much faster than a colour filter, and at nightfall all players need one at once.
            using var lit = plain.PeekPixels();
            var from = lit.GetPixelSpan<uint>();
            var to = memory.GetPixelSpan<uint>();
            for (var i = 0; i < to.Length; i++) to[i] = from[i] & 0xFF000000;
            return TakeSnapshot(surface);
        }
        var bands = Math.Clamp(width * height / PixelsOfABand, 1, Environment.ProcessorCount);
        if (bands == 1) DrawBand(0);
        else Parallel.For(0, bands, DrawBand);
        return TakeSnapshot(surface);

        void DrawBand(int band)
        {
            var (top, bottom) = (height * band / bands, height * (band + 1) / bands);
            using var part = SKSurface.Create(info.WithSize(width, bottom - top), memory.GetPixels(0, top), memory.RowBytes);
            using var paint = new SKPaint();
            if (tint != Colour.White) paint.ColorFilter = SKColorFilter.CreateBlendMode(tint.ToSk(), SKBlendMode.Modulate);
            var canvas = part.Canvas;
            canvas.Translate(0, -top);
            if (plain is not null)
            {
                canvas.DrawImage(plain, 0, 0, new SKSamplingOptions(SKFilterMode.Nearest), paint);
                return;
            }
            canvas.Translate(whole.Left, whole.Top);
            canvas.Scale(whole.Width / Width, whole.Height / Height);
            if (vector is null) canvas.DrawImage(pixels!, 0, 0, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), paint);
            // With a paint, it is drawn to a layer of its own first.
            else if (tint == Colour.White) canvas.DrawPicture(vector);
            else canvas.DrawPicture(vector, paint);
        }
    }

    /// <summary>Marks a picture without transparent pixels as opaque, because that is drawn faster.</summary>
    internal static SKImage TakeSnapshot(SKSurface surface)
    {
        using var seen = surface.PeekPixels();
        return seen.ComputeIsOpaque() ? SKImage.FromPixelCopy(seen.WithAlphaType(SKAlphaType.Opaque)) : surface.Snapshot();
    }
}

/// <summary>A process's pictures, by their names under content/pictures without extension.</summary>
public sealed class Pictures
{
    readonly Dictionary<string, Picture> known = [];
    readonly Dictionary<string, Lazy<Picture?>> preloading = [];

    /// <summary>Pictures that came after the program, as SVG or PNG by their names. They take the place of its own.</summary>
    public IReadOnlyDictionary<string, byte[]> Downloaded
    {
        get;
        set
        {
            field = value;
            known.Clear();
        }
    } = new Dictionary<string, byte[]>();

    /// <summary>Reads pictures on another thread, before they are first needed.</summary>
    public void ReadAhead(IEnumerable<string> names)
    {
        foreach (var name in names) preloading[name] = new(() => Read(name));
        Lazy<Picture?>[] coming = [.. preloading.Values];
        new Thread(() =>
        {
            foreach (var picture in coming)
                try { _ = picture.Value; }
                catch { /* Whoever asks for the picture hears of it. */ }
        })
        {
            Name = "Pictures", IsBackground = true,
        }.Start();
    }

    public Picture Get(string name)
    {
        if (!known.TryGetValue(name, out var picture)) known[name] = picture = Load(name);
        return picture;
    }

    /// <summary>Frees all pictures. Those still visible are read again.</summary>
    public void Unload() => known.Clear();
    public void Unload(Picture picture) => known.Remove(picture.Name);

    Picture Load(string name)
    {
        try
        {
            if (Downloaded.TryGetValue(name, out var newer) && Read(name, newer) is { } brought) return brought;
            if ((preloading.Remove(name, out var coming) ? coming.Value : Read(name)) is { } picture) return picture;
            GameProcess.Current.Log.Error("Pictures", $"There is no readable picture \"{name}\" under content/pictures.");
        }
        catch (Exception e) { GameProcess.Current.Log.Error("Pictures", $"The picture \"{name}\" can't be read: {e.Message}"); }
        return Missing(name);
    }

    static Picture? Read(string name)
    {
        var path = Content.PathOf(Path.Combine("pictures", name));
        if (File.Exists(path + ".svg"))
        {
            using var svg = SKSvg.CreateFromFile(path + ".svg");
            return Take(name, svg);
        }
        return File.Exists(path + ".png") && SKImage.FromEncodedData(path + ".png") is { } image ? new(name, image) : null;
    }

    static Picture? Read(string name, byte[] file)
    {
        if (file is [0x89, ..]) return Picture.Read(name, file);
        using var stream = new MemoryStream(file);
        using var svg = SKSvg.CreateFromStream(stream);
        return Take(name, svg);
    }

    static Picture? Take(string name, SKSvg svg) =>
        svg.Picture is { } drawing ? new(name, SKPicture.Deserialize(drawing.Serialize()), drawing.CullRect.Width, drawing.CullRect.Height) : null;

    /// <summary>A chequered square that is hard to overlook.</summary>
    static Picture Missing(string name)
    {
        using var surface = SKSurface.Create(new SKImageInfo(200, 200));
        using var paint = new SKPaint { Color = SKColors.Magenta };
        surface.Canvas.DrawRect(0, 0, 100, 100, paint);
        surface.Canvas.DrawRect(100, 100, 100, 100, paint);
        return new(name, surface.Snapshot());
    }
}
