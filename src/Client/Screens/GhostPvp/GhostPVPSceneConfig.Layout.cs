using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class GhostPVPSceneConfig
{
    const float ToolsTop = 298;
    const float ToolWidth = 0;
    const float ToolHeight = 68;

    /// <summary>Where the pages begin.</summary>
    public const float PageTop = 392;
    public const float Width = Screen.Width - 2 * Theme.Margin;

    /// <summary>Over the colours of both sides: cards stand out before it.</summary>
    public static readonly SKColor Dusk = Theme.Night.WithAlpha(0x60);

    readonly GhostPVPSceneView view = new();
    readonly TabBar tabs = SkyTabs(
        "CONTESTS_RIVALS".UiLocalize(),
        "CONTESTS_REVENGE".UiLocalize(),
        "CONTESTS_RANKING".UiLocalize()
    );
    readonly GhostPVPPage[] pages =
    [
        new GhostPVPBattleListPage(),
        new GhostPVPBattleResultPage(),
        new GhostPVPRankingPage(),
    ];

    public GhostPVPSceneConfig() => end = new(this);

    protected override void Build()
    {
        tabs[0].Ticked("GO_GHOSTPVP_MATCH_NEW");
        tabs[1].Ticked("GO_GHOSTPVP_DEFENCE_NEW");
        view.DifficultyButton.Then(OnClickOpenPreferDifficultyPopup);
        Object
            .With(
                new DuelGround().Covering(),
                new Shape(Screen.Width, Screen.Height, Dusk).Covering(),
                new TopFrameComponent("SCENE_PVP", TopPart.PvpStamina, TopPart.Gold, TopPart.Prism),
                view.Hung(Theme.Margin, Theme.ContentTop, Theme.Margin),
                Row(
                        0,
                        tabs,
                        Row(
                            Theme.ListGap,
                            Tool("CONTESTS_TIERS", "crown", OnRankDetailPopupButtonClick),
                            Tool("CONTESTS_REWARDS", "gift", OnRankingRewardPopupButtonClick),
                            Tool("CONTESTS_RECORDS", "list", OnSongRecordButtonClick),
                            Tool("CONTESTS_REHEARSAL", "play", OnRehearsalButtonClick)
                        )
                    )
                    .Spread(Width)
                    .Hung(Theme.Margin, ToolsTop, Theme.Margin)
            )
            .With(pages);
    }

    static VL2ButtonDirection Tool(string key, string icon, Action clicked) =>
        new VL2ButtonDirection(key.UiLocalize(), Look.Dark, ToolWidth, ToolHeight, icon)
        {
            Label = { Size = Theme.Text.Tab },
        }
            .Sounding(eSoundList.SFX_Com_Btn)
            .Then(clicked);
}
