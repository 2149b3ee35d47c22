/*
 * Tests how story quests unlock, start and give rewards. Completed quests are recorded with
 * Complete; the unlock manager then opens what has become available, either with popups through
 * ProcessUnlock or silently through UpdateAllContentsState, and OpenQuests shows the outcome.
 * Quests of the small table use the shared song tables of PlayerFixture. Marks for new content,
 * stored flags and popup lists are shared state, so several tests clear the shown popups before
 * the step they check.
 */
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>
/// Tests the story with a small table: chapter 1 has the quests 1, 2 (a side story) and 3, and chapter 2 has quest 4.
/// </summary>
public sealed class StoryTests : IDisposable
{
    readonly PlayerFixture fixture = new();
    readonly VL2DataManager tables = new();
    readonly VLUMainQuestManager story = new();
    readonly VLUUnlockManager unlocks = new();

    public StoryTests()
    {
        // The quest rows are deliberately out of order. The last column is the player level that a
        // quest needs, so quest 4 requires level 5, and quest 3 has no song.
        tables.MainQuestManager.With(
            (
                "MainQuest/vl2_bt_main_quest_episode",
                "main_quest_episode_id,sequence,chapter,chapter_sequence\n1,1,1,1\n2,2,2,1\n"
            ),
            ("MainQuest/mainquest_quest_pos", "main_quest_id,quest_type\n1,main\n2,sub\n3,main\n4,main\n"),
            (
                "MainQuest/vl2_bt_main_quest",
                """
                main_quest_id,main_quest_episode_id,sequence,quest_type,song_pattern_id,start_condition_value
                4,2,1,INGAME,11,5
                3,1,3,OUTGAME_CONTENT_GUIDE,0,0
                1,1,1,INGAME,11,0
                2,1,2,INGAME,11,0

                """
            )
        );
        story.Initailize(
            tables.MainQuestManager,
            PlayerFixture.Tables.SongManager,
            PlayerFixture.Tables.SongManager,
            fixture.Player.User
        );
        unlocks.Initialize(fixture.Player.User, story, fixture.Player.QuickPlayManager);
        // Only one object can be registered for a type; a second registration throws.
        unlocks.AddUnlockableContents(UnlockableContentsType.MainQuest, story);
        // Drops whatever was shown during the setup, so that tests see only their own popups.
        fixture.UI.Shown.Clear();
    }

    public void Dispose() => fixture.Dispose();

    void Complete(params int[] quests) =>
        story.ApplyMainQuestRecord(
            new()
            {
                MainQuestRecordList = [.. quests.Select(static quest => new MainQuestRecord { MainQuestId = quest })],
            }
        );

    /// <summary>
    /// Completed quests are no longer in the unlocked state and do not appear. Sorting makes the
    /// comparison independent of the manager's order.
    /// </summary>
    int[] OpenQuests =>
        [
            .. story
                .GetMainQuestDataList()
                .Where(static quest => quest.UserMainQuest!.State == StageState.ST_UNLOCKED)
                .Select(static quest => quest.MainQuestBase.MainQuestID)
                .Order(),
        ];

    [Fact]
    public void A_quest_is_unlocked_after_the_previous_one()
    {
        // Quest 1 has no predecessor, so it opens without any record.
        unlocks.ProcessUnlock();
        Assert.Equal([1], OpenQuests);
        Assert.True(NewMaker.mainStory.IsNew(1, 1) && PlayerFixture.IsBadgeVisible("NEW_OPEN_STORY"));
        Assert.Equal(["A new story: The Last Gondola: story 1-1 is open!"], fixture.UI.Shown);

        // There is no quest 99, and its record must not disturb the others.
        Complete(1, 99);
        // Completing the quest is enough to hide the badge, before anything else is unlocked.
        Assert.False(PlayerFixture.IsBadgeVisible("NEW_OPEN_STORY"));
        unlocks.ProcessUnlock();
        // The second call finds nothing new, so no popup is repeated.
        unlocks.ProcessUnlock();
        // A side story does not hold up the main story: quest 3 opens together with quest 2.
        Assert.Equal([2, 3], OpenQuests);
        // One popup from the first unlock and two from the next make three, and both stores
        // remember each opened quest.
        Assert.Equal(
            (3, "1 2 3", "1 2 3"),
            (
                fixture.UI.Shown.Count,
                string.Join(' ', UnlockStoryEpisodeIndicesState.Instance.Indices),
                string.Join(' ', new UnlockStoryQuestIndicesFlag().Get())
            )
        );
    }

