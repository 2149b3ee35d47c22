/*
 * Connects two badge nodes to conditions that need an unlocked quick play menu and either a new
 * song or an open dungeon. Initialize calls InitTicker before the first EvaluateTicker, so that
 * the nodes have their evaluators.
 */
namespace Velmora;

// The badges of new songs and open event dungeons.
partial class VLUQuickPlayManager
{
    static TickerNode NewSongNode => TickerManager.Instance.FindNode("SOLOPLAY_NEWSONG");
    static TickerNode DungeonNode => TickerManager.Instance.FindNode("SOLOPLAY_EVENT_DUNGEON_NEW");

    bool IsQuickPlayOpen => userMenuContentsMapper?.GetMenuContentsState("QUICK_PLAY") == MenuState.ST_UNLOCK;

    public void EvaluateTicker()
    {
        NewSongNode.Refresh();
        DungeonNode.Refresh();
    }

    void InitTicker()
    {
        NewSongNode.SetTerminalEvaluator((string _) => IsQuickPlayOpen && NewMaker.song.HasNew());
        // Reads the field anew, so it sees the list that UpdateQuickDungeonList has assigned last.
        DungeonNode.SetTerminalEvaluator(
            (string _) => IsQuickPlayOpen && userQuickDungeonList.Values.Any(static dungeon => dungeon.IsOpen)
        );
        NewMaker.song.SetOnChangeEvent(EvaluateTicker);
    }
}
