using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Lets the player set the delay of the audio by hand, in steps of ten milliseconds.</summary>
/// <param name="confirmed">Called with the confirmed value in milliseconds.</param>
sealed class AdvancedCalibrationPage(Action<int> confirmed) : Column
{
    // The limits in steps.
    const int kMaxCalibration = 20;
    const int kMinCalibration = -20;

    const int MillisecondsPerStep = 10;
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

    /// <summary>
    /// The value in milliseconds with which the page was opened, or null if the player has changed it.
    /// </summary>
    int? initialValue;

    /// <summary>The displayed value in steps.</summary>
    int steps;

    /// <summary>
    /// Shows a value. If it lies between two steps, only the display is rounded, until the player changes the value.
    /// </summary>
    public void SetValue(int milliseconds)
    {
        initialValue = milliseconds;
        steps = (int)MathF.Round((float)milliseconds / MillisecondsPerStep, MidpointRounding.AwayFromZero);
        UpdateLabel();
    }

    protected override void Build()
    {
        Gap = PageGap;
        this.With(
            Row(0, CreateStepButton("minus", -1), calibrationValueLabel, CreateStepButton("plus", 1)),
            Button("OPTION_CALIBRATION_CONFIRM".UiLocalize(), ButtonStyles.Primary, Theme.Popups.ButtonWidth)
                .OnClick(() => confirmed(initialValue ?? steps * MillisecondsPerStep))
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

    void UpdateLabel() => calibrationValueLabel.Text = $"{steps * MillisecondsPerStep} ms";
}
