using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Short ways from a mission to where it is worked on.</summary>
public static class MissionWays
{
    /// <summary>On it the ranked week is settled.</summary>
    const int LastDay = 7;

    static IFront Front => WebRequest2.Front;

    /// <summary>Of a part of the game that isn't open the player is told why, in place of her missions.</summary>
    public static void Go(QuestDataBase mission, QuestPopup popup, QuestPopupInitData data)
    {
        if (WayOf(mission, data) is not var (contents, go)) return;
        if (data.Player.MenuContentsManager.GetMenuContentsState(contents) == MenuState.ST_UNLOCK)
        {
            go();
            return;
        }
        popup.Close();
        VL2UnlockableMenuContents.ShowLockedPopup(contents);
    }

    /// <summary>The part of the game that has to be open, and the way there; null for missions that can be worked on anywhere.</summary>
    static (string Contents, Action Go)? WayOf(QuestDataBase mission, QuestPopupInitData data)
    {
        return mission.GoalType switch
        {
            GoalType.GT_USE_STAMINA or GoalType.GT_CLEAR_QUICK or GoalType.GT_CLEAR_QUICK_PARTY =>
                ("QUICK_PLAY", () => Open(GameDefine.ENUM_SCENE_QUICK_PLAY, new QuickPlaySceneParam { QuestDataBase = mission })),
            GoalType.GT_AWAKENING or GoalType.GT_TRAINING => ("COLLECTION", () => Open(GameDefine.ENUM_SCENE_STARROOM, new StarRoomSceneParam { QuestDataBase = mission })),
            GoalType.GT_GACHA => ("COLLECTION", () => Open(GameDefine.ENUM_SCENE_STAR_CASTING, new CastingSceneParam())),
            GoalType.GT_CLEAR_RANK => ("GRANDPRIX", () => EnterRank(data)),
            GoalType.GT_GHOSTBATTLE_CLEAR => ("GRANDPRIX", () => new GhostPVPEnterProcessor(data.Player.GhostPVPManager).Enter(fromMainLobby: false)),
            _ => null,
        };

        void Open(int scene, SceneParam param)
        {
            VL2AudioPlayer.Play(eSoundList.SFX_Com_Ok);
            data.Scene?.OpenScene(scene, [param]);
        }
    }

    static void EnterRank(QuestPopupInitData data) => new WebRequest2().getRankReward().getRankStatus().getMyRank().LoadingRequest(_ =>
    {
        if (data.Player.RankPlayManager.GetCurrentDay() == LastDay) Front.OpenPopup("RankPlayDeterminePopup");
        else data.Scene?.OpenScene(GameDefine.ENUM_SCENE_GP_RANK_PLAY);
    });
}
