using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Short ways from a mission to where it is worked on.</summary>
public static class MissionNavigation
{
    /// <summary>On it the ranked week is settled.</summary>
    const int ResultDay = 7;

    static IWebUI UI => WebRequest2.UI;

    static VL2UserManager Player => VL2Util.User;

    /// <summary>
    /// Of a part of the game that isn't open the player is told why: in place of her missions, or over those of an
    /// event.
    /// </summary>
    /// <param name="close">Closes the list of missions.</param>
    public static void OpenMissionPlace(QuestDataBase mission, SceneHost? scene, Action close)
    {
        bool isEventMission = mission.QuestType == QuestType.MarigoMission;
        if (
            (FindDestination(mission, scene) ?? (isEventMission ? FindEventDestination(mission, scene, close) : null))
            is not var (contents, open)
        )
            return;
        if (contents == "" || Player.MenuContentsManager.GetMenuContentsState(contents) == MenuState.ST_UNLOCK)
        {
            open();
            return;
        }
        if (!isEventMission)
            close();
        VL2UnlockableMenuContents.ShowLockedPopup(contents);
    }

    /// <summary>
    /// The part of the game that has to be open, and the way there; null for missions that can be worked on anywhere.
    /// </summary>
    static (string Contents, Action Go)? FindDestination(QuestDataBase mission, SceneHost? scene) =>
        mission.GoalType switch
        {
            GoalType.GT_USE_STAMINA or GoalType.GT_CLEAR_QUICK or GoalType.GT_CLEAR_QUICK_PARTY => GetSongsDestination(
                mission,
                scene
            ),
            GoalType.GT_AWAKENING or GoalType.GT_TRAINING => GetStarsDestination(mission, scene),
            GoalType.GT_GACHA => (
                "COLLECTION",
                () => OpenScene(scene, GameDefine.ENUM_SCENE_STAR_CASTING, new CastingSceneParam())
            ),
            GoalType.GT_CLEAR_RANK => ("GRANDPRIX", () => OpenRankPlay(scene)),
            GoalType.GT_GHOSTBATTLE_CLEAR => GetDuelsDestination(),
            _ => null,
        };

    /// <summary>The same for what only events count.</summary>
    static (string Contents, Action Go)? FindEventDestination(QuestDataBase mission, SceneHost? scene, Action close) =>
        mission.GoalType switch
        {
            GoalType.GT_CLEAR_QUICK_NO_MISS => GetSongsDestination(mission, scene),
            GoalType.GT_CLASSUP or GoalType.GT_LOCK_CHARACTER or GoalType.GT_USE_STAFF_CHARACTER => GetStarsDestination(
                mission,
                scene
            ),
            GoalType.GT_GHOSTBATTLE_LOSE or GoalType.GT_GHOSTBATTLE_WIN => GetDuelsDestination(),
            >= GoalType.GT_ADV_GET_STAR and <= GoalType.GT_ADV_CLEAR_ACHIEVEMENT => (
                "ADVENTURE",
                () =>
                    new WebRequest2()
                        .getAdventureInfo()
                        .LoadingRequest(_ => OpenScene(scene, GameDefine.ENUM_SCENE_ADVENTURE_SELECT, null))
            ),
            GoalType.GT_REPRESENTATIVE_CHARACTER => (
                "",
                () =>
                {
                    close();
                    VL2AudioPlayer.Play(eSoundList.SFX_Com_Ok);
                    UI.QueuePopup("UserProfilePopup");
                }
            ),
            _ => null,
        };

    static (string, Action) GetSongsDestination(QuestDataBase mission, SceneHost? scene) =>
        (
            "QUICK_PLAY",
            () =>
                OpenScene(scene, GameDefine.ENUM_SCENE_QUICK_PLAY, new QuickPlaySceneParam { QuestDataBase = mission })
        );

    static (string, Action) GetStarsDestination(QuestDataBase mission, SceneHost? scene) =>
        (
            "COLLECTION",
            () => OpenScene(scene, GameDefine.ENUM_SCENE_STARROOM, new StarRoomSceneParam { QuestDataBase = mission })
        );

    static (string, Action) GetDuelsDestination() =>
        ("GRANDPRIX", static () => new GhostPVPEnterProcessor(Player.GhostPVPManager).Enter(fromMainLobby: false));

    static void OpenScene(SceneHost? from, int scene, SceneParam? param)
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Ok);
        from?.OpenScene(scene, param == null ? [] : [param]);
    }

    static void OpenRankPlay(SceneHost? scene) =>
        new WebRequest2()
            .getRankReward()
            .getRankStatus()
            .getMyRank()
            .LoadingRequest(_ =>
            {
                if (Player.RankPlayManager.GetCurrentDay() == ResultDay)
                    UI.OpenPopup("RankPlayDeterminePopup");
                else
                    scene?.OpenScene(GameDefine.ENUM_SCENE_GP_RANK_PLAY);
            });
}
