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
    const float StepButtonSize = 120;
    const float PageGap = 64;

    readonly Label calibrationValueLabel = new()
    {
        Size = ValueSize,
        Color = Theme.TextColor,
        Width = ValueWidth,
    };
    int? initialValue;
    int steps;

    /// <summary>A value between two steps stays as it is until the player changes it.</summary>
    public void SetValue(int milliseconds)
    {
        initialValue = milliseconds;
        steps = (milliseconds + Math.Sign(milliseconds) * Step / 2) / Step;
        UpdateLabel();
    }

    protected override void Build()
    {
        Gap = PageGap;
        this.With(
            Row(0, CreateStepButton("minus", -1), calibrationValueLabel, CreateStepButton("plus", 1)),
            Button("OPTION_CALIBRATION_CONFIRM".UiLocalize(), ButtonStyles.Primary, Theme.Popups.ButtonWidth)
                .OnClick(() => confirmed(initialValue ?? steps * Step))
        );
    }

    VL2ButtonDirection CreateStepButton(string icon, int step)
    {
        var button = new VL2ButtonDirection(
            "",
            ButtonStyles.Round,
            StepButtonSize,
            StepButtonSize,
            icon,
            StepButtonSize / 2
        )
        {
            useRepeat = true,
        };
        return button.WithSound(eSoundList.SFX_Com_Btn).OnClick(() => ChangeValue(step));
    }

    void ChangeValue(int step)
    {
        initialValue = null;
        steps = Math.Clamp(steps + step, kMinCalibration, kMaxCalibration);
        UpdateLabel();
    }

    void UpdateLabel() => calibrationValueLabel.Text = $"{steps * Step}ms";
}
