/*
 * Checks how game events advance daily missions, achievements, collections and song missions. The
 * constructor builds a mission manager from small tables and the player of the fixture, then loads
 * an empty record for each daily mission. Most tests send events through Report, which calls
 * CheckQuest and lists what was completed, and compare the counts or badges afterwards. Progress
 * reaches the UI by a separate listener, which is recorded in progressReports. The last test
 * covers the step before that: turning a finished play into conditions.
 */
using Orrik.Foundation;
using Velmora.Data;
using static Velmora.Data.GoalType;

namespace Velmora.Tests;

public sealed class MissionTests : IDisposable
{
    readonly ServerFixture fixture = ServerFixture.WithTables();
    readonly VL2DataManager tables = new();
    /// <summary>
    /// This manager is separate from the one the fixture gives its player, so it sees only the
    /// events sent here.
    /// </summary>
    readonly VLUQuestManager missions = new();
    readonly List<string> progressReports = [];

    public MissionTests()
    {
        // The rows are chosen to interact. Mission 4 counts completed daily missions, 2 and 3
        // share a goal, 6 needs a minimum score and 7 a certain ID. The achievement has three
        // steps at 10, 20 and 30. Song missions skip ID 4, and both 2 and 6 unlock song 4.
        tables.QuestManager.With(
            (
                "Quest/vl2_bt_daily_mission_cn",
                """
                daily_mission_id,content,goal_type,goal_sub_type,goal_grade,goal_id,goal_value,goal_count,goal_count_method
                1,Gold,USE_GOLD,,0,0,0,10,ASSIGN
                2,Cast,GACHA,,0,0,0,1,ADD
                3,Again,GACHA,,0,0,0,1,ADD
                4,Both,DAILY_MISSION,,0,0,0,2,ADD
                5,Never,USE_CASH,,0,0,0,1,MAX
                6,High,SCORE,,0,0,900,1,ADD
                7,Five,COMBO,,0,5,0,1,ADD

                """
            ),
            ("Quest/vl2_bt_achievement", "achievement_id,goal_type,goal_count_method,status\n1,TRAINING,ADD,Y\n"),
            (
                "Quest/vl2_bt_achievement_detail",
                "achievement_detail_id,achievement_id,description_id,goal_count,sequence,status\n11,1,A,10,1,Y\n12,1,B,20,2,Y\n13,1,C,30,3,Y\n"
            ),
            (
                "Quest/vl2_bt_collection_group_quest",
                """
                id,group_id,quest_id,goal_type,goal_id,goal_value,goal_count,status
                1,7,1,CHARACTER_LEVEL,101,60,1,Y
                2,7,1,CHARACTER_LEVEL,102,60,1,Y

                """
            ),
            (
                "Quest/vl2_bt_song_unlock_quest",
                """
                song_unlock_quest_id,sequence,goal_type,goal_count,goal_count_method,reward_type,reward_id,status
                1,1,GACHA,5,ADD,SONG,3,Y
                2,2,PLAYER_LEVEL,10,ADD,SONG,4,Y
                3,3,GACHA,2,ADD,SONG,5,Y
                5,4,GACHA,2,ADD,SONG,6,Y
                6,5,GACHA,2,ADD,SONG,4,Y
                0,6,GACHA,2,ADD,SONG,7,N

                """
            )
        );
        // Level 12 exceeds the goal of song mission 2, which is level 10. The level is set before
        // the unlock states are calculated from it.
        fixture.Player.User.SetUserAsset(new() { Level = 12 });
        fixture.Player.UnlockManager.UpdateAllContentsState();
        missions.Initialize(
            PlayerFixture.Tables.CharacterManager,
            PlayerFixture.Tables.CharacterManager,
            PlayerFixture.Tables.MainQuestManager,
            tables.QuestManager,
            fixture.Player.User,
            fixture.Player.QuickPlayManager,
            fixture.Player.AdventureManager,
            fixture.Player.MenuContentsManager
        );
        // Gives the missions 1 to 7 a record without progress, so the tests start from zero.
        missions.ApplyUserDailyMissionRecord(
            new()
            {
                RemainTimeSecond = 3,
                userDailyMissionRecordList =
                [
                    .. Enumerable.Range(1, 7).Select(static id => new UserDailyMissionRecord { Id = id }),
                ],
            }
        );
        // Registered after the records are applied, so that loading them is not recorded. Each
        // event adds one line with the missions it changed.
        missions.OnQuestProgressListener += rows =>
            progressReports.Add(string.Join(' ', rows.Select(static row => row.Content)));
    }

