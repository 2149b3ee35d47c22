/*
 * Builds the fixed layout of the ghost PVP screen: the darkened background, the top frame, the bar
 * with the player's standing, one row with tabs and tool buttons, and the pages below. The widgets
 * are created by field initializers, so they exist before Build attaches them and binds the
 * clicks. Tabs and pages are linked only by their index.
 */
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class GhostPVPSceneConfig
{
    const float ToolsTop = 298;
    const float ToolHeight = 68;

    /// <summary>Distance between the top of the screen and the pages.</summary>
    public const float PageTop = 392;
    /// <summary>
    /// Leaves one margin free on the left and one on the right. The bar and the rows of the lists
    /// derive their widths from it.
    /// </summary>
    public const float Width = Screen.Width - 2 * Theme.Margin;

    /// <summary>Darkens the background, so that the cards stand out.</summary>
    public static readonly SKColor BackgroundOverlayColor = Theme.Night.WithAlpha(0x60);

    readonly GhostPVPSceneView view = new();
    readonly TabBar tabs = DarkTabs(
        "CONTESTS_RIVALS".UiLocalize(),
        "CONTESTS_REVENGE".UiLocalize(),
        "CONTESTS_RANKING".UiLocalize()
    );
    /// <summary>
    /// The order must match the labels of the tabs, because ShowPage uses the index of the selected
    /// tab here. The refresh of the opponents also casts the first entry to GhostPVPBattleListPage,
    /// so that page must stay first.
    /// </summary>
    readonly GhostPVPPage[] pages =
    [
        new GhostPVPBattleListPage(),
        new GhostPVPBattleResultPage(),
        new GhostPVPRankingPage(),
    ];

    /// <summary>
    /// Assigned here because a field initializer can't refer to the instance.
    /// </summary>
    public GhostPVPSceneConfig() => timeout = new(this);

    protected override void Build()
    {
        tabs[0].WithTickerBadge("GO_GHOSTPVP_MATCH_NEW");
        tabs[1].WithTickerBadge("GO_GHOSTPVP_DEFENCE_NEW");
        view.DifficultyButton.OnClick(OnClickOpenPreferDifficultyPopup);
        Object
            .With(
                new DuelBackground().CoveringWindow(),
                new Shape(Screen.Width, Screen.Height, BackgroundOverlayColor).CoveringWindow(),
                new TopFrameComponent("SCENE_PVP", TopBarItem.PvpStamina, TopBarItem.Gold, TopBarItem.Prism),
                view.Anchored(top: Theme.ContentTop),
                Row(
                        0,
                        tabs,
                        Row(
                            Theme.ListGap,
                            CreateToolButton("CONTESTS_TIERS", "crown", OnRankDetailPopupButtonClick),
                            CreateToolButton("CONTESTS_REWARDS", "gift", OnRankingRewardPopupButtonClick),
                            CreateToolButton("CONTESTS_RECORDS", "list", OnSongRecordButtonClick),
                            CreateToolButton("CONTESTS_REHEARSAL", "play", OnRehearsalButtonClick)
                        )
                    )
                    .Spread(Width)
                    .Anchored(top: ToolsTop)
            )
            .With(pages);
    }

    static VL2ButtonDirection CreateToolButton(string key, string icon, Action clicked) =>
        new VL2ButtonDirection(key.UiLocalize(), ButtonStyles.Dark, height: ToolHeight, icon: icon)
        {
            Label = { Size = Theme.FontSizes.Tab },
        }
            .WithSound(eSoundList.SFX_Com_Btn)
            .OnClick(clicked);
}
