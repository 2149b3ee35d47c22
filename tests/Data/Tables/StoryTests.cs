/*
 * Checks how main quests are joined with their episodes, positions, conditions and goals, and how
 * the lists of them are ordered. The numbers and titles of a quest depend on its episode, so a
 * quest that names an unknown episode makes loading fail.
 */
using Velmora.Data;

namespace Velmora.Tests;

public class StoryTests
{
    const string Episodes =
        "main_quest_episode_id,sequence,chapter,chapter_sequence\n201,3,2,1\n101,1,1,1\n202,4,2,2\n102,2,1,2\n";

    [Fact]
    public void Quests_are_numbered_consecutively_through_the_story()
    {
        var story = new VLMMainQuestManager().With(
            ("MainQuest/vl2_bt_main_quest_episode", Episodes),
            ("MainQuest/mainquest_quest_pos", "main_quest_id,coord,is_final\n5,\"1,2.5\",true\n5,\"7,7\",false\n"),
            (
                "MainQuest/vl2_bt_main_quest",
                "main_quest_id,main_quest_episode_id,sequence,start_condition_value,goal_type_1,goal_value_1\n"
                    + "5,201,4,0,SCORE_MORE,900\n6,102,99,3,,\n5,102,1,0,,\n"
            )
        );

        var quest = story.GetMainQuest(5)!;
        // The first row for quest 5 applies. Its unique sequence is 3 * 10000 + 4, from the
        // sequences of the episode and the quest, and 1-4 joins the episode's chapter_sequence
        // with the latter.
        Assert.Equal(
            (30004, 3, 2, "1-4"),
            (quest.UniqueSequence, quest.EpisodeSequence, quest.Chapter, quest.FormattedQuestNumber)
        );
        Assert.Equal((2.5f, true), (quest.PositionInfo!.LocalPos.y, quest.PositionInfo.IsFinal));
        Assert.Equal(0, quest.UnlockConditions[ConditionType.CT_Level]);
        Assert.Equal([900, 0], quest.StageGoal.Select(goal => goal.GoalValue));

        // The quest was loaded before these texts were set, so its title has to be put together on
        // access.
        using var texts = new TestTexts(
            "STR_QUEST_NUMBER_FORMAT,Quest {0}",
            "MAINSTORY_TITLE_2,The tour",
            "STR_STORY_NUMBER_FORMAT,{0}: {1}"
        );
        Assert.Equal("The tour: Quest 1-4", quest.StoryQuestNumberString);

        // Sequence 99 is shown as X.
        Assert.Equal("2-X", story.GetMainQuest(6)!.FormattedQuestNumber);
        Assert.Null(story.GetMainQuest(6)!.PositionInfo);
        // The lists, unlike the lookup by id, keep both rows of quest 5. They follow the table and
        // not the sequence, so 99 comes before 1 in episode 102.
        Assert.Equal([5, 6, 5], story.GetMainQuestList().Select(row => row.MainQuestID));
        Assert.Equal([6, 5], story.GetMainQuestBaseListByEpisodeID(102)!.Select(row => row.MainQuestID));
        Assert.Null(story.GetMainQuestBaseListByEpisodeID(202));

        // Episodes, by contrast, are sorted by their sequence.
        Assert.Equal([101, 102, 201, 202], story.GetMainQuestEpisodeList().Select(episode => episode.EpisodeID));
        Assert.Equal(
            [201, 202],
            story.GetMainQuestEpisodeListFilteredByChapter(2).Select(episode => episode.EpisodeID)
        );
    }

    [Fact]
    public void Quests_without_an_episode_are_errors()
    {
        var error = Assert.Throws<TableException>(() =>
            new VLMMainQuestManager().With(
                ("MainQuest/vl2_bt_main_quest_episode", Episodes),
                ("MainQuest/vl2_bt_main_quest", "main_quest_id,main_quest_episode_id\n5,7\n")
            )
        );
        Assert.Equal("MainQuest/vl2_bt_main_quest, main_quest_id 5: there is no episode 7", error.Message);
    }
}
