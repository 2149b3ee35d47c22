using Orrik.Host;
using static Velmora.InGameLayout;
using static Velmora.UIInGame_Calibration;

namespace Velmora;

/// <summary>The measured offset, to keep, to drop, or to measure again.</summary>
public sealed class UIInGame_CalibrationResult : Component
{
    readonly Label text = Text("", Theme.Text.Title);

    public required InGameScene m_InGame { get; init; }

    public void Open(int value) => text.Text = $"{value}ms";

    public void OnClickedDefault()
    {
        Forget();
        m_InGame.GotoMainScene();
    }

    public void OnClickedRetry()
    {
        Forget();
        m_InGame.PlayAgain();
    }

    public void OnClickedApply() => m_InGame.GotoMainScene();

    protected override void Build() =>
        Object.With(
            VeilCard(
                text,
                Row(
                    Theme.Gap,
                    Answer("CALIBRATION_RESULT_DEFAULT").Sounding(eSoundList.SFX_Com_Cancel).Then(OnClickedDefault),
                    Answer("CALIBRATION_RESULT_RETRY").Then(OnClickedRetry),
                    Answer("CALIBRATION_RESULT_APPLY").Then(OnClickedApply)
                )
            )
        );

    void Forget()
    {
        m_InGame.SetCalibrationValue(0);
        m_InGame.SaveCalibrationValue();
    }
}
