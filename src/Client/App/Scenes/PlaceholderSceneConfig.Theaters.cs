using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

// Until the stars' groups have their screen: a button for each theatre.
partial class PlaceholderSceneConfig
{
    void ShowTheaters()
    {
        sceneGrid.Object.DestroyAllChildren();
        foreach (var theater in VL2Util.tableDataManager?.TheaterManager.Theaters ?? [])
            sceneGrid.With(SmallButton(theater.ScriptName, () => WebRequest2.Front.OpenPopup(nameof(TheaterPlayer), new TheaterPlayerParam { TheaterId = theater.TheaterId, GroupName = theater.ScriptName })));
    }
}
