using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Gallery;

// The mission popup with daily missions, with achievements, and with the missions of an adventure.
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

/// <summary>The map of the regions, one of which is full.</summary>
sealed class RegionsPage()
    : RegionActionPage(static map =>
        map.SetSectorMemberCount([812, 450, 1310, 604, 240], totalCount: 3416, unlimitCount: 100, limitRate: 0.2f)
    );

/// <summary>The map with a selected region.</summary>
sealed class RegionPage() : RegionActionPage(static map => map.ClickSector(2));

/// <summary>The map with the description of a region.</summary>
sealed class RegionGuidePage()
    : RegionActionPage(static map =>
    {
        map.ClickSector(4);
        map.ShowDetail();
    });

/// <summary>Base class of pages that do something on the map of the regions as soon as it is visible.</summary>
abstract class RegionActionPage(Action<ZQ2_GalaxyCreator2> step) : ScenePage(GameDefine.ENUM_SCENE_SECTOR_SELECT)
{
    bool isDone;

    protected override void Frame()
    {
        base.Frame();
        if (isDone || InternalSceneTransition.IsFadeOut)
            return;
        if (SceneObject.Root.FindAllInChildren<ZQ2_GalaxyCreator2>().FirstOrDefault() is not { } map)
            return;
        isDone = true;
        step(map);
    }
}
