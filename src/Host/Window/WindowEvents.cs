using System.Numerics;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Orrik.Host;

/// <summary>
/// Converts the events of the window into touches, keys and text, and tracks whether the window is visible.
/// </summary>
sealed unsafe class WindowEvents(GameWindow window)
{
    /// <summary>The ID of the mouse among the fingers.</summary>
    const ulong MouseId = ulong.MaxValue;

    /// <summary>The IDs of the current touches by SDL's ID of the finger.</summary>
    readonly Dictionary<ulong, int> touchIds = [];

    /// <summary>Whether there was input to which the game should respond soon. The caller resets it.</summary>
    public bool HadInput { get; set; }

    /// <summary>Whether the window is minimized or hidden.</summary>
    public bool IsHidden { get; private set; }

    /// <summary>Whether the player or the system has closed the window.</summary>
    public bool IsClosed { get; private set; }

    /// <summary>Raised when the window has received (true) or lost (false) the keyboard focus.</summary>
    public event Action<bool>? Focused;

    /// <summary>Processes all pending events.</summary>
    public void ProcessAll()
    {
        SDL_Event sdlEvent;
        while (SDL_PollEvent(&sdlEvent))
            Process(sdlEvent);
    }

    /// <summary>Waits for an event and processes it. Returns after the given time at the latest.</summary>
    public void WaitForEvent(int milliseconds)
    {
        SDL_Event sdlEvent;
        if (SDL_WaitEventTimeout(&sdlEvent, milliseconds))
            Process(sdlEvent);
    }

    void Process(in SDL_Event sdlEvent)
    {
        switch (sdlEvent.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT or SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED:
                IsClosed = true;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED or SDL_EventType.SDL_EVENT_WINDOW_HIDDEN:
                IsHidden = true;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED
            or SDL_EventType.SDL_EVENT_WINDOW_SHOWN
            or SDL_EventType.SDL_EVENT_WINDOW_MAXIMIZED:
                IsHidden = false;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                Focused?.Invoke(true);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                touchIds.Clear();
                Focused?.Invoke(false);
                break;

            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when sdlEvent.button.Button == SDLButton.SDL_BUTTON_LEFT:
                Press(MouseId, FromMouse(sdlEvent.button.x, sdlEvent.button.y), GetTime(sdlEvent));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when sdlEvent.button.Button == SDLButton.SDL_BUTTON_LEFT:
                Release(MouseId, FromMouse(sdlEvent.button.x, sdlEvent.button.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                Move(MouseId, FromMouse(sdlEvent.motion.x, sdlEvent.motion.y), GetTime(sdlEvent));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                HadInput = true;
                Touches.Wheel(FromMouse(sdlEvent.wheel.mouse_x, sdlEvent.wheel.mouse_y), sdlEvent.wheel.y);
                break;

            case SDL_EventType.SDL_EVENT_FINGER_DOWN:
                Press((ulong)sdlEvent.tfinger.fingerID, FromFinger(sdlEvent.tfinger), GetTime(sdlEvent));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_UP or SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                Release((ulong)sdlEvent.tfinger.fingerID, FromFinger(sdlEvent.tfinger));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION:
                Move((ulong)sdlEvent.tfinger.fingerID, FromFinger(sdlEvent.tfinger), GetTime(sdlEvent));
                break;

            case SDL_EventType.SDL_EVENT_KEY_DOWN when sdlEvent.key.scancode == SDL_Scancode.SDL_SCANCODE_F11:
                if (!sdlEvent.key.repeat)
                    window.IsFullScreen = !window.IsFullScreen;
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN:
                HadInput = true;
                if (!TryEnterText(sdlEvent.key) && !sdlEvent.key.repeat)
                    Keys.Press(GetKey(sdlEvent.key), GetTime(sdlEvent));
                break;
            case SDL_EventType.SDL_EVENT_KEY_UP:
                HadInput = true;
                Keys.Release(GetKey(sdlEvent.key));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                HadInput = true;
                SystemTextInput.Type(Marshal.PtrToStringUTF8((nint)sdlEvent.text.text) ?? "");
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                HadInput = true;
                SystemTextInput.Compose(Marshal.PtrToStringUTF8((nint)sdlEvent.edit.text) ?? "", sdlEvent.edit.start);
                break;
            case SDL_EventType.SDL_EVENT_SCREEN_KEYBOARD_SHOWN or SDL_EventType.SDL_EVENT_SCREEN_KEYBOARD_HIDDEN:
                SystemTextInput.NotifyKeyboard(sdlEvent.Type == SDL_EventType.SDL_EVENT_SCREEN_KEYBOARD_SHOWN);
                break;
        }
    }

    static Key GetKey(in SDL_KeyboardEvent keyEvent) =>
        keyEvent.scancode == SDL_Scancode.SDL_SCANCODE_KP_ENTER ? Key.Enter : (Key)keyEvent.scancode;

    /// <summary>
    /// Passes a key to the text field that has the focus. Returns false if none has it. Shortcuts depend on the
    /// character of the key, not on its position.
    /// </summary>
    static bool TryEnterText(in SDL_KeyboardEvent keyEvent)
    {
        int letterIndex = (int)keyEvent.key - 'a';
        var key = letterIndex is >= 0 and < 26 ? Key.A + letterIndex : GetKey(keyEvent);
        return SystemTextInput.Press(
            key,
            (keyEvent.mod & SDL_Keymod.SDL_KMOD_SHIFT) != 0,
            (keyEvent.mod & (SDL_Keymod.SDL_KMOD_CTRL | SDL_Keymod.SDL_KMOD_GUI)) != 0
        );
    }

    /// <summary>Returns the time of an event, comparable to <see cref="Clock.RealTime"/>.</summary>
    static double GetTime(in SDL_Event sdlEvent) =>
        Clock.RealTime - (SDL_GetTicksNS() - (double)sdlEvent.common.timestamp) / 1e9;

    void Press(ulong fingerId, Vector2 position, double time)
    {
        HadInput = true;
        touchIds[fingerId] = Touches.Press(position, time);
    }

    void Move(ulong fingerId, Vector2 position, double time)
    {
        if (!touchIds.TryGetValue(fingerId, out int id))
            return;
        HadInput = true;
        Touches.Move(id, position, time);
    }

    void Release(ulong fingerId, Vector2 position)
    {
        if (!touchIds.Remove(fingerId, out int id))
            return;
        HadInput = true;
        Touches.Move(id, position);
        Touches.Release(id);
    }

    Vector2 FromMouse(float x, float y) =>
        Screen.FromWindow(x * window.PixelsPerMouseUnit, y * window.PixelsPerMouseUnit);

    static Vector2 FromFinger(in SDL_TouchFingerEvent finger) =>
        Screen.FromWindow(finger.x * Screen.PixelWidth, finger.y * Screen.PixelHeight);
}
