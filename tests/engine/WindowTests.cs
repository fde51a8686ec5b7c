using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Tarnwick.Tests.Engine;

public unsafe class WindowTests
{
    /// <summary>As remote desktops, screens with more colours and some graphics cards have them, besides the usual one.</summary>
    [Theory]
    [InlineData(SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888, 0xFFFF0000)]
    [InlineData(SDL_PixelFormat.SDL_PIXELFORMAT_RGB565, 0xF800)]
    [InlineData(SDL_PixelFormat.SDL_PIXELFORMAT_XRGB2101010, 0xFFF00000)]
    [InlineData(SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888, 0xFF0000FF)]
    public void ScreensOfAnyFormatShowTheSameColours(SDL_PixelFormat format, uint red)
    {
        var surface = SDL_CreateSurface(2, 1, format);
        Window.DrawOn(surface, static canvas => canvas.Clear(SKColors.Red));
        var pixel = SDL_BYTESPERPIXEL(format) == 2 ? *(ushort*)surface->pixels : *(uint*)surface->pixels;
        SDL_DestroySurface(surface);

        Assert.Equal(red, pixel);
    }
}
