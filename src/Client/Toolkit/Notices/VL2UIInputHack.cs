using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Hides the keyboard on the screen, where a device has one. A desktop has none.</summary>
public sealed class VL2UIInputHack : Component
{
    public static void CloseKeyboard() { }

    /// <summary>The device tells that its keyboard came or went.</summary>
    public void OnChange(bool visible) => Debug.Log($"Keyboard Visible: {visible}");
}
