using System.Net.NetworkInformation;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Tarnwick.Engine;

/// <summary>The phone or computer that shows the game's window.</summary>
public sealed unsafe class NativeDevice : Device
{
    readonly GameProcess process = GameProcess.Current;
    SDL_Haptic* motor;

    public override Battery Battery
    {
        get
        {
            int seconds, percent;
            var state = SDL_GetPowerInfo(&seconds, &percent) switch
            {
                SDL_PowerState.SDL_POWERSTATE_ON_BATTERY => BatteryState.Discharging,
                SDL_PowerState.SDL_POWERSTATE_CHARGING => BatteryState.Charging,
                SDL_PowerState.SDL_POWERSTATE_CHARGED => BatteryState.Full,
                SDL_PowerState.SDL_POWERSTATE_NO_BATTERY => BatteryState.NotCharging,
                _ => BatteryState.Unknown,
            };
            return new(percent < 0 ? -1 : percent / 100f, state);
        }
    }

    public override bool IsOnline => NetworkInterface.GetIsNetworkAvailable();

    public override bool PointerIsFree
    {
        get => !SDL_GetWindowRelativeMouseMode(SDL_GetKeyboardFocus());
        set => SDL_SetWindowRelativeMouseMode(SDL_GetKeyboardFocus(), !value);
    }

    public override bool StaysAwake
    {
        get => !SDL_ScreenSaverEnabled();
        set => _ = value ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
    }

    public override void CallPlayer()
    {
        if (SDL_GetKeyboardFocus() != null) return;
        using var windows = SDL_GetWindows();
        if (windows is { Count: > 0 }) SDL_FlashWindow(windows[0], SDL_FlashOperation.SDL_FLASH_UNTIL_FOCUSED);
    }

    public override void Vibrate(double seconds = 0.4)
    {
        if (motor == null) motor = FindMotor();
        if (motor != null) SDL_PlayHapticRumble(motor, 1, (uint)(seconds * 1000));
    }

    static SDL_Haptic* FindMotor()
    {
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_HAPTIC)) return null;
        using var found = SDL_GetHaptics();
        if (found is not { Count: > 0 }) return null;
        var motor = SDL_OpenHaptic(found[0]);
        if (motor == null || SDL_InitHapticRumble(motor)) return motor;
        SDL_CloseHaptic(motor);
        return null;
    }

    public override Task<string?> ChooseFile()
    {
        var choice = new TaskCompletionSource<string?>();
        Action<string?, string?> told = (file, error) => process.Post(_ =>
        {
            if (error is null) choice.SetResult(file);
            else choice.SetException(new IOException(error));
        }, null);
        SDL_ShowOpenFileDialog(&Chosen, GCHandle.ToIntPtr(GCHandle.Alloc(told)), null, null, 0, (byte*)null, false);
        return choice.Task;
    }

    /// <summary>Called on any thread: with null if the system has no file dialogue, with an empty list if the player closed it.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Chosen(nint told, byte** files, int filter)
    {
        var handle = GCHandle.FromIntPtr(told);
        ((Action<string?, string?>)handle.Target!)(files == null ? null : Marshal.PtrToStringUTF8((nint)files[0]), files == null ? SDL_GetError() ?? "" : null);
        handle.Free();
    }

    protected override bool Open(Uri link)
    {
        if (SDL_OpenURL(link.AbsoluteUri)) return true;
        process.Log.Warning("Device", $"The link can't be opened: {SDL_GetError()}");
        return false;
    }
}
