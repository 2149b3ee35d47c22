using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Orrik.Host;

/// <summary>
/// Gives the events of keys, the mouse and touches the time at which they happened. On X11, SDL uses the time at which
/// the program reads them, so everything that happens during a slow frame would seem late.
/// </summary>
static unsafe class X11EventTimes
{
    // Types of X11 events.
    const int KeyPress = 2;
    const int MotionNotify = 6;
    const int GenericEvent = 35;

    /// <summary>
    /// Longer delays are ignored, because the screen then probably belongs to a computer with another clock.
    /// </summary>
    const uint MaxDelayMs = 1000;

    /// <summary>How long ago the current X11 event has happened.</summary>
    static uint delayMs;

    /// <summary>The common start of the events of keys, mouse buttons and the pointer.</summary>
    [StructLayout(LayoutKind.Sequential)]
    struct InputEvent
    {
        public int Type;
        public nuint Serial;
        public int IsSent;
        public nint Display;
        public nuint Window;
        public nuint Root;
        public nuint Subwindow;
        public nuint Time;
    }

    /// <summary>An event of an extension. Those of the mouse and touches contain <see cref="DeviceEvent"/>.</summary>
    [StructLayout(LayoutKind.Sequential)]
    struct ExtensionEvent
    {
        public int Type;
        public nuint Serial;
        public int IsSent;
        public nint Display;
        public int Extension;
        public int ExtensionType;
        public uint Cookie;
        public DeviceEvent* Data;
    }

    [StructLayout(LayoutKind.Sequential)]
    struct DeviceEvent
    {
        public int Type;
        public nuint Serial;
        public int IsSent;
        public nint Display;
        public int Extension;
        public int ExtensionType;
        public nuint Time;
    }

    public static void Enable()
    {
        SDL_SetX11EventHook(&ReadDelay, 0);
        SDL_SetEventFilter(&SubtractDelay, 0);
    }

    /// <summary>Called for each X11 event, before SDL creates its own events from it.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static SDLBool ReadDelay(nint userData, nint x11Event)
    {
        var input = (InputEvent*)x11Event;
        nuint? time = input->Type switch
        {
            >= KeyPress and <= MotionNotify => input->Time,
            GenericEvent when ((ExtensionEvent*)x11Event)->Data is var data && data != null => data->Time,
            _ => null,
        };
        // The X server counts the milliseconds of the system's monotonic clock.
        uint now = (uint)(Stopwatch.GetTimestamp() / (Stopwatch.Frequency / 1000));
        uint delay = now - (uint)(time ?? now);
        delayMs = delay <= MaxDelayMs ? delay : 0;
        return true;
    }

    /// <summary>Called for each event that SDL creates.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static SDLBool SubtractDelay(nint userData, SDL_Event* sdlEvent)
    {
        sdlEvent->common.timestamp -= delayMs * SDL_NS_PER_MS;
        return true;
    }
}