    public void Dispose() => fixture.Dispose();

    /// <summary>
    /// Names the completed missions in the order CheckQuest returns them, or gives an empty text if
    /// there are none. It must not be used while a story is running, when CheckQuest can return
    /// null.
    /// </summary>
    string Report(GoalType type, int count, int value = 0, int id = 0) =>
        string.Join(
            ' ',
            missions
                .CheckQuest(new QuestCondition(type, count, GoalValue: value, GoalId: id))!
                .Select(static row => $"{row.QuestType}{row.Id}")
        );

    /// <summary>
    /// Relies on the list being sorted by ID and starting with mission 1.
    /// </summary>
    int GetDailyCount(int daily) => missions.CreateDailyMissionDataList()[daily - 1].CurrentCount;

    [Fact]
    public void Each_mission_has_its_own_counting_method_and_is_completed_once()
    {
        // ASSIGN replaces the count: 4 is too low for the goal 10, and 12 completes the mission.
        // The 3 that follows neither completes it again nor lowers the count, as the next line
        // shows.
        Assert.Equal(["", "DailyMission1", ""], new[] { 4, 12, 3 }.Select(count => Report(GT_USE_GOLD, count)));
        Assert.Equal((12, ""), (GetDailyCount(1), Report(GT_USE_CASH, 50)));
        // The 50 reported for mission 5 left its count at 0, since MAX counts nothing here. A
        // score of 899 misses the minimum of 900, and ID 4 is not the required 5.
        Assert.Equal((0, "", ""), (GetDailyCount(5), Report(GT_SCORE, 1, value: 899), Report(GT_COMBO, 1, id: 4)));
        // Missions 1 and 6 are the two completions that mission 4 needs, so it follows 6 in the
        // same report.
        Assert.Equal(
            ("DailyMission6 DailyMission4", "DailyMission7"),
            (Report(GT_SCORE, 1, value: 900), Report(GT_COMBO, 1, id: 5))
        );
        // Mission 5 is reported as progress although its count stays 0. Events that match no open
        // mission add no line, and Both is missing from the last one because it is already
        // complete.
        Assert.Equal(["Gold", "Gold Both", "Never", "High Both", "Five"], progressReports);
    }

    [Fact]
    public void Completed_missions_count_for_other_missions()
    {
        Assert.Equal("DailyMission2 DailyMission3 DailyMission4", Report(GT_GACHA, 1));
        // The count 3 equals the three missions completed by one draw, mission 4 itself included.
        // The second draw completes nothing.
        Assert.Equal((3, ""), (GetDailyCount(4), Report(GT_GACHA, 1)));
    }

    [Fact]
    public void A_mission_that_the_server_reports_as_completed_is_not_completed_again()
    {
        // Mission 2 is finished but its reward is not collected; the status of mission 3 says that
        // its reward is. Both entries for mission 2 reach the goal of 1, so a duplicate has to be
        // tolerated.
        missions.ApplyUserDailyMissionRewardRecord(
            new()
            {
                userDailyMissionRewardRecordList =
                [
                    new() { MissionId = 2, Count = 1 },
                    new() { MissionId = 2, Count = 9 },
                    new()
                    {
                        MissionId = 3,
                        Count = 1,
                        Status = true,
                    },
                ],
            }
        );
        Assert.True(PlayerFixture.IsBadgeVisible("DAILY_MISSION"));
        Assert.Equal("", Report(GT_GACHA, 1));
        missions.SetReceivedReward(QuestType.DailyMission, 2);
        // Mission 2 held the last open reward, so collecting it hides the badge.
        Assert.False(PlayerFixture.IsBadgeVisible("DAILY_MISSION"));
    }

