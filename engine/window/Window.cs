using System.Diagnostics;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Tarnwick.Engine;

/// <summary>There is no screen for a window.</summary>
public sealed class NoWindowException(string message) : Exception(message);

/// <summary>A phone's native window: passes on the player's input, and shows the process's picture.</summary>
public sealed unsafe partial class Window : IDisposable
{
    readonly GameProcess process;
    readonly Screen screen;
    readonly Input input;
    readonly Stopwatch watch = new();
    readonly Garbage garbage = new();
    readonly SDL_Window* window;
    long drawn;

    /// <summary>Whether nobody can see the window. A Mac then keeps whoever draws in it waiting for a second or two, again and again.</summary>
    bool isCovered;

    /// <summary>Nanoseconds after a click in which another one isn't the player's.</summary>
    const ulong Bounce = 25_000_000;

    /// <summary>Where the mouse's left button was last released, and when that had been handled, in nanoseconds.</summary>
    (float X, float Y, ulong Time) released;

    /// <summary>Opens a window where the player last had it, or with a size that suits the screen.</summary>
    public Window(GameProcess process, string title) : this(process, title, null)
    {
        process.Ended.Add(KeepPlace);
    }

    public Window(GameProcess process, string title, int width, int height) : this(process, title, (width, height)) { }

