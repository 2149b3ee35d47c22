using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Looks after the keyboard on the screen, where a device has one: some devices lose the sound when it goes.
/// </summary>
public sealed class VL2UIInputHack : Component
{
    const double SoundRestartDelay = 0.3;

    public static void CloseKeyboard() => TextInput.Focused?.Unfocus();

    /// <summary>The device tells that its keyboard came or went.</summary>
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