    [Fact]
    public void The_steps_of_an_achievement_share_their_count()
    {
        string GetStepIds() =>
            string.Join(' ', missions.CreateAchievementDataList(QuestType.Achievement).Select(static step => step.Id));
        // The first of the two entries must be used. With 5 + 1 = 6 the goal of 10 is still missed
        // below, while 99 would complete the steps at once.
        missions.ApplyAchievementRecord(
            new() { userAchievementRecordList = [new() { Id = 1, Count = 5 }, new() { Id = 1, Count = 99 }] }
        );
        Assert.Equal(("11", ""), (GetStepIds(), Report(GT_TRAINING, 1)));
        // 6 + 19 = 25 passes the goals 10 and 20 together, but not 30.
        Assert.Equal("Achievement11 Achievement12", Report(GT_TRAINING, 19));
        // Two rewards are waiting, yet step 12 stays hidden until the reward of step 11 is
        // collected.
        Assert.Equal(
            (2, "11"),
            (TickerManager.Instance.FindNode("ACHIEVEMENT").CalculateIncrmTickerCount(), GetStepIds())
        );
        missions.SetReceivedReward(QuestType.Achievement, 11);
        Assert.Equal("11 12", GetStepIds());
        missions.SetReceivedReward(QuestType.Achievement, 12);
        // The tuple is evaluated from left to right, so the steps are listed before the event. It
        // then raises the shared count from 25 to 30 and completes step 13.
        Assert.Equal(("11 12 13", "Achievement13"), (GetStepIds(), Report(GT_TRAINING, 5)));
        Assert.True(missions.GetIsAchievementCompleteByGoalType(QuestType.Achievement, GT_TRAINING));
    }

    [Fact]
    public void Achievements_completed_while_the_game_was_closed_are_reported_together()
    {
        // Removes whatever the setup has shown, so that the check below concerns the refresh
        // alone.
        fixture.UI.Shown.Clear();
        // A count of 20 reaches the first two steps. Achievement 99 is not in the table and must
        // be skipped.
        missions.ApplyRefreshAchievementRecord(
            new() { userAchievementRecordList = [new() { Id = 1, Count = 20 }, new() { Id = 99, Count = 1 }] }
        );
        missions.ApplyRefreshAchievementRecord(new()); // Reports no changes.
        Assert.Empty(fixture.UI.Shown);
        Assert.Equal([11, 12], missions.GetRefreshedAchievementSuccessList().Select(static row => row.Id));
        // Reading the list also empties it, so the same achievements are not announced twice.
        Assert.Empty(missions.GetRefreshedAchievementSuccessList());
    }

    [Theory]
    [InlineData("""{"reward_type":"ITEM","reward_id":9,"reward_value":2}""", "RT_ITEM 9 2")]
    [InlineData(
        """{"reward_list":[{"type":"ITEM","id":8,"value":1},{"type":"SONG","id":3}]}""",
        "RT_ITEM 8 1, RT_SONG 3 0"
    )]
    public void Missions_of_events_have_a_single_reward_or_a_list(string json, string rewards)
    {
        // Both forms of JSON end up in the same list of rewards. Places without a reward have the
        // type RT_NONE and are filtered out below, and a missing value reads as 0.
        var mission = new MarigoEventQuestData(Json.Read<PlayEventStruct>(json)!);
        Assert.Equal(
            rewards,
            string.Join(
                ", ",
                mission
                    .Rewards.Where(static reward => reward.Type != RewardType.RT_NONE)
                    .Select(static reward => $"{reward.Type} {reward.Id} {reward.Value}")
            )
        );
    }