    Window(GameProcess process, string title, (int Width, int Height)? size)
    {
        try { _ = SkiaSharpVersion.Native; }
        catch (TypeInitializationException) { throw new NoWindowException("The drawing library can't be loaded. On Linux it needs libfontconfig.so.1."); }
        this.process = process;
        screen = process.The<Screen>();
        input = process.The<Input>();
        // The picture is written directly to the window's memory. A graphics card could only copy it.
        try { SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0"u8); }
        catch (DllNotFoundException) { throw new NoWindowException("The window library can't be loaded. On Linux it needs glibc 2.34 or newer."); }
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"u8);
        // A pen already acts as a mouse. As a finger, too, it would press everything twice.
        SDL_SetHint(SDL_HINT_PEN_TOUCH_EVENTS, "0"u8);
        // A click into a window that isn't active counts, too: whoever comes back from another window has little time to vote.
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"u8);
        // The player may be asked before the window closes. When the system ends the program, nobody is asked.
        SDL_SetHint(SDL_HINT_QUIT_ON_LAST_WINDOW_CLOSE, "0"u8);
        // KDE would switch off the effects of the whole desktop while the game is open.
        SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0"u8);
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO)) throw new NoWindowException($"No window system can be reached: {SDL_GetError()}");
        place = size is var (width, height) ? new(Anywhere, Anywhere, width, height) : LastPlace() ?? FirstPlace();
        window = Open(title, place);
        if (window == null) throw new NoWindowException($"The window can't be opened: {SDL_GetError()}");
        StayInPlace();
        process.Use<Clipboard>(new WindowClipboard());
        input.TypingChanged.Add(Follow);
        Resize();
    }

    /// <summary>Runs the process until it quits or the player closes the window.</summary>
    public int Run()
    {
        var me = GCHandle.Alloc(this);
        SDL_AddEventWatch(&Watch, GCHandle.ToIntPtr(me));
        try { return Clock.Drive(process, Idle, watch); }
        finally
        {
            SDL_RemoveEventWatch(&Watch, GCHandle.ToIntPtr(me));
            me.Free();
        }
    }

    void Idle(int left)
    {
        if (drawn != process.Frame)
        {
            // Draws once a frame. Changes by input in the meantime are shown with the next one.
            drawn = process.Frame;
            process.Run(Draw);
            left = 0;
        }
        else if (garbage.CollectWithin(left)) left = 0;
        TakeAll(left);
    }

    /// <summary>
    /// While the player holds the title bar or a border, Windows doesn't return from waiting for events. It only reports that the window has to be drawn, and
    /// the match must go on.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static SDLBool Watch(nint me, SDL_Event* e)
    {
        const int isHeld = 1;
        if (e->Type == SDL_EventType.SDL_EVENT_WINDOW_EXPOSED && e->window.data1 == isHeld) ((Window)GCHandle.FromIntPtr(me).Target!).GoOn();
        return true;
    }

    void GoOn()
    {
        // The system may also report this in the middle of a frame, when the process changes its window.
        if (process.ExitCode is not null || SynchronizationContext.Current == process) return;
        process.Step(watch.Elapsed.Ticks);
        int width, height;
        SDL_GetWindowSizeInPixels(window, &width, &height);
        if (screen.Size != new Vector2(width, height)) Resize();
        process.Run(Draw);
    }

    /// <summary>Draws the process and reads input, for callers that step the process themselves.</summary>
    public void Refresh()
    {
        process.Run(Draw);
        TakeAll(0);
    }

    void TakeAll(int wait)
    {
        SDL_Event e;
        if (!SDL_WaitEventTimeout(&e, wait)) return;
        do
        {
            var happened = e;
            process.Run(() => Take(happened));
        }
        while (SDL_PollEvent(&e));
    }

    void Draw()
    {
        if (!screen.NeedsDrawing || isCovered) return;
        var surface = SDL_GetWindowSurface(window);
        if (surface == null) return;
        DrawOn(surface, screen.Draw);
        SDL_UpdateWindowSurface(window);
        ShowMouse();
    }

    /// <summary>Draws a picture on a surface of any format.</summary>
    public static void DrawOn(SDL_Surface* surface, Action<SKCanvas> draw)
    {
        if (surface->format is SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888)
        {
            var info = new SKImageInfo(surface->w, surface->h, SKColorType.Bgra8888, SKAlphaType.Opaque);
            using var target = SKSurface.Create(info, surface->pixels, surface->pitch);
            draw(target.Canvas);
            return;
        }
        // Remote desktops often have 16 bits for each pixel, and some screens 30.
        var picture = SDL_CreateSurface(surface->w, surface->h, SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888);
        try
        {
            DrawOn(picture, draw);
            // Those with 30 would pass for screens with more brilliant colours, and ours would look pale there.
            SDL_SetSurfaceColorspace(surface, SDL_GetSurfaceColorspace(picture));
            SDL_BlitSurface(picture, null, surface, null);
        }
        finally { SDL_DestroySurface(picture); }
    }

    void Resize()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(window, &width, &height);
        SDL_Rect safe;
        var density = SDL_GetWindowPixelDensity(window);
        var area = SDL_GetWindowSafeArea(window, &safe) && safe.w > 0
            ? new Rect(safe.x * density, safe.y * density, safe.w * density, safe.h * density)
            : new Rect(0, 0, width, height);
        var size = new Vector2(width, height);
        process.Run(() => screen.Resize(size, area));
    }

    void Close()
    {
        if (!process.Scenes.All<IAsksBeforeClosing>().Any(static one => one.AskBeforeClosing())) process.Quit();
        // Closed from the taskbar, the window may be minimised, and the question with it.
        else if (Has(SDL_WindowFlags.SDL_WINDOW_MINIMIZED)) SDL_RestoreWindow(window);
    }

    /// <summary>Tells the input method and the soft keyboard where the player is typing.</summary>
    void Follow(Typing? typing)
    {
        if (typing is null)
        {
            SDL_StopTextInput(window);
            return;
        }
        if (!SDL_TextInputActive(window))
        {
            var properties = SDL_CreateProperties();
            SDL_SetNumberProperty(properties, SDL_PROP_TEXTINPUT_TYPE_NUMBER, (long)(typing.Keyboard switch
            {
                Keyboard.Number => SDL_TextInputType.SDL_TEXTINPUT_TYPE_NUMBER,
                Keyboard.Email => SDL_TextInputType.SDL_TEXTINPUT_TYPE_TEXT_EMAIL,
                Keyboard.Password => SDL_TextInputType.SDL_TEXTINPUT_TYPE_TEXT_PASSWORD_HIDDEN,
                _ => SDL_TextInputType.SDL_TEXTINPUT_TYPE_TEXT,
            }));
            SDL_StartTextInputWithProperties(window, properties);
            SDL_DestroyProperties(properties);
        }
        var density = SDL_GetWindowPixelDensity(window);
        var (area, caret) = (typing.Area, typing.Caret / density);
        var place = new SDL_Rect
        {
            x = (int)(area.X / density), y = (int)(area.Y / density), w = (int)(area.Width / density), h = (int)(area.Height / density),
        };
        SDL_SetTextInputArea(window, &place, (int)caret);
    }

    void Take(SDL_Event e)
    {
        var density = SDL_GetWindowPixelDensity(window);
        switch (e.Type)
        {
            // On a Mac, this is Command+Q, with which people close windows there.
            case SDL_EventType.SDL_EVENT_QUIT when !OperatingSystem.IsMacOS():
                process.Quit();
                break;
            case SDL_EventType.SDL_EVENT_QUIT or SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED:
                Close();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED or SDL_EventType.SDL_EVENT_WINDOW_SAFE_AREA_CHANGED:
                Resize();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MOVED or SDL_EventType.SDL_EVENT_WINDOW_RESIZED:
                FollowPlace();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED or SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                // macOS doesn't always tell that a window can be seen again.
                isCovered &= e.Type == SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST;
                process.The<WindowFocus>().Changed.Raise(e.Type == SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_OCCLUDED:
                isCovered = OperatingSystem.IsMacOS();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
                isCovered = false;
                process.Scenes.Touched.Raise();
                break;
            // Some window managers pass on a very short click, as touchpads make it, twice.
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when e.button.Button == SDLButton.SDL_BUTTON_LEFT && IsBounce(e.button):
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when e.button.Button == SDLButton.SDL_BUTTON_LEFT:
                input.Press(new Vector2(e.button.x, e.button.y) * density, modifiers: ModifiersOf(SDL_GetModState()));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                mouse = new Vector2(e.motion.x, e.motion.y) * density;
                input.Move(mouse.Value);
                ShowMouse();
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when e.button.Button == SDLButton.SDL_BUTTON_LEFT:
                input.Release(new Vector2(e.button.x, e.button.y) * density);
                // Events are dated when they are read. If this one took long, its repetition has waited.
                released = (e.button.x, e.button.y, SDL_GetTicksNS());
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                input.Wheel(new Vector2(e.wheel.mouse_x, e.wheel.mouse_y) * density, new(e.wheel.x, e.wheel.y));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN:
                input.Press(new Vector2(e.tfinger.x, e.tfinger.y) * screen.Size, 1 + (long)e.tfinger.fingerID);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION:
                input.Move(new Vector2(e.tfinger.x, e.tfinger.y) * screen.Size, 1 + (long)e.tfinger.fingerID);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_UP:
                input.Release(new Vector2(e.tfinger.x, e.tfinger.y) * screen.Size, 1 + (long)e.tfinger.fingerID);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                input.Cancel(1 + (long)e.tfinger.fingerID);
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN when IsFullScreenKey(e.key):
                if (e.key.repeat) break;
                SDL_SetWindowFullscreen(window, !Has(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN));
                // Otherwise the window library takes this for unfinished, and crashes when the screen gets a lower resolution. On a Mac, the match would wait.
                if (OperatingSystem.IsLinux()) SDL_SyncWindow(window);
                break;
            // A key held down repeats itself in a text only. The Escape that leaves a text would go on to close the window around it.
            case SDL_EventType.SDL_EVENT_KEY_DOWN when !e.key.repeat || input.Focus is not null:
                input.KeyDown(KeyOf(e.key.key), ModifiersOf(e.key.mod));
                break;
            case SDL_EventType.SDL_EVENT_KEY_UP:
                input.KeyUp(KeyOf(e.key.key));
                break;
            case SDL_EventType.SDL_EVENT_AUDIO_DEVICE_ADDED:
                (e.adevice.recording ? process.The<Microphone>().Added : process.The<Sound>().SpeakerAdded).Raise();
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                input.Type(Marshal.PtrToStringUTF8((nint)e.text.text) ?? "");
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                input.Compose(Marshal.PtrToStringUTF8((nint)e.edit.text) ?? "", e.edit.start);
                break;
        }
    }

    bool IsBounce(SDL_MouseButtonEvent click) => (click.x, click.y) == (released.X, released.Y) && click.timestamp < released.Time + Bounce;

    static bool IsFullScreenKey(SDL_KeyboardEvent pressed) =>
        pressed.key is SDL_Keycode.SDLK_F11 || pressed.key is SDL_Keycode.SDLK_RETURN && ModifiersOf(pressed.mod) == Modifiers.Alt;

    static Modifiers ModifiersOf(SDL_Keymod mod) =>
        ((mod & SDL_Keymod.SDL_KMOD_SHIFT) != 0 ? Modifiers.Shift : 0) |
        ((mod & (SDL_Keymod.SDL_KMOD_CTRL | SDL_Keymod.SDL_KMOD_GUI)) != 0 ? Modifiers.Control : 0) |
        ((mod & SDL_Keymod.SDL_KMOD_ALT) != 0 ? Modifiers.Alt : 0);

    static Key KeyOf(SDL_Keycode code) => code switch
    {
        >= SDL_Keycode.SDLK_A and <= SDL_Keycode.SDLK_Z => Key.A + (int)(code - SDL_Keycode.SDLK_A),
        >= SDL_Keycode.SDLK_0 and <= SDL_Keycode.SDLK_9 => Key.D0 + (int)(code - SDL_Keycode.SDLK_0),
        SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER => Key.Enter,
        SDL_Keycode.SDLK_ESCAPE or SDL_Keycode.SDLK_AC_BACK => Key.Escape,
        SDL_Keycode.SDLK_BACKSPACE => Key.Backspace,
        SDL_Keycode.SDLK_DELETE => Key.Delete,
        SDL_Keycode.SDLK_INSERT => Key.Insert,
        SDL_Keycode.SDLK_TAB => Key.Tab,
        SDL_Keycode.SDLK_LEFT => Key.Left,
        SDL_Keycode.SDLK_RIGHT => Key.Right,
        SDL_Keycode.SDLK_UP => Key.Up,
        SDL_Keycode.SDLK_DOWN => Key.Down,
        SDL_Keycode.SDLK_HOME => Key.Home,
        SDL_Keycode.SDLK_END => Key.End,
        SDL_Keycode.SDLK_PAGEUP => Key.PageUp,
        SDL_Keycode.SDLK_PAGEDOWN => Key.PageDown,
        SDL_Keycode.SDLK_SPACE => Key.Space,
        _ => Key.None,
    };

    public void Dispose()
    {
        SDL_DestroyWindow(window);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }
}
