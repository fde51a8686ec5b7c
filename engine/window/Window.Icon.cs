using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Tarnwick.Engine;

// The picture in the title bar and the taskbar.
public sealed unsafe partial class Window
{
    /// <param name="picture">A white picture, drawn in a colour on the screen's backdrop, because taskbars can be light or dark.</param>
    public void ShowIcon(string picture, Colour colour)
    {
        const int size = 64, margin = 6, rounding = 14;
        using var surface = SKSurface.Create(new SKImageInfo(size, size, SKColorType.Bgra8888, SKAlphaType.Premul));
        using var back = new SKPaint { Color = screen.Backdrop.ToSk(), IsAntialias = true };
        surface.Canvas.DrawRoundRect(0, 0, size, size, rounding, rounding, back);
        const int inner = size - 2 * margin;
        process.Run(() => surface.Canvas.DrawImage(
            process.The<Pictures>().Get(picture).At(inner, inner, new(0, 0, inner, inner), colour, out _), margin, margin, new SKSamplingOptions()));
        var pixels = new byte[size * size * 4];
        fixed (byte* first = pixels)
        {
            using var image = surface.Snapshot();
            image.ReadPixels(new SKImageInfo(size, size, SKColorType.Bgra8888, SKAlphaType.Unpremul), (nint)first, size * 4);
            var icon = SDL_CreateSurfaceFrom(size, size, SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888, (nint)first, size * 4);
            SDL_SetWindowIcon(window, icon);
            SDL_DestroySurface(icon);
        }
    }
}
