namespace Orrik.Host;

// csharpier-ignore-start
/// <summary>
/// A key, identified by its position on the keyboard and named after the character there on a US layout. The values are
/// the scan codes of the USB standard, which SDL reports as well.
/// </summary>
public enum Key
{
    None,
    A = 4, B, C, D, E, F, G, H, I, J, K, L, M,
    N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    D1 = 30, D2, D3, D4, D5, D6, D7, D8, D9, D0,
    Enter = 40, Escape, Backspace, Tab, Space,
    Minus = 45, Equals, LeftBracket, RightBracket, Backslash,
    Semicolon = 51, Quote, Grave, Comma, Period, Slash, CapsLock,
    F1 = 58, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    Insert = 73, Home, PageUp, Delete, End, PageDown,
    Right = 79, Left, Down, Up,
    LeftControl = 224, LeftShift, LeftAlt, LeftCommand, RightControl, RightShift, RightAlt, RightCommand,
}
// csharpier-ignore-end