    /// <summary>The number of a side story is not unique: it is the same as that of the first story.</summary>
    [Fact]
    public void A_side_story_is_named_by_its_title()
    {
        var first = fixture.Player.MainQuestManager.GetMainQuestData(1);
        // These quests come from the tables of PlayerFixture, where 101 is a side story.
        var side = fixture.Player.MainQuestManager.GetMainQuestData(101);
        Assert.Equal((first.FormattedQuestNumber, side.MainQuestString!.TitleText), (first.Name, side.Name));
    }

    [Theory]
    [InlineData(true, "scene 39")] // The scene that plays the story.
    [InlineData(false, "scene 43")] // The map.
    public void A_quest_continues_after_its_dialogue_but_leaving_the_dialogue_opens_the_map(
        bool isFinished,
        string expectedScene
    )
    {
        // The function is static, so it is restored in the finally block even if the start throws.
        var previousPlayTalk = MainQuestPlayProcessor.PlayTalk;
        unlocks.ProcessUnlock();
        fixture.UI.Shown.Clear();
        try
        {
            // Closes the dialogue at once, so the next scene is requested before StartMainQuest
            // returns.
            MainQuestPlayProcessor.PlayTalk = (_, closed) => closed(isFinished);
            new MainQuestPlayProcessor(story).StartMainQuest(story.GetMainQuestData(1));
        }
        finally
        {
            MainQuestPlayProcessor.PlayTalk = previousPlayTalk;
        }
        Assert.Equal([expectedScene], fixture.UI.Shown);
        // Both scenes must refer to quest 1. Any other parameter, or a player scene that is not
        // for the end of the quest, gives 0 and fails.
        Assert.Equal(
            1,
            fixture.UI.SceneParam.Single() switch
            {
                StoryPlayerSceneParam { ForEndProcess: true } player => player.MainQuestEpisodeId,
                MainQuestSceneParam map => map.InitialQuestCursor,
                _ => 0,
            }
        );
        // Starting the quest removes its mark, even if the dialogue was left early.
        Assert.False(NewMaker.mainStory.IsNew(1, 1));
    }

    [Fact]
    public void A_chapter_requires_only_its_level()
    {
        // Level 5 is exactly what quest 4 needs, and chapter 1 does not have to be finished.
        fixture.Player.User.SetUserAsset(new() { Level = 5 });
        unlocks.UpdateAllContentsState();
        Assert.Equal([1, 4], OpenQuests);
        // This way of updating unlocks quests without popups.
        Assert.Empty(fixture.UI.Shown);
        Assert.Equal(4, story.GetMainQuestDataListFilteredByChapter(2).Single().MainQuestBase.MainQuestID);
    }

    [Fact]
    public void The_map_prefers_the_last_open_quest_of_the_main_story()
    {
        // Nothing is unlocked yet, so there is no quest to focus on.
        Assert.Null(story.GetFocusQuestData());
        Complete(1);
        unlocks.UpdateAllContentsState();
        // Quests 2 and 3 are open, and the main story comes before the side story.
        Assert.Equal(3, story.GetFocusQuestData()!.MainQuestBase.MainQuestID);
        Complete(3);
        // The main story has no open quest left, so the side story is chosen.
        Assert.Equal(2, story.GetFocusQuestData()!.MainQuestBase.MainQuestID);
    }

    /// <summary>Invalid data is treated like missing data.</summary>
    [Fact]
    public void Invalid_stored_lists_are_read_as_empty()
    {
        // An explicit null in the JSON replaces the initial value of the property, so the reader
        // has to handle it.
        Assert.Empty(Json.Read<UnlockStoryEpisodeIndicesState>("""{"Indices":null}""")!.Indices);
        Assert.Empty(Json.Read<UnlockSongIdsTempState>("""{"Dic":null}""")!.Dic);
        // The key must be the one that the history class reads. Entries that are not numbers, here
        // an empty text and "x", are skipped and the order is kept.
        var history = new UserPrefsWrapStringArray("QUICKPLAY_HISTORY", ",", allowSameValue: true);
        foreach (var song in (string[])["3", "", "x", "4"])
            history.Add(song);
        Assert.Equal([3, 4], new UserPrefsWrapHistoryArray().GetHistory());
    }

    [Fact]
    public void Only_quests_with_a_song_are_stages()
    {
        // Quest 3 has the song pattern 0.
        Assert.Null(story.GetStageData(3));
        var stage = story.GetStageData(1)!;
        // The stage takes over the quest's ID and needs no ticket; its song is found through
        // pattern 11.
        Assert.Equal((1, 0, 1), (stage.StageBase.StageId, stage.UserStage.RequiredTicketCount, stage.StageBase.SongId));
    }

