/*
 * Builds the widgets around the playing field once, in Build, and connects the buttons to their
 * handlers. The pause screen and the screen without HP are part of the tree from the start and are
 * only hidden, so showing them means setting Object.Active. The pause screen holds the note speed,
 * the two play modes, the lane layouts and the button for the debug information.
 */
using Orrik.Host;
using Velmora.Data;
using static Velmora.InGameLayout;

namespace Velmora;

// Creates the displays, the pause screen and the screen that appears when no HP is left.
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
    /// <summary>
    /// Created in Build, because it needs the displays. OnAwake already plays it, so Build has to
    /// come first.
    /// </summary>
    AnimationPlayer prologue = null!;
    /// <summary>
    /// Kept as fields because UpdateModeButtons rewrites their text. These first texts name no
    /// state; it is added at a pause or when a mode is toggled.
    /// </summary>
    readonly VL2ButtonDirection autoButton = Button("Auto play", ButtonStyles.Secondary, 300);
    readonly VL2ButtonDirection replayButton = Button("Replay", ButtonStyles.Secondary, 300);

    protected override void Build()
    {
        prologue = InGameLayout.CreateIntro(displays);
        Object.With(
            KeyboardInput,
            m_FPSDebugData,
            m_CalibrationDebugData,
            prologue,
            displays.With(m_TourScore, m_HP, InGameLayout.PauseButton().OnClick(OnClickedPause)),
            pauseScreen.With(CreateOverlay(), CreateOverlayCard(Title("PAUSE"), CreatePauseButtons())),
            gameOver.With(
                CreateOverlay(),
                CreateOverlayCard(Title("NO HP LEFT"), Button("Go on", ButtonStyles.Primary, 360).OnClick(Retry))
            )
        );
        // These flags are also the state that input depends on: the back button continues if the
        // pause screen is active, and Enter retries only while the other screen is.
        pauseScreen.Object.Active = false;
        gameOver.Object.Active = false;
    }

    /// <summary>
    /// A speed chosen here doesn't reach the notes at once: Continue hands it to the renderer when
    /// the pause ends.
    /// </summary>
    Column CreatePauseButtons()
    {
        // The component writes to the same label that is placed between the arrows below, so it
        // must be set before the row is built.
        speed.SpeedLabel = Text("", Theme.FontSizes.Title);
        speed.Config ??= LoadConfig();
        autoButton.OnClick(OnAutoPlayButtonClicked);
        replayButton.OnClick(OnRePlayButtonClicked);
        return Column(
                Theme.Gap,
                SmallText("Speed of the notes"),
                Row(
                    Theme.Gap,
                    RoundButton("back").OnClick(speed.OnPrevButtonClick),
                    speed.SpeedLabel.Sized(160, 60),
                    RoundButton("next").OnClick(speed.OnNextButtonClick)
                ),
                Row(Theme.Gap, autoButton, replayButton),
                Row(
                    Theme.Gap,
                    CreateGearButton("Left", static renderer => renderer.Debug_SuperFlick_LToggle()),
                    CreateGearButton("Right", static renderer => renderer.Debug_SuperFlick_RToggle()),
                    CreateGearButton("4 lines", static renderer => renderer.Debug_SuperFlick_CenterMode()),
                    CreateGearButton("2 lines", static renderer => renderer.Debug_SuperFlick_CenterModeOff())
                ),
                Button("Figures", width: 624).OnClick(ToggleDebugInfo),
                Button("Go on", ButtonStyles.Primary, 624).OnClick(Continue)
            )
            .With(speed);
    }

    /// <summary>Loads the steps of the note speed. Without the table, default values apply.</summary>
    static VLMConfigManager LoadConfig()
    {
        // Created outside the guarded call, so that a manager is returned even if loading fails.
        var config = new VLMConfigManager();
        Log.TryRun(() => config.Load(StandAloneScene.InstalledTables), "the steps of the note speed");
        return config;
    }

    /// <summary>
    /// The renderer is read at the click, not when the button is made: Build runs before OnAwake
    /// assigns it. With a gap of 24, four buttons of 138 are as wide as the 624 of the buttons
    /// below (552 + 72).
    /// </summary>
    VL2ButtonDirection CreateGearButton(string text, Action<VLHostRenderer> changeLanes) =>
        Button(text, width: 138).OnClick(() => changeLanes(m_Renderer));

    /// <summary>
    /// Reads the modes from the configuration instead of keeping copies, so the texts are also
    /// right after a change with the space bar.
    /// </summary>
    void UpdateModeButtons()
    {
        autoButton.Text = m_Config.IsAutoPlayModeDebug() ? "Auto play: on" : "Auto play: off";
        replayButton.Text = m_Config.IsReplayModeDebug() ? "Replay: on" : "Replay: off";
    }
}
