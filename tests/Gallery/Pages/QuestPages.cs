using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Gallery;

// The missions of the day, those that last, and those of an adventure.
sealed class MissionsPage() : PopupPage(nameof(QuestPopup), new QuestPopupParam());

sealed class AchievementsPage()
    : PopupPage(nameof(QuestPopup), new QuestPopupParam { PopupType = QuestType.Achievement });

sealed class AdventureMissionsPage()
    : PopupPage(static () =>
    {
        var adventure = VL2Util.userDataManager!.AdventureManager;
        adventure.ApplyAdventureSeason(new() { SeasonID = 1, StartDate = DateTime.MinValue });
        adventure.SetCurrentSeason(1);
        var popup = Popup.CreatePopup<QuestPopup>();
        popup.Initialize(new QuestPopupParam { PopupType = QuestType.AdventureMission });
        return popup;
    });

/// <summary>The map of the regions, of which one is full.</summary>
sealed class RegionsPage()
    : RegionActionPage(static map => map.SetSectorMemberCount([812, 450, 1310, 604, 240], 3416, 100, 0.2f));

/// <summary>The same with a region in the middle, and with her guide.</summary>
sealed class RegionPage() : RegionActionPage(static map => map.ClickSector(2));

sealed class RegionGuidePage()
    : RegionActionPage(static map =>
    {
        map.ClickSector(4);
        map.ShowDetail();
    });

abstract class RegionActionPage(Action<ZQ2_GalaxyCreator2> step) : ScenePage(GameDefine.ENUM_SCENE_SECTOR_SELECT)
{
    bool isDone;

    protected override void Frame()
    {
        base.Frame();
        if (
            isDone
            || InternalSceneTransition.IsFadeOut
            || SceneObject.Root.FindAllInChildren<ZQ2_GalaxyCreator2>().FirstOrDefault() is not { } map
        )
            return;
        isDone = true;
        step(map);
    }
}
