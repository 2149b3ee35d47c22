using Orrik.Foundation;

namespace Velmora.Gallery;

sealed class SettingPage()
    : PopupPage(static () =>
    {
        ServiceInfo.Instance.Coupon = true;
        return SettingPopup.Create();
    });

sealed class SoundSettingPage() : PopupPage(nameof(SoundSettingPopup));

sealed class LanguagePage() : PopupPage(nameof(SelectLanguagePopup));

sealed class QuickCalibrationPage() : PopupPage(nameof(QuickCalibrationPopup));

// The measurement of the timing offset: its first page, both methods, and the result.
sealed class TimingPage() : PopupPage(static () => CalibrationPopup.Create(new()));

sealed class TimingTapPage() : PopupPage(static () => CalibrationPopup.Create(new()), "Tap along");

sealed class TimingByHandPage()
    : PopupPage(static () => CalibrationPopup.Create(new() { AudioCalibration_Default = 24 }), "By hand");

sealed class TimingResultPage()
    : PopupPage(static () => CalibrationResultPopup.Create(CalibrationResultPopup.Measured, static () => { }));
