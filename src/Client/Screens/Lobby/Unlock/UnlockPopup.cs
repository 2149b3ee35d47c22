namespace Velmora;

/// <summary>Tells that a part of the game has opened.</summary>
public static class UnlockPopup
{
    static NewCommonPopup? open;

    public static bool IsOpen => open is { Alive: true };

    public static void Close() => open?.Close();

    /// <summary>With a second action it has two buttons. Nothing happens while one is open.</summary>
    /// <param name="spriteName">The name of its picture.</param>
    public static void Open(string title, string context, string spriteName, Action? callback1, Action? callback2, string buttonText1, string buttonText2)
    {
        if (IsOpen) return;
        open = callback2 == null
            ? NewCommonPopup.CreateOneEx(title, context, buttonText1, enableCloseButton: false, _ => callback1?.Invoke())
            : NewCommonPopup.CreateTwoEx(title, context, buttonText1, buttonText2, enableCloseButton: false, answer => (answer == NewCommonPopup.POPUP_RESULT.RESULT_TWO_OK ? callback1 : callback2)?.Invoke());
        open.Open();
    }
}
