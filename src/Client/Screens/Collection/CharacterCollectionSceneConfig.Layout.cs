using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

partial class CharacterCollectionSceneConfig
{
    const float Width = Screen.Width - 2 * Theme.Margin;
    const float TabsTop = 132;
    const float ListTop = 218;
    const float ListHeight = Screen.Height - ListTop - 20;

    readonly CharacterCollectionSceneView stars;
    readonly CharacterCollectionSceneGroupView groups;
    readonly CharacterCollectionSceneGroupView stories;
    readonly TabBar tabs = Tabs(
        "COLLECTION_STARS".UiLocalize(),
        "COLLECTION_GROUPS".UiLocalize(),
        "COLLECTION_STORIES".UiLocalize()
    );

    public CharacterCollectionSceneConfig()
    {
        stars = new(Width, ListHeight, OnClickStar);
        groups = new(
            Width,
            ListHeight,
            GroupItemSlot.Height,
            columns: 2,
            "COLLECTION_NO_GROUPS",
            () => GroupItemSlot.Create((Width - Theme.Gap) / 2, OnClickGroup)
        );
        stories = new(
            Width,
            ListHeight,
            GroupStorySlot.Height,
            columns: 2,
            "COLLECTION_NO_STORIES",
            () => GroupStorySlot.Create((Width - Theme.Gap) / 2, PlayTeather)
        );
    }

    protected override void Build()
    {
        tabs[1].WithTickerBadge("COLLECTION_GROUP_REWARD_NEW");
        tabs[2].WithTickerBadge("COLLECTION_GROUP_STORY_NEW");
        Widget[] pages = [stars, groups, stories];
        tabs.Changed.Add(ShowPage);
        Object.With(new NightSky(), new Sparkles { IsTouchable = false }, tabs.AtTopLeft(Theme.Margin, TabsTop));
        foreach (var page in pages)
            Object.With(page.AtTopLeft(Theme.Margin, ListTop));
        Object.With(new TopFrameComponent("LOBBY_COLLECTION", TopBarItem.Gold, TopBarItem.Prism, TopBarItem.Home));
        ShowPage();

        void ShowPage()
        {
            for (int i = 0; i < pages.Length; i++)
                pages[i].Object.Active = i == tabs.SelectedIndex;
        }
    }
}
