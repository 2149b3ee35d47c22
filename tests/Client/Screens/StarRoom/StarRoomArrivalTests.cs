/*
 * Checks which page the star room shows on arrival. The first test asks only for the mapping from
 * a mission's goal to a mode and needs no running game. The second one plays a chain of visits in
 * a single game, so each step depends on the page that the previous one left open or closed. Its
 * local functions leave for the shop and come back, and ListTexts waits for the list page and
 * reads its labels.
 */
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class StarRoomArrivalTests
{
    /// <summary>
    /// Several goals share a mode, and null means that the star room has no page for the goal.
    /// </summary>
    [Theory]
    [InlineData(GoalType.GT_AWAKENING, StarRoomMode.Awaken)]
    [InlineData(GoalType.GT_TRAINING, StarRoomMode.Training)]
    [InlineData(GoalType.GT_CHARACTER_LEVEL, StarRoomMode.Training)]
    [InlineData(GoalType.GT_CLASSUP, StarRoomMode.ClassUp)]
    [InlineData(GoalType.GT_LOCK_CHARACTER, StarRoomMode.List)]
    [InlineData(GoalType.GT_SKILL_MAX_LEVEL, StarRoomMode.Schedule)]
    [InlineData(GoalType.GT_TYPE_MAX_LEVEL, StarRoomMode.Schedule)]
    [InlineData(GoalType.GT_USE_STAFF_CHARACTER, StarRoomMode.Schedule)]
    [InlineData(GoalType.GT_CHARACTER_ENHANCE, StarRoomMode.StatUp)]
    [InlineData(GoalType.GT_GET_GOLD, null)]
    public void A_mission_opens_the_page_for_its_goal(GoalType goal, StarRoomMode? mode) =>
        Assert.Equal(mode, StarRoomSceneConfig.FindModeForGoal(goal));

    /// <summary>A duet that was closed doesn't open again. A mission opens the page for its goal.</summary>
    [Fact]
    public void The_last_page_opens_again_when_the_player_returns()
    {
        using var room = new StarRoomGame();
        room.OpenList(StarRoomMode.Schedule);
        OpenShop();
        ReturnToStarRoom();
        Assert.Contains("Lessons", ListTexts());

        // Closes the lessons first, so that afterwards the duet is the last thing that was opened.
        room.Game.PressBack();
        StarRoomGame.SceneConfig.OnClickModeButton(StarRoomMode.Combination);
        room.Await<StarRoomSceneStarCombinationPopup>();
        room.Game.PressBack();
        OpenShop();
        ReturnToStarRoom();
        // Gives a page that opens by mistake the time to appear. Without it the two checks for
        // null could pass too early.
        room.Settle();
        Assert.Null(SceneObject.Root.FindInChildren<StarRoomScenePageBase>());
        Assert.Null(SceneObject.Root.FindInChildren<StarRoomSceneStarCombinationPopup>());

        OpenShop();
        // Needs a daily mission about practice in the player's data, otherwise this throws.
        var practice = StarRoomGame
            .Player.QuestManager.CreateDailyMissionDataList()
            .First(static mission => mission.GoalType == GoalType.GT_TRAINING);
        // No page was left open this time, so only the mission in the parameter can open the
        // practice list.
        WebRequest2.UI.OpenScene(
            GameDefine.ENUM_SCENE_STARROOM,
            param: new StarRoomSceneParam { QuestDataBase = practice }
        );
        Assert.Contains("Practice", ListTexts());

        void OpenShop()
        {
            WebRequest2.UI.OpenScene(GameDefine.ENUM_SCENE_SHOP);
            room.Game.Await(GameDefine.ENUM_SCENE_SHOP);
            room.Settle();
            room.Game.Advance(2);
        }

        void ReturnToStarRoom()
        {
            room.Game.PressBack();
            // Waits for the start as well as for the ID, because the scene can be current before
            // it has started.
            room.Game.Await(static () =>
                SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_STARROOM && SceneManager.IsStarted
            );
        }

        // Waits until the list page exists, so the test also fails if no page opens at all.
        IEnumerable<string> ListTexts() =>
            room.Await<StarRoomSceneStarListPage>()
                .Object.FindAllInChildren<Label>()
                .Select(static label => label.Text);
    }
}
