using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using static Velmora.InGameLayout;

namespace Velmora;

partial class InGameSceneConfig
{
    readonly UIInGame_Judgement2 m_UIJudgement = new();
    readonly UIInGame_HP m_HP = new();
    readonly UIInGame_Score m_TourScore = new();
    readonly UIInGame_PVPScore m_PVPScore = new();
    readonly UIInGame_Adventure m_AdventureScore = new();
    readonly UIInGame_PerformanceSet performanceSet = new();
    readonly UIInGame_SkillSystem m_SkillSystemUI = new();
    readonly UIInGame_LeaderSkillGauge_Circle m_LeaderSkillGauge = new();
    readonly UIInGame_Quest m_QuestUI = new();
    readonly UIInGame_Handicap m_handicapUI = new();
    readonly UIInGame_Calibration m_CalibrationUI = new();
    readonly IngameFGRankFX RankFX = new();
    readonly IngameFGPVPOpponentScoreFX PVPOpponentScoreFX = new();
    readonly KDFPSDebug m_FPSDebugData = new();
    readonly KDWidgetScreenDebug m_CalibrationDebugData = new();
    readonly KeyboardPlayInput keyboardInput = new();

    readonly Widget displays = new();
    readonly Widget debugButtons = new();
    readonly Shape curtain = CreateCurtain();
    readonly Label autoplayLoopProgressCount = Text("", Theme.FontSizes.Chip, SKColors.White);
    readonly Label autoplayLoopTotalCount = Text("", Theme.FontSizes.Chip, Theme.Gold);
    readonly Label m_InGameModeText = SmallText("", SKColors.White);
    AnimationPlayer prologue = null!;
    VL2ButtonDirection pauseButton = null!;
    IconLabel autoPlayIndicator = null!;
    Row autoplayLoopGuide = null!;

    // Position of the effect for a new grade, which is at the grade's letter beside the score.
    const float GradeX = 594;
    const float GradeY = 92;

    /// <summary>
    /// Right end of the indicators for automatic plays, which are to the left of the HP and the mission. The longer one
    /// is above the other, where the lanes are narrower.
    /// </summary>
    const float AutoPlayRight = 332;

    protected override void Build()
    {
        RankFX.rankSprite.Atlas = ResourcesLoader.IconAtlas;
        Object.With(
            keyboardInput,
            m_FPSDebugData,
            m_CalibrationDebugData,
            prologue = CreateIntro(displays),
            displays.With(
                m_TourScore,
                m_PVPScore,
                m_AdventureScore,
                m_HP,
                performanceSet,
                m_SkillSystemUI,
                m_LeaderSkillGauge,
                m_QuestUI,
                m_handicapUI,
                new Widget().With(RankFX).AtTopLeft(GradeX, GradeY),
                pauseButton = PauseButton().OnClick(() => Scene.OnPause()),
                (autoPlayIndicator = Chip("next", "AUTO", Theme.SecondaryGradient))
                    .WithPivot(Pivot.Right)
                    .At(AutoPlayRight, 392),
                (
                    autoplayLoopGuide = Row(10, autoplayLoopProgressCount, autoplayLoopTotalCount)
                        .Padded(16, 4)
                        .WithBackground(new(0, 0, Theme.BadgeStyles.PillColor, Shape.Round))
                )
                    .WithPivot(Pivot.Right)
                    .At(AutoPlayRight, 472)
            ),
            m_CalibrationUI,
            debugButtons.With(
                Row(
                        8,
                        m_InGameModeText,
                        CreateResolutionButton(1920, 1080),
                        CreateResolutionButton(1600, 900),
                        CreateResolutionButton(1280, 720),
                        Button("Sync", height: 44).OnClick(RequestMusicSync)
                    )
                    .At(0, -510)
            ),
            curtain
        );
        autoplayLoopGuide.Object.Add<Trigger>().Clicked.Add(OnClickAutoLoopPopup);
        autoPlayIndicator.Object.Active = false;
        autoplayLoopGuide.Object.Active = false;
        debugButtons.Object.Active = false;
    }

    static VL2ButtonDirection CreateResolutionButton(int width, int height) =>
        Button($"{height}", height: 44).OnClick(() => WidgetScreen.SetResolution(width, height, fullScreen: true));

    void RequestMusicSync()
    {
        var music = LD.m_ScorePlayer.Score.GetSound(ScoreSound.BGM_INS_ID) as ScoreSound;
        music?.DebugRequestSync();
    }

    void ShowDebugSystem(bool on)
    {
        Debug.Log($"UseDebugSystem : {on}");
        m_Renderer.UseDebugSystem(on);
        debugButtons.Object.Active = on;
    }
}