    [Fact]
    public void A_collection_is_completed_with_all_its_stars()
    {
        Assert.Equal("", Report(GT_CHARACTER_LEVEL, 1, value: 45, id: 101));
        // For levels the data shows the level reached and the level required, 45 of 60, rather
        // than the goal count of 1 from the table.
        Assert.Equal(
            (45, 60),
            (
                missions.CreateCollectionGroupQuestDataList(7)[0].CurrentCount,
                missions.CreateCollectionGroupQuestDataList(7)[0].GoalCount
            )
        );
        Assert.Equal("CharacterCollectionGroup1", Report(GT_CHARACTER_LEVEL, 1, value: 60, id: 101));
        // One of the two stars is not enough; the badge waits for the whole group.
        Assert.False(PlayerFixture.IsBadgeVisible("COLLECTION_NEW"));
        // The required level is a minimum, so 61 also counts.
        Assert.Equal("CharacterCollectionGroup2", Report(GT_CHARACTER_LEVEL, 1, value: 61, id: 102));
        Assert.True(PlayerFixture.IsBadgeVisible("COLLECTION_NEW"));
        // The arguments match the group_id and quest_id that both rows share. Collecting this
        // reward clears the badge, and level 62 completes nothing afterwards.
        missions.SetReceivedCollectionGroupQuestReward(7, 1);
        Assert.False(PlayerFixture.IsBadgeVisible("COLLECTION_NEW"));
        Assert.Equal("", Report(GT_CHARACTER_LEVEL, 1, value: 62, id: 102));
    }

    /// <summary>
    /// The server names mission 2 or skips to mission 3. In the last case it answers with an error,
    /// and the song must be unlocked all the same.
    /// </summary>
    [Theory]
    [InlineData("""{"song_unlock_quest_id":2,"sequence":2,"count":0}""", 2)]
    [InlineData("""{"song_unlock_quest_id":3,"sequence":3,"count":0}""", 3)]
    [InlineData("SVC.99999", 2)]
    public void A_completed_mission_unlocks_its_song_and_starts_the_next_mission(string reply, int nextMission)
    {
        // The reply has to be in place before the draw, since completing the mission sends the
        // request.
        fixture.Replies[WebProtocol.getSongUnlockQuestRecord] = reply;
        // Mission 1 needs 5 draws, so the next one completes it.
        missions.ApplyUserSongUnlockMissionRecord(new(1, 1, 4));
        progressReports.Clear();
        // The same draw also completes daily missions, which come first in the report.
        Assert.EndsWith("SongUnlock1", Report(GT_GACHA, 1));
        fixture.Step();

        Assert.Equal(StageState.ST_UNLOCKED, fixture.Player.QuickPlayManager.GetUserSong(3)!.State);
        Assert.True(NewMaker.song.IsNew(3));
        // Completing the mission sends a single request for the next one, even if the reply is an
        // error.
        Assert.Single(fixture.Sent);
        Assert.Single(progressReports);
        missions.ApplyUserSongUnlockMissionRecord(new(nextMission, nextMission, 0));
        // Mission 2 asks for a player level and shows the current level 12 instead of the recorded
        // 0. Mission 3 counts draws and stays at 0.
        Assert.Equal(
            (nextMission, nextMission == 2 ? 12 : 0),
            (
                missions.CreateSongUnlockMissionData(SongUnlockMissionDisplayType.LOCKED_SONG)!.Id,
                missions.CreateSongUnlockMissionData(SongUnlockMissionDisplayType.LOCKED_SONG)!.CurrentCount
            )
        );
    }

    /// <summary>
    /// The song leads to its mission, the ID minus one to the previous mission, and that one to its
    /// song. Song 5 belongs to mission 3, and mission 2 unlocks song 4. A result of 0 means that
    /// there is none, as for the unknown song 99.
    /// </summary>
    [Theory]
    [InlineData(5, 4)]
    [InlineData(4, 3)] // Two missions unlock song 4, of which the first one is used.
    [InlineData(3, 0)] // Mission 1 is the first one, although the table also has a mission 0.
    [InlineData(6, 0)] // Mission 5 unlocks song 6, but there is no mission 4.
    [InlineData(99, 0)]
    public void The_previous_song_is_unlocked_by_the_mission_with_the_previous_ID(int song, int previous) =>
        Assert.Equal(previous, missions.GetPreviousMissionRewardSongId(song));