    [Fact]
    public void A_successful_quest_unlocks_songs_and_gives_experience()
    {
        fixture.Player.User.SetUserAsset(new() { Level = 1 });
        MainQuestResultResponse CreateReply(bool status) =>
            new()
            {
                Status = status,
                Level = 1,
                IncExp = 10,
                RewardList =
                [
                    new(RewardType.RT_SONG, 4, 1),
                    new(RewardType.RT_SONG, 5, 1),
                    new(RewardType.RT_ITEM, 1, 1),
                ],
            };
        // The reply contains rewards, but without success nothing is applied and the result is
        // null.
        Assert.Null(new MainQuestResultProcessor(CreateReply(false), fixture.Player.User, unlocks).Process());
        Assert.False(NewMaker.song.HasNew());

        Assert.Equal(
            10,
            new MainQuestResultProcessor(CreateReply(true), fixture.Player.User, unlocks).Process()!.NewExp
        );
        Assert.True(NewMaker.song.IsNew(4) && NewMaker.song.IsNew(5));
        // The songs are kept here until their popups are shown; the item is not among them.
        Assert.Equal(
            [(4, "NONE"), (5, "NONE")],
            UnlockSongIdsTempState.Instance.Dic.Select(static song => (song.Key, song.Value))
        );
        // Processing the result also unlocks quests, without a separate call.
        Assert.Equal([1], OpenQuests);

        // Of the two stored names only LUCKYBOX leads to a popup below.
        new UnlockMenuContentsNamesFlag().Add("LUCKYBOX");
        new UnlockMenuContentsNamesFlag().Add("QUICK_PLAY");
        var popups = new MainQuestResultPopupSequenceProcessor(PlayerFixture.Tables.MenuContentsLoader);
        var newLevel = new AddExpToUserResult(
            PrevLevel: 1,
            PrevExp: 0,
            NewLevel: 2,
            NewExp: 0,
            DeltaExp: 10,
            MaxExp: 100
        );
        string[] firstPopups = ["LevelUpPopup", "UNLOCK_MENU_LUCKYBOX", "SongUnlockPopup", "SongUnlockPopup"];
        // The first round uses up the stored menu names and the songs 4 and 5. In the second round
        // only the new level is left, although the rewards again contain song 4: these song popups
        // come from the stored songs, not from the reward list.
        foreach (var expected in (string[][])[firstPopups, ["LevelUpPopup"]])
        {
            fixture.UI.Shown.Clear();
            popups.ShowRewardPopup(new(newLevel, [new(RewardType.RT_SONG, 4, 1)]));
            Assert.Equal(expected, fixture.UI.Shown);
        }

        fixture.UI.Shown.Clear();
        // This method does read the list it is given and passes over the item.
        popups.ShowSongReward([new(RewardType.RT_ITEM, 1, 1), new(RewardType.RT_SONG, 4, 1)]);
        Assert.Equal(["SongUnlockPopup"], fixture.UI.Shown);
    }

    [Theory]
    [InlineData(10, 5, 0, false)]
    [InlineData(10, 3, 0, true)]
    [InlineData(13, 0, 0, false)]
    [InlineData(0, 0, 0, true)]
    [InlineData(0, 0, -1, false)]
    public void A_feature_is_unlocked_when_all_its_conditions_are_met(int level, int clears, int quest, bool areMet)
    {
        // With level 12 and three clears, a condition holds up to and including these values. A
        // condition of 0 is always met here, while quest -1 is not.
        fixture.Player.User.SetUserAsset(new() { Level = 12, QuickPlayClearCount = 3 });
        var conditions = new MenuContentsBase
        {
            UnlockConditions = new Dictionary<ConditionType, int>
            {
                [ConditionType.CT_Level] = level,
                [ConditionType.CT_ClearCount] = clears,
                [ConditionType.CT_ClearStoryEpisodeNo] = quest,
            },
        };
        Assert.Equal(areMet, unlocks.GetConditionChecker().CheckAll(conditions));
        // The conditions named in the call are left out, so only the level decides: 10 passes and
        // 13 does not, whatever the other two are.
        Assert.Equal(
            level < 13,
            unlocks
                .GetConditionChecker()
                .CheckAll(conditions, ConditionType.CT_ClearCount, ConditionType.CT_ClearStoryEpisodeNo)
        );
        // The constructor has already registered this type.
        Assert.Throws<ArgumentException>(() => unlocks.AddUnlockableContents(UnlockableContentsType.MainQuest, story));
    }
}
