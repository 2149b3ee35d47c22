using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Restarts the sound output after the on-screen keyboard has closed, because some devices lose the sound then.
/// </summary>
public sealed class VL2UIInputHack : Component
{
    const double SoundRestartDelay = 0.3;

    public static void CloseKeyboard() => TextInput.Focused?.Unfocus();

    /// <summary>Called when the on-screen keyboard has opened or closed.</summary>
    public void OnChange(bool visible)
    {
        Debug.Log($"Keyboard Visible: {visible}");
        if (!visible)
            RoutineTaskManager.RunDeferred(Wait.Seconds(SoundRestartDelay), RestartSound);
    }

    protected override void Created() => SystemTextInput.KeyboardChanged += OnChange;

    protected override void Destroyed() => SystemTextInput.KeyboardChanged -= OnChange;

    static void RestartSound()
    {
        AUDEL.Instance.PauseDevice();
        AUDEL.Instance.ResumeDevice();
    }
}