    [Fact]
    public void Most_missions_count_nothing_while_a_story_is_running()
    {
        fixture.UI.IsStoryRunning = true;
        // Null means that the event was not processed, unlike an empty list, which means that it
        // completed nothing. A level-up is still processed during a story.
        Assert.Null(missions.CheckQuest(new QuestCondition(GT_GACHA)));
        Assert.NotNull(missions.CheckQuest(QuestEvents.LevelUp(1)));
        Assert.Equal(0, GetDailyCount(2));
    }

    [Fact]
    public void A_play_reports_all_its_results_to_the_missions()
    {
        // The element is what the party goals are counted by, so it is the one thing that varies
        // between the stars.
        DeckListItem CreateStar(ElementType element) =>
            new()
            {
                CharacterData = new()
                {
                    UserCharacter = new UserCharacter { CharacterInvenId = 1 },
                    CharacterBase = new() { Element = element },
                },
            };
        var stage = PlayerFixture.Tables.QuickPlayManager.GetQuickPlayStageBaseByStageId(11)!;
        // Leaves out the goal count and the prefixes of the enums, so each condition becomes a
        // short text such as "COMBO NONE 250".
        string[] GetGoals(PlayedStage play) =>
            [
                .. PlayGoals
                    .GetConditions(play, isFirstClear: true)
                    .Select(static goal =>
                        $"{goal.GoalType} {goal.SubType} {goal.GoalValue}".Replace("GT_", "").Replace("GST_", "")
                    ),
            ];
        // No breaks are needed for the goals without a miss, and the high score for its own goal.
        // The empty place in the deck must be skipped when the stars are counted.
        var play = new PlayedStage
        {
            CurrentStage = stage,
            BreakCount = 0,
            GoodCount = 50,
            IsHighScore = true,
            Deck =
            [
                CreateStar(ElementType.EL_DANCE),
                null,
                CreateStar(ElementType.EL_DANCE),
                CreateStar(ElementType.EL_VOCAL),
            ],
        };
        var chart = stage.CurrentPattern!.NoteCountBase!;
        // The numbers are taken from the chart of the stage, so the test does not depend on their
        // values in the sample tables.
        string[] notes =
        [
            $"NOTE_COUNT NOTE {chart.TapNoteCount}",
            $"NOTE_COUNT LONG_NOTE {chart.LongNoteCount}",
            $"NOTE_COUNT FLICK_NOTE {chart.FlickNoteCount}",
            $"NOTE_COUNT SLIDE_NOTE {chart.SlideNoteCount}",
        ];

        // The order is compared too. Party goals come last, one for each element in the deck with
        // its number of stars: one vocal and two dance.
        Assert.Equal(
            [
                "CLEAR_QUICK VOCAL 0",
                "CLEAR_QUICK EASY 0",
                .. notes,
                "QUICK_SONG_MISSION_100 NONE 0",
                "CLEAR_QUICK_NO_MISS NONE 0",
                "CLEAR_QUICK_SONGCOUNT NONE 0",
                "CLEAR_QUICK NONE 0",
                "CLEAR_QUICK SCORE 500000",
                "CLEAR_QUICK SCORE_ACCUM 500000",
                "CLEAR_QUICK HIGHSCORE 0",
                "CLEAR_QUICK PERFECTPLUS_RATE 60",
                "CLEAR_QUICK PERFECTPLUS_COUNT 300",
                "COMBO NONE 250",
                "SCORE NONE 500000",
                "PERFECT_PERCENT NONE 90",
                "NO_MISS NONE 0",
                "CLEAR_QUICK_PARTY VOCAL 1",
                "CLEAR_QUICK_PARTY DANCE 2",
            ],
            GetGoals(play)
        );
        // The copy differs only in being lost. The notes still count then, but none of the goals
        // for clearing, score or combo do.
        Assert.Equal(notes, GetGoals(play with { IsGameOver = true }));
        // With a support star in the deck no party goal is reported, not even for the vocal star
        // beside it.
        Assert.DoesNotContain(
            GetGoals(play with { Deck = [CreateStar(ElementType.EL_SUPPORT), CreateStar(ElementType.EL_VOCAL)] }),
            static goal => goal.Contains("PARTY")
        );
    }
}
