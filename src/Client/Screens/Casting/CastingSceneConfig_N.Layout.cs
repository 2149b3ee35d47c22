using Orrik.Foundation;

namespace Velmora;

partial class CastingSceneConfig_N
{
    static readonly string[] badges = ["GACHA_PAGE", "SCOUT_PAGE", "STAFFGACHA_PAGE"];

    readonly TabBar tabs = new(
        onDarkBackground: true,
        ("star", "CASTING_TAB_STARS".UiLocalize()),
        ("search", "CASTING_TAB_SCOUT".UiLocalize()),
        ("book", "CASTING_TAB_STAFF".UiLocalize())
    );
    readonly CastingPageBase[] pages = [new StarCastingMainPage(), new StarScoutMainPage(), new StaffCastingMainPage()];
    readonly StarCastingResult resultView = new();

    protected override void Build()
    {
        foreach (var (i, badge) in badges.Index())
        {
            tabs[i].WithTickerBadge(badge);
            tabs[i].Object.GetOrAdd<VLButtonSoundEffect>().OnClickSoundType = eSoundList.SFX_Com_Btn;
        }
        foreach (var page in pages)
            page.Object.Active = false;
        Object
            .With(new NightSky())
            .With(pages)
            .With(
                new TopFrameComponent("SCENE_CASTING", TopBarItem.Gold, TopBarItem.Prism, TopBarItem.Home),
                tabs.Anchored(
                    top: Theme.TopBarTop
                        + (Theme.TopBarHeight - Theme.Controls.TabHeight) / 2
                        - Theme.Controls.TabBarPadding
                ),
                resultView
            );
    }
}
