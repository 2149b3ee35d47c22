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

    protected override void Build() => Object.With(VeilCard(text, Row(Theme.Gap,
        Answer("CALIBRATION_RESULT_DEFAULT").Sounding(eSoundList.SFX_Com_Cancel).Then(() =>
        {
            Forget();
            m_InGame.GotoMainScene();
        }),
        Answer("CALIBRATION_RESULT_RETRY").Then(() =>
        {
            Forget();
            m_InGame.PlayAgain();
        }),
        Answer("CALIBRATION_RESULT_APPLY").Then(m_InGame.GotoMainScene))));

    void Forget()
    {
        m_InGame.SetCalibrationValue(0);
        m_InGame.SaveCalibrationValue();
    }
}
