using Velmora.Data;

namespace Velmora.Tests;

public class MissionTests
{
    [Fact]
    public void The_steps_of_an_achievement_are_linked_in_their_order()
    {
        using var texts = new TestTexts(
            "NAME,Singer",
            "AD_GT_ADV_CLEAR_STAGE_TITLE,Explorer {0}",
            "AD_GT_ADV_CLEAR_STAGE_CONTENT,Clear {0} stages"
        );
        const string steps =
            "achievement_detail_id,achievement_id,name_id,sequence,goal_count,status\n13,1,NAME,3,30,Y\n11,1,NAME,1,10,Y\n12,1,NAME,2,20,Y\n14,1,NAME,4,40,N\n";
        var quests = new VLMQuestManager().With(
            (
                "Quest/vl2_bt_achievement",
                "achievement_id,sequence,goal_type,goal_id,goal_count,status\n1,7,GACHA,5,1,Y\n2,8,GACHA,5,1,N\n"
            ),
            ("Quest/vl2_bt_achievement_detail", steps),
            (
                "Quest/vl2_bt_adventure_mission",
                "achievement_id,sequence,goal_type,status\n1,1,CLEAR_ADVENTURE_STAGE,Y\n"
            ),
            ("Quest/vl2_bt_adventure_mission_detail", steps)
        );

        var achievement = Assert.Single(quests.AchievementMapper.GetMissionBaseListByGoalId(5));
        Assert.Equal([11, 12, 13], achievement.DetailList.Select(step => step.Id));
        var second = quests.AchievementDetailMapper.GetMissionBase(12)!;
        Assert.Equal((11, 13, 702), (second.PrevDetail!.Id, second.NextDetail!.Id, second.Sequence));
        Assert.Null(second.PrevDetail.PrevDetail);
        Assert.Null(second.NextDetail.NextDetail);
        Assert.Equal(
            (GoalType.GT_GACHA, 20, 1),
            (second.Goal.goalType, second.Goal.GoalCount, achievement.Goal.GoalCount)
        );
        Assert.Equal(("Singer", QuestType.Achievement), (second.Name, second.QuestType));
        Assert.Equal(3, quests.AchievementDetailMapper.GetMissionCount());

        var explorer = quests.AdventureDetailMapper.GetMissionBase(12)!;
        Assert.Equal(
            ("Explorer 2", "Clear 20 stages", QuestType.AdventureMission),
            (explorer.Name, explorer.Content, explorer.QuestType)
        );
        Assert.Throws<NotImplementedException>(() => quests.AdventureDetailMapper.GetMissionBaseListByGoalId(5));
    }

    [Fact]
    public void Steps_without_an_achievement_are_errors()
    {
        var error = Assert.Throws<TableException>(() =>
            new VLMQuestManager().With(
                ("Quest/vl2_bt_achievement", "achievement_id,status\n1,N\n"),
                ("Quest/vl2_bt_achievement_detail", "achievement_detail_id,achievement_id,status\n11,1,Y\n")
            )
        );
        Assert.Equal(
            "Quest/vl2_bt_achievement_detail, achievement_detail_id 11: there is no achievement 1",
            error.Message
        );
    }

    [Fact]
    public void Missions_and_their_rewards_are_found()
    {
        var quests = new VLMQuestManager().With(
            ("Quest/vl2_bt_daily_mission_cn", "daily_mission_id,goal_type\n1,CLEAR_QUICK\n2,SCORE\n3,CLEAR_QUICK\n"),
            ("Quest/vl2_bt_sudden_mission", "sudden_mission_id,description\n5,Be quick\n6,Be late\n"),
            (
                "Quest/vl2_bt_sudden_mission_reward",
                "sudden_mission_reward_id,sudden_mission_id,reward_value\n5,7,50\n9,5,90\n"
            ),
            ("Quest/vl2_bt_collection_group_quest", "id,quest_id,status\n1,1,N\n1,2,Y\n1,3,Y\n"),
            ("Quest/vl2_bt_collection_group_reward", "id,group_id,quest_id,status\n1,4,1,N\n2,4,1,Y\n3,4,1,Y\n")
        );

        Assert.Equal(
            [1, 3],
            quests.DailyMissionMapper.GetMissionListByGoalType(GoalType.GT_CLEAR_QUICK).Select(mission => mission.Id)
        );
        Assert.Empty(quests.DailyMissionMapper.GetMissionListByGoalType(GoalType.GT_GACHA));

        var sudden = quests.SuddenMissionMapper.GetMissionBase(5)!;
        Assert.Equal(("Be quick", 50), (sudden.Content, sudden.Reward!.Reward.RewardValue));
        Assert.Null(quests.SuddenMissionMapper.GetMissionBase(6)!.Reward);

        Assert.Equal(
            (2, 2),
            (quests.CollectionGroupMapper.GetMissionCount(), quests.CollectionGroupMapper.GetMissionBase(1)!.QuestId)
        );
        Assert.Equal(2, quests.GetCollectionGroupQuestReward(4, 1)!.Id);
        Assert.Null(quests.GetCollectionGroupQuestReward(4, 2));
    }
}
