using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class StarRoomArrivalTests
{
    [Theory]
    [
        InlineData(GoalType.GT_AWAKENING, StarRoomMode.Awaken),
        InlineData(GoalType.GT_TRAINING, StarRoomMode.Training),
        InlineData(GoalType.GT_CHARACTER_LEVEL, StarRoomMode.Training)
    ]
    [
        InlineData(GoalType.GT_CLASSUP, StarRoomMode.ClassUp),
        InlineData(GoalType.GT_LOCK_CHARACTER, StarRoomMode.List),
        InlineData(GoalType.GT_SKILL_MAX_LEVEL, StarRoomMode.Schedule)
    ]
    [
        InlineData(GoalType.GT_TYPE_MAX_LEVEL, StarRoomMode.Schedule),
        InlineData(GoalType.GT_USE_STAFF_CHARACTER, StarRoomMode.Schedule)
    ]
    [InlineData(GoalType.GT_CHARACTER_ENHANCE, StarRoomMode.StatUp), InlineData(GoalType.GT_GET_GOLD, null)]
    public void A_mission_opens_the_page_for_its_goal(GoalType goal, StarRoomMode? mode) =>
        Assert.Equal(mode, StarRoomSceneConfig.FindModeForGoal(goal));

    /// <summary>A duet that was closed doesn't open again. A mission opens the page for its goal.</summary>
    [Fact]
    public void The_last_page_opens_again_when_the_player_returns()
    {
        using var room = new StarRoomGame();
        room.OpenList(StarRoomMode.Schedule);
        OpenShop(GameDefine.ENUM_SCENE_SHOP);
        room.Game.PressBack();
        room.Game.Await(static () =>
            SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_STARROOM && SceneManager.IsStarted
        );
        Assert.Contains(
            "Lessons",
            room.Await<StarRoomSceneStarListPage>().Object.FindAllInChildren<Label>().Select(static label => label.Text)
        );

        room.Game.PressBack();
        StarRoomGame.SceneConfig.OnClickModeButton(StarRoomMode.Combination);
        room.Await<StarRoomSceneStarCombinationPopup>();
        room.Game.PressBack();
        OpenShop(GameDefine.ENUM_SCENE_SHOP);
        room.Game.PressBack();
        room.Game.Await(static () =>
            SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_STARROOM && SceneManager.IsStarted
        );
        room.Settle();
        Assert.Null(SceneObject.Root.FindInChildren<StarRoomScenePageBase>());
        Assert.Null(SceneObject.Root.FindInChildren<StarRoomSceneStarCombinationPopup>());

        OpenShop(GameDefine.ENUM_SCENE_SHOP);
        var practice = StarRoomGame
            .Player.QuestManager.CreateDailyMissionDataList()
            .First(static mission => mission.GoalType == GoalType.GT_TRAINING);
        WebRequest2.UI.OpenScene(
            GameDefine.ENUM_SCENE_STARROOM,
            param: new StarRoomSceneParam { QuestDataBase = practice }
        );
        Assert.Contains(
            "Practice",
            room.Await<StarRoomSceneStarListPage>().Object.FindAllInChildren<Label>().Select(static label => label.Text)
        );

        void OpenShop(int scene)
        {
            WebRequest2.UI.OpenScene(scene);
            room.Game.Await(() =>
                SceneManager.CurrentSceneId == scene && SceneManager.IsStarted && !InternalSceneTransition.IsFadeOut
            );
            room.Settle();
            room.Game.Advance(2);
        }
    }
}
