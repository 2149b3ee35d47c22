/*
 * Shows a measured offset in milliseconds above three answer buttons. Open only sets the text; the
 * offset itself is set and saved through the InGameScene, which also changes the scene. The
 * default and retry buttons first reset it to 0 with DiscardValue and then leave or play again,
 * while the apply button just leaves and changes no value.
 */
using Orrik.Host;
using static Velmora.InGameLayout;
using static Velmora.UIInGame_Calibration;

namespace Velmora;

/// <summary>Shows the measured timing offset. The player can apply it, discard it or measure again.</summary>
public sealed class UIInGame_CalibrationResult : Component
{
    readonly Label text = Text("", Theme.FontSizes.Title);

    public required InGameScene m_InGame { get; init; }

    public void Open(int value) => text.Text = $"{value}ms";

    public void OnClickedDefault()
    {
        DiscardValue();
        m_InGame.GotoMainScene();
    }

    public void OnClickedRetry()
    {
        DiscardValue();
        m_InGame.PlayAgain();
    }

    public void OnClickedApply() => m_InGame.GotoMainScene();

    protected override void Build() =>
        Object.With(
            CreateOverlayCard(
                text,
                Row(
                    Theme.Gap,
                    CreateAnswerButton("CALIBRATION_RESULT_DEFAULT")
                        .WithSound(eSoundList.SFX_Com_Cancel)
                        .OnClick(OnClickedDefault),
                    CreateAnswerButton("CALIBRATION_RESULT_RETRY").OnClick(OnClickedRetry),
                    CreateAnswerButton("CALIBRATION_RESULT_APPLY").OnClick(OnClickedApply)
                )
            )
        );

    void DiscardValue()
    {
        // SaveCalibrationValue takes no argument, so the 0 has to be set before it is called.
        m_InGame.SetCalibrationValue(0);
        m_InGame.SaveCalibrationValue();
    }
}
