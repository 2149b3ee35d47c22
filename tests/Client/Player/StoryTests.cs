using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Chapter 1 has the quests 1, 2 (on the side) and 3; chapter 2 begins with 4.</summary>
public sealed class StoryTests : IDisposable
{
    readonly PlayerWorld world = new();
    readonly VL2DataManager tables = new();
    readonly VLUMainQuestManager story = new();
    readonly VLUUnlockManager unlocks = new();

    public StoryTests()
    {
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
            PlayerWorld.Tables.SongManager,
            PlayerWorld.Tables.SongManager,
            world.Player.User
        );
        unlocks.Initialize(world.Player.User, story, world.Player.QuickPlayManager);
        unlocks.AddUnlockableContents(UnlockableContentsType.MainQuest, story);
        world.Front.Shown.Clear();
    }

    public void Dispose() => world.Dispose();

    void Done(params int[] quests) =>
        story.ApplyMainQuestRecord(
            new()
            {
                MainQuestRecordList = [.. quests.Select(static quest => new MainQuestRecord { MainQuestId = quest })],
            }
        );

    int[] Open =>
        [
            .. story
                .GetMainQuestDataList()
                .Where(static quest => quest.UserMainQuest!.State == StageState.ST_UNLOCKED)
                .Select(static quest => quest.MainQuestBase.MainQuestID)
                .Order(),
        ];

    [Fact]
    public void A_quest_opens_after_the_one_before_it()
    {
        unlocks.ProcessUnlock();
        Assert.Equal([1], Open);
        Assert.True(NewMaker.mainStory.IsNew(1, 1) && PlayerWorld.IsLit("NEW_OPEN_STORY"));
        Assert.Equal(["A new story: The Last Gondola: story 1-1 is open!"], world.Front.Shown);

        Done(1, 99);
        Assert.False(PlayerWorld.IsLit("NEW_OPEN_STORY"));
        unlocks.ProcessUnlock();
        unlocks.ProcessUnlock();
        Assert.Equal([2, 3], Open);
        Assert.Equal(
            (3, "1 2 3", "1 2 3"),
            (
                world.Front.Shown.Count,
                string.Join(' ', UnlockStoryEpisodeIndicesState.Instance.Indices),
                string.Join(' ', new UnlockStoryQuestIndicesFlag().Get())
            )
        );
    }

    /// <summary>Its number is that of the very first story.</summary>
    [Fact]
    public void A_side_story_is_called_by_its_title()
    {
        var (first, side) = (
            world.Player.MainQuestManager.GetMainQuestData(1),
            world.Player.MainQuestManager.GetMainQuestData(101)
        );
        Assert.Equal((first.FormattedQuestNumber, side.MainQuestString!.TitleText), (first.Name, side.Name));
    }

    [Theory]
    [InlineData(true, "scene 39")]
    [InlineData(false, "scene 43")]
    public void After_its_talk_a_quest_goes_on_and_who_leaves_is_back_on_the_map(bool ended, string next)
    {
        var usual = MainQuestPlayProcessor.PlayTalk;
        unlocks.ProcessUnlock();
        world.Front.Shown.Clear();
        try
        {
            MainQuestPlayProcessor.PlayTalk = (_, closed) => closed(ended);
            new MainQuestPlayProcessor(story).StartMainQuest(story.GetMainQuestData(1));
        }
        finally
        {
            MainQuestPlayProcessor.PlayTalk = usual;
        }
        Assert.Equal([next], world.Front.Shown);
        Assert.Equal(
            1,
            world.Front.SceneParam.Single() switch
            {
                StoryPlayerSceneParam { ForEndProcess: true } player => player.MainQuestEpisodeId,
                MainQuestSceneParam map => map.InitialQuestCursor,
                _ => 0,
            }
        );
        Assert.False(NewMaker.mainStory.IsNew(1, 1));
    }

    [Fact]
    public void A_chapter_needs_only_its_level()
    {
        world.Player.User.SetUserAsset(new() { Level = 5 });
        unlocks.UpdateAllContentsState();
        Assert.Equal([1, 4], Open);
        Assert.Empty(world.Front.Shown);
        Assert.Equal(4, story.GetMainQuestDataListFilteredByChapter(2).Single().MainQuestBase.MainQuestID);
    }

    [Fact]
    public void The_map_looks_at_the_last_open_quest_of_the_main_line()
    {
        Assert.Null(story.GetFocusQuestData());
        Done(1);
        unlocks.UpdateAllContentsState();
        Assert.Equal(3, story.GetFocusQuestData()!.MainQuestBase.MainQuestID);
        Done(3);
        Assert.Equal(2, story.GetFocusQuestData()!.MainQuestBase.MainQuestID);
    }

    /// <summary>A list that was damaged on the way is as good as none.</summary>
    [Fact]
    public void Stored_news_may_be_damaged()
    {
        Assert.Empty(Json.Read<UnlockStoryEpisodeIndicesState>("""{"Indices":null}""")!.Indices);
        Assert.Empty(Json.Read<UnlockSongIdsTempState>("""{"Dic":null}""")!.Dic);
        var history = new UserPrefsWrapStringArray("QUICKPLAY_HISTORY", ",", allowSameValue: true);
        foreach (var song in (string[])["3", "", "x", "4"])
            history.Add(song);
        Assert.Equal([3, 4], new UserPrefsWrapHistoryArray().GetHistory());
    }

    [Fact]
    public void Only_quests_with_a_song_are_stages()
    {
        Assert.Null(story.GetStageData(3));
        var stage = story.GetStageData(1)!;
        Assert.Equal((1, 0, 1), (stage.StageBase.StageId, stage.UserStage.RequiredTicketCount, stage.StageBase.SongId));
    }

    [Fact]
    public void A_quest_that_counts_brings_songs_and_exp()
    {
        world.Player.User.SetUserAsset(new() { Level = 1 });
        MainQuestResultResponse Reply(bool status) =>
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
        Assert.Null(new MainQuestResultProcessor(Reply(false), world.Player.User, unlocks).Process());
        Assert.False(NewMaker.song.HasNew());

        Assert.Equal(10, new MainQuestResultProcessor(Reply(true), world.Player.User, unlocks).Process()!.NewExp);
        Assert.True(NewMaker.song.IsNew(4) && NewMaker.song.IsNew(5));
        Assert.Equal(
            [(4, "NONE"), (5, "NONE")],
            UnlockSongIdsTempState.Instance.Dic.Select(static song => (song.Key, song.Value))
        );
        Assert.Equal([1], Open);

        new UnlockMenuContentsNamesFlag().Add("LUCKYBOX");
        new UnlockMenuContentsNamesFlag().Add("QUICK_PLAY");
        var popups = new MainQuestResultPopupSequenceProcessor(PlayerWorld.Tables.MenuContentsLoader);
        string[] news = ["LevelUpPopup", "UNLOCK_MENU_LUCKYBOX", "SongUnlockPopup", "SongUnlockPopup"];
        foreach (var shown in (string[][])[news, ["LevelUpPopup"]])
        {
            world.Front.Shown.Clear();
            popups.ShowRewardPopup(new(new(1, 0, 2, 0, 10, 100), [new(RewardType.RT_SONG, 4, 1)]));
            Assert.Equal(shown, world.Front.Shown);
        }

        world.Front.Shown.Clear();
        popups.ShowSongReward([new(RewardType.RT_ITEM, 1, 1), new(RewardType.RT_SONG, 4, 1)]);
        Assert.Equal(["SongUnlockPopup"], world.Front.Shown);
    }

    [Theory]
    [InlineData(10, 5, 0, false)]
    [InlineData(10, 3, 0, true)]
    [InlineData(13, 0, 0, false)]
    [InlineData(0, 0, 0, true)]
    [InlineData(0, 0, -1, false)]
    public void All_conditions_must_be_met(int level, int clears, int quest, bool met)
    {
        world.Player.User.SetUserAsset(new() { Level = 12, QuickPlayClearCount = 3 });
        var conditions = new MenuContentsBase
        {
            UnlockConditions = new Dictionary<ConditionType, int>
            {
                [ConditionType.CT_Level] = level,
                [ConditionType.CT_ClearCount] = clears,
                [ConditionType.CT_ClearStoryEpisodeNo] = quest,
            },
        };
        Assert.Equal(met, unlocks.GetConditionChecker().CheckAll(conditions));
        Assert.Equal(
            level < 13,
            unlocks
                .GetConditionChecker()
                .CheckAll(conditions, ConditionType.CT_ClearCount, ConditionType.CT_ClearStoryEpisodeNo)
        );
        Assert.Throws<ArgumentException>(() => unlocks.AddUnlockableContents(UnlockableContentsType.MainQuest, story));
    }
}
