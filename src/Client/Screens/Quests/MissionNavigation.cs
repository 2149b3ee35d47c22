using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Opens the scene or popup in which the player can work on a mission.</summary>
public static class MissionNavigation
{
    static IWebUI UI => WebRequest2.UI;

    static VL2UserManager Player => VL2Util.User;

    /// <summary>
    /// Opens the place where the player can work on a mission. If that part of the game is still locked, shows how to
    /// unlock it. Does nothing if the mission doesn't belong to any place.
    /// </summary>
    /// <param name="close">Closes the popup with the missions.</param>
    public static void OpenMissionPlace(QuestDataBase mission, SceneHost? scene, Action close)
    {
        bool isEventMission = mission.QuestType == QuestType.MarigoMission;
        var destination = FindDestination(mission, scene);
        if (destination == null && isEventMission)
            destination = FindEventDestination(mission, scene, close);
        if (destination == null)
            return;
        var (contents, open) = destination.Value;
        bool isUnlocked =
            contents == "" || Player.MenuContentsManager.GetMenuContentsState(contents) == MenuState.ST_UNLOCK;
        if (isUnlocked)
        {
            open();
            return;
        }
        // The popup with the missions of an event stays open below the message.
        if (!isEventMission)
            close();
        VL2UnlockableMenuContents.ShowLockedPopup(contents);
    }

    /// <summary>
    /// Returns the part of the game that must be unlocked, and the method that opens it. Returns null for missions
    /// without a fixed place.
    /// </summary>
    static (string Contents, Action Open)? FindDestination(QuestDataBase mission, SceneHost? scene) =>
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

    /// <summary>
    /// Returns what <see cref="FindDestination"/> returns, but for the goals that only missions of events have. An
    /// empty name means that nothing has to be unlocked.
    /// </summary>
    static (string Contents, Action Open)? FindEventDestination(
        QuestDataBase mission,
        SceneHost? scene,
        Action close
    ) =>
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
                () => OpenAdventures(scene)
            ),
            GoalType.GT_REPRESENTATIVE_CHARACTER => ("", () => OpenProfile(close)),
            _ => null,
        };

    static void OpenAdventures(SceneHost? scene) =>
        new WebRequest2()
            .getAdventureInfo()
            .LoadingRequest(_ => OpenScene(scene, GameDefine.ENUM_SCENE_ADVENTURE_SELECT, null));

    static void OpenProfile(Action close)
    {
        close();
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Ok);
        UI.QueuePopup("UserProfilePopup");
    }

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
                if (Player.RankPlayManager.GetCurrentDay() == VLURankPlayManager.LastDay)
                    UI.OpenPopup("RankPlayDeterminePopup");
                else
                    scene?.OpenScene(GameDefine.ENUM_SCENE_GP_RANK_PLAY);
            });
}
