/*
 * Tells the player how a calibration ended and then closes without needing input. Create picks the
 * layout variant and stores the callback, and Build derives the icon and the texts from that
 * variant. OnOpen starts the coroutine that limits how long the popup stays. The OK button and the
 * coroutine both end in CloseWithSkipSound, and OnClose then runs the callback, with which
 * CalibrationPopup closes itself.
 */
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Reports that the calibration was saved or reset. Closes by itself after a few seconds.</summary>
public sealed class CalibrationResultPopup : Popup
{
    // The variants of the layout.
    public const int Measured = 0;
    public const int Reset = 1;

    /// <summary>
    /// Counted from the opening and including SecondsToRead: input is locked for 1 s, then the
    /// popup waits another 3 - 1 = 2 s. It must not be smaller than SecondsToRead, or the second
    /// wait would be negative.
    /// </summary>
    const double SecondsToClose = 3;
    const double SecondsToRead = 1;

    Action? onCloseCallback;

    public static CalibrationResultPopup Create(int templateIndex, Action onCloseCallback)
    {
        var popup = CreatePopup<CalibrationResultPopup>(templateIndex);
        popup.onCloseCallback = onCloseCallback;
        return popup;
    }

    public void CloseWithSkipSound()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Skip);
        Close();
    }

    protected override void Build()
    {
        // Only the Reset variant gives the texts for a reset. Any other variant, or no template,
        // counts as a finished calibration.
        bool isReset = Object.Template?.Variant == Reset;
        var card = PopupCard(
            isReset ? "retry" : "check",
            Title((isReset ? "OPTION_CALIBRATION_IS_RESET" : "OPTION_CALIBRATION_DONE").UiLocalize()),
            Message(
                (isReset ? "OPTION_CALIBRATION_IS_RESET_TEXT" : "OPTION_CALIBRATION_DONE_TEXT").UiLocalize(),
                ContentWidth
            ),
            Button("COMMON_TEXT_OK".UiLocalize(), ButtonStyles.Primary, Theme.Popups.ButtonWidth)
                .WithSound(eSoundList.None)
                .OnClick(CloseWithSkipSound)
        );
        card.Gap = TextGap;
        SetContent(card);
    }

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        Run(CloseAfterDelay());
    }

    protected override void OnClose() => onCloseCallback?.Invoke();

    IEnumerator<object?> CloseAfterDelay()
    {
        // The player may still be tapping along, and the OK button appears in the same place.
        using (InputLock.Acquire(this))
            yield return Wait.Seconds(SecondsToRead);
        yield return Wait.Seconds(SecondsToClose - SecondsToRead);
        CloseWithSkipSound();
    }
}
