/*
 * Lets the player try out a timing offset in steps of ten and store it after a confirmation.
 * OnOpen loads the saved value, and the faster and slower buttons change only the value held here
 * and its display. Default and apply both go through Confirm, which saves and closes if the player
 * agrees. Closing the popup any other way discards the change.
 */
using Orrik.Foundation;
using Orrik.Host;
using static Velmora.NewCommonPopup.POPUP_RESULT;

namespace Velmora;

/// <summary>Lets the player change their timing offset in milliseconds. It also applies to the current play.</summary>
public sealed class QuickCalibrationPopup : Popup
{
    const int Step = 10;
    const int MaxValue = 200;
    const float ValueSize = 130;

    readonly Bar meter = ProgressBar(ContentWidth, 0.5f);
    readonly Label valueLabel = Text("", ValueSize);
    int currentCalibrationValue;
    Action<int>? calibrationValueChange;

    /// <summary>
    /// Optional; the callback receives the new value after it has been saved.
    /// </summary>
    public void SetOnCalibrationValueChange(Action<int> changed) => calibrationValueChange = changed;

    protected override void Build()
    {
        var card = PopupCard(
            "tune",
            valueLabel,
            meter,
            Row(
                Theme.Popups.ButtonGap,
                Button("CALIBRATION_FASTER".UiLocalize(), width: Theme.Popups.ButtonWidth)
                    .OnClick(() => SetCalibrationMeter(currentCalibrationValue - Step)),
                Button("CALIBRATION_SLOWER".UiLocalize(), width: Theme.Popups.ButtonWidth)
                    .OnClick(() => SetCalibrationMeter(currentCalibrationValue + Step))
            ),
            Row(
                Theme.Popups.ButtonGap,
                Button("CALIBRATION_DEFAULT".UiLocalize(), width: Theme.Popups.ButtonWidth)
                    .OnClick(() => Confirm("CALIBRATION_RESULT_DEFAULT", 0)),
                Button("CALIBRATION_APPLY".UiLocalize(), ButtonStyles.Primary, Theme.Popups.ButtonWidth)
                    .OnClick(() => Confirm("CALIBRATION_RESULT_APPLY", currentCalibrationValue))
            )
        );
        card.Gap = TextGap;
        CloseButton(card).OnClick(Close);
        SetContent(card);
    }

    protected override void OnOpen() => SetCalibrationMeter(GameSettingManager.Instance.Calibration);

    protected override void OnClose() { }

    void SetCalibrationMeter(int value)
    {
        // Clamping here covers the loaded value as well as the buttons, so a step beyond either
        // limit stays at the limit.
        currentCalibrationValue = Math.Clamp(value, -MaxValue, MaxValue);
        // Maps the range from -200 to 200 onto 0 to 1, with zero in the middle: 50 gives 0.5 + 50
        // / 400 = 0.625.
        meter.Value = 0.5f + currentCalibrationValue / (2f * MaxValue);
        // The three sections format positive, negative and zero values, giving "+50", "-50" and
        // "0".
        valueLabel.Text = $"{currentCalibrationValue:+0;-0;0}";
    }

    void Confirm(string popupKey, int value) =>
        NestedTrack.Show(
            NewCommonPopup.CreateTwoEx(
                popupKey,
                answer =>
                {
                    // Any other answer leaves the saved value untouched and this popup open with
                    // the value being edited.
                    if (answer != RESULT_TWO_OK)
                        return;
                    SaveCalibrationValue(value);
                    Close();
                }
            )
        );

    void SaveCalibrationValue(int value)
    {
        SceneObject.Find(nameof(VLHostConfig))?.Get<VLHostConfig>()?.CALIBRATION = value;
        // The settings are exported, changed and imported as a whole, so the other settings keep
        // their values. Save has to follow the import to include the new offset.
        var settings = GameSettingManager.Instance.ExportSetting();
        settings.Calibration = value;
        GameSettingManager.Instance.ImportSetting(settings);
        GameSettingManager.Instance.Save();
        calibrationValueChange?.Invoke(value);
    }
}
