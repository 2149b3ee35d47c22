using Orrik.Host;
using static Velmora.InGameLayout;

namespace Velmora;

partial class PTFileViewerSceneConfig
{
    readonly UIInGame_Judgement2 m_UIJudgement = new();
    readonly UIInGame_HP m_HP = new();
    readonly UIInGame_Score m_TourScore = new();
    readonly KDFPSDebug m_FPSDebugData = new();
    readonly KDWidgetScreenDebug m_CalibrationDebugData = new();
    readonly PlaySpeedComponent speed = new();
    readonly Widget displays = new();
    readonly Widget pauseScreen = new();
    readonly Widget gameOver = new();
    ClipPlayer prologue = null!;
    readonly VL2ButtonDirection autoButton = Button("Auto play", Look.Cool, 300);
    readonly VL2ButtonDirection replayButton = Button("Replay", Look.Cool, 300);

    protected override void Build()
    {
        Object.With(
            Keys,
            m_FPSDebugData,
            m_CalibrationDebugData,
            prologue = InGameLayout.Prologue(displays),
            displays.With(m_TourScore, m_HP, InGameLayout.PauseButton().Then(OnClickedPause)),
            pauseScreen.With(Veil(), VeilCard(Title("PAUSE"), PauseButtons())),
            gameOver.With(Veil(), VeilCard(Title("NO HP LEFT"), Button("Go on", Look.Go, 360).Then(Retry)))
        );
        pauseScreen.Object.Active = gameOver.Object.Active = false;
    }

    Column PauseButtons()
    {
        speed.SpeedLabel = Text("", Theme.Text.Title);
        autoButton.Then(OnAutoPlayButtonClicked);
        replayButton.Then(OnRePlayButtonClicked);
        return Column(
                Theme.Gap,
                Small("Speed of the notes"),
                Row(
                    Theme.Gap,
                    RoundButton("back").Then(speed.OnPrevButtonClick),
                    speed.SpeedLabel.Sized(160, 60),
                    RoundButton("next").Then(speed.OnNextButtonClick)
                ),
                Row(Theme.Gap, autoButton, replayButton),
                Row(
                    Theme.Gap,
                    GearButton("Left", static field => field.Debug_SuperFlick_LToggle()),
                    GearButton("Right", static field => field.Debug_SuperFlick_RToggle()),
                    GearButton("4 lines", static field => field.Debug_SuperFlick_CenterMode()),
                    GearButton("2 lines", static field => field.Debug_SuperFlick_CenterModeOff())
                ),
                Button("Figures", width: 624).Then(OnFiguresButtonClicked),
                Button("Go on", Look.Go, 624).Then(Continue)
            )
            .With(speed);
    }

    VL2ButtonDirection GearButton(string text, Action<VLHostRenderer> turn) =>
        Button(text, width: 138).Then(() => turn(m_Renderer));

    void ShowModes()
    {
        autoButton.Text = m_Config.IsAutoPlayModeDebug() ? "Auto play: on" : "Auto play: off";
        replayButton.Text = m_Config.IsReplayModeDebug() ? "Replay: on" : "Replay: off";
    }
}
