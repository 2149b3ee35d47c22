using System.Numerics;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Orrik.Host;

/// <summary>Passes on what the system tells the window: touches, keys, text, and whether it is seen.</summary>
sealed unsafe class WindowEvents(GameWindow window)
{
    const ulong Mouse = ulong.MaxValue;

    readonly Dictionary<ulong, int> touches = [];

    /// <summary>Whether something came that the player wants an answer to.</summary>
    public bool HadInput { get; set; }

    /// <summary>Minimised or hidden.</summary>
    public bool IsAsleep { get; private set; }
    public bool IsClosed { get; private set; }

    public event Action<bool>? Focused;

    /// <summary>Takes all that has come.</summary>
    public void TakeAll()
    {
        SDL_Event told;
        while (SDL_PollEvent(&told))
            Take(told);
    }

    /// <summary>Sleeps until something comes, or for so many milliseconds.</summary>
    public void Await(int milliseconds)
    {
        SDL_Event told;
        if (SDL_WaitEventTimeout(&told, milliseconds))
            Take(told);
    }

    void Take(in SDL_Event told)
    {
        switch (told.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT or SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED:
                IsClosed = true;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED or SDL_EventType.SDL_EVENT_WINDOW_HIDDEN:
                IsAsleep = true;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED
            or SDL_EventType.SDL_EVENT_WINDOW_SHOWN
            or SDL_EventType.SDL_EVENT_WINDOW_MAXIMIZED:
                IsAsleep = false;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                Focused?.Invoke(true);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                touches.Clear();
                Focused?.Invoke(false);
                break;

            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when told.button.Button == SDLButton.SDL_BUTTON_LEFT:
                Press(Mouse, OfMouse(told.button.x, told.button.y), TimeOf(told));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when told.button.Button == SDLButton.SDL_BUTTON_LEFT:
                Release(Mouse, OfMouse(told.button.x, told.button.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                Move(Mouse, OfMouse(told.motion.x, told.motion.y), TimeOf(told));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                HadInput = true;
                Touches.Wheel(OfMouse(told.wheel.mouse_x, told.wheel.mouse_y), told.wheel.y);
                break;

            case SDL_EventType.SDL_EVENT_FINGER_DOWN:
                Press((ulong)told.tfinger.fingerID, OfFinger(told.tfinger), TimeOf(told));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_UP or SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                Release((ulong)told.tfinger.fingerID, OfFinger(told.tfinger));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION:
                Move((ulong)told.tfinger.fingerID, OfFinger(told.tfinger), TimeOf(told));
                break;

            case SDL_EventType.SDL_EVENT_KEY_DOWN when told.key.scancode == SDL_Scancode.SDL_SCANCODE_F11:
                if (!told.key.repeat)
                    window.IsFullScreen ^= true;
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN:
                HadInput = true;
                if (!Write(told.key) && !told.key.repeat)
                    Keys.Press(KeyOf(told.key), TimeOf(told));
                break;
            case SDL_EventType.SDL_EVENT_KEY_UP:
                HadInput = true;
                Keys.Release(KeyOf(told.key));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                HadInput = true;
                Typing.Write(Marshal.PtrToStringUTF8((nint)told.text.text) ?? "");
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                HadInput = true;
                Typing.Compose(Marshal.PtrToStringUTF8((nint)told.edit.text) ?? "", told.edit.start);
                break;
            case SDL_EventType.SDL_EVENT_SCREEN_KEYBOARD_SHOWN or SDL_EventType.SDL_EVENT_SCREEN_KEYBOARD_HIDDEN:
                Typing.TellKeyboard(told.Type == SDL_EventType.SDL_EVENT_SCREEN_KEYBOARD_SHOWN);
                break;
        }
    }

    static Key KeyOf(in SDL_KeyboardEvent told) =>
        told.scancode == SDL_Scancode.SDL_SCANCODE_KP_ENTER ? Key.Enter : (Key)told.scancode;

    // A writer's shortcuts go by what a key prints, not by its place.
    static bool Write(in SDL_KeyboardEvent told)
    {
        int letter = (int)told.key - 'a';
        var key = letter is >= 0 and < 26 ? Key.A + letter : KeyOf(told);
        return Typing.Press(
            key,
            (told.mod & SDL_Keymod.SDL_KMOD_SHIFT) != 0,
            (told.mod & (SDL_Keymod.SDL_KMOD_CTRL | SDL_Keymod.SDL_KMOD_GUI)) != 0
        );
    }

    /// <summary>When the system saw it happen, on the line of our clock.</summary>
    static double TimeOf(in SDL_Event told) =>
        Clock.RealTime - (SDL_GetTicksNS() - (double)told.common.timestamp) / 1e9;

    void Press(ulong finger, Vector2 place, double at)
    {
        HadInput = true;
        touches[finger] = Touches.Press(place, at);
    }

    void Move(ulong finger, Vector2 place, double at)
    {
        if (!touches.TryGetValue(finger, out int id))
            return;
        HadInput = true;
        Touches.Move(id, place, at);
    }

    void Release(ulong finger, Vector2 place)
    {
        if (!touches.Remove(finger, out int id))
            return;
        HadInput = true;
        Touches.Move(id, place);
        Touches.Release(id);
    }

    Vector2 OfMouse(float x, float y) => Screen.FromWindow(x * window.Density, y * window.Density);

    static Vector2 OfFinger(in SDL_TouchFingerEvent finger) =>
        Screen.FromWindow(finger.x * Screen.PixelWidth, finger.y * Screen.PixelHeight);
}
