using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>The player sets by hand how late she hears the music, in steps of ten milliseconds.</summary>
sealed class AdvancedCalibrationPage(Action<int> confirmed) : Column
{
    const int kMaxCalibration = 20;
    const int kMinCalibration = -20;
    const int Step = 10;
    const float ValueSize = 130;
    const float ValueWidth = 560;
    const float Side = 120;
    const float PageGap = 64;

    readonly Label calibrationValueLabel = new()
    {
        Size = ValueSize,
        Color = Theme.Ink,
        Width = ValueWidth,
    };
    int? untouched;
    int coarse;

    /// <summary>A value between two steps stays as it is until the player changes it.</summary>
    public void Begin(int milliseconds)
    {
        untouched = milliseconds;
        coarse = (milliseconds + Math.Sign(milliseconds) * Step / 2) / Step;
        Show();
    }

    protected override void Build()
    {
        Gap = PageGap;
        this.With(
            Row(0, SideButton("minus", -1), calibrationValueLabel, SideButton("plus", 1)),
            Button("OPTION_CALIBRATION_CONFIRM".UiLocalize(), Look.Go, Theme.Popups.ButtonWidth)
                .Then(() => confirmed(untouched ?? coarse * Step))
        );
    }

    VL2ButtonDirection SideButton(string icon, int step)
    {
        var button = new VL2ButtonDirection("", Look.Round, Side, Side, icon, Side / 2) { useRepeat = true };
        return button.Sounding(eSoundList.SFX_Com_Btn).Then(() => Add(step));
    }

    void Add(int step)
    {
        untouched = null;
        coarse = Math.Clamp(coarse + step, kMinCalibration, kMaxCalibration);
        Show();
    }

    void Show() => calibrationValueLabel.Text = $"{coarse * Step}ms";
}
