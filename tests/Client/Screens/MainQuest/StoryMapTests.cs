using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

// Inside of the namespace, so that these classes take precedence over those of the game with the same names.
using Velmora.Server;

/// <summary>
/// Checks the way from the map of the story into a quest and back, with the real server and an account that has cleared
/// all quests before 2-2.
/// </summary>
public sealed class StoryMapTests : IDisposable
{
    const int NextQuest = 20;
    const int Lesson = 21;

    /// <summary>Ends without a song or a lesson, so its end requests the rewards.</summary>
    const int TalkQuest = 35;
    const int LastQuest = 32;
    const int SideStory = 101;

    static readonly int[] clearedQuests = [1, 2, 3, 4, 5, 19];

    readonly TestServer server = new(Repository.GeneratedContent);
    readonly StartedGame game;

    public StoryMapTests()
    {
        server.AddAccount(
            SampleAccount.Login,
            static player =>
            {
                SampleAccount.Fill(player);
                foreach (int quest in clearedQuests)
                    player.Put(new ClearedQuest { MainQuestId = quest });
            }
        );
        game = new(server, GameDefine.ENUM_SCENE_MAIN);
    }

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }

    static VLUMainQuestManager Story => VL2Util.userDataManager!.MainQuestManager;
    static SceneVL2 Scene => (SceneVL2)SceneManager.GetCurrentScene()!;
    static string SelectedQuest =>
        SceneObject
            .Root.FindAllInChildren<StoryModeQuestListItemSlot>()
            .Single(static quest => quest.IsSelected)
            .GetData()
            .Data.FormattedQuestNumber;

    [Fact]
    public void A_finished_quest_is_rewarded_and_the_next_one_is_offered()
    {
        CompleteQuestsBefore(TalkQuest);
        OpenScene(GameDefine.ENUM_SCENE_MAIN_QUEST, new MainQuestSceneParam { InitialQuestCursor = TalkQuest });
        Assert.Equal("3-4", SelectedQuest);
        Press("START");
        game.Await(static () =>
            SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_STORY_PLAYER
            && ScenarioPlayer.IsOpen
            && !InputLock.LockInputState
        );
        int gems = VL2Util.User.User.PrismPoint;

        ScenarioPlayer.Inst!.SkipAllSequence();
        ReturnToMap();
        Assert.True(Story.GetMainQuestClear(TalkQuest));
        Assert.Equal((gems + 50, "3-5"), (VL2Util.User.User.PrismPoint, SelectedQuest));
        game.Advance(2);
        Assert.IsType<CharacterDialog>(Scene.ScenePopupTrack!.Current).OnClickedRight();
        game.Await(static () =>
            SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_STORY_PLAYER
            && ScenarioPlayer.Inst?.MainQuestData?.MainQuestBase.MainQuestID == LastQuest
        );
    }

    /// <summary>The server rejects the last quest, because it is still locked.</summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(SideStory, true)]
    [InlineData(Lesson, false)]
    [InlineData(TalkQuest, false)]
    public void Every_story_leads_back_to_the_map(int quest, bool isCleared)
    {
        // This quest contains a lesson, which has already received the rewards. They are shown after the story.
        if (quest == Lesson)
            Story.EnqueueResultPopupSequenceData(
                new(null, [new(VL2Util.Tables.AssetLoader, RewardType.RT_GOLD, 0, 10)])
            );
        OpenScene(
            GameDefine.ENUM_SCENE_STORY_PLAYER,
            new StoryPlayerSceneParam { MainQuestEpisodeId = quest, ForEndProcess = true }
        );
        ReturnToMap();
        game.Advance(1); // The next quest is offered meanwhile.
        Assert.Equal(
            (isCleared, false, null),
            (Story.GetMainQuestClear(quest), InputLock.LockInputState, Story.DequeueResultPopupSequenceData())
        );
    }

    /// <summary>The previous quest may belong to another chapter, as for the second side story.</summary>
    [Theory]
    [InlineData(22, "Finish story 2-3")]
    [InlineData(102, "Finish story 3-5")]
    public void A_locked_quest_names_the_one_before_it(int quest, string condition)
    {
        OpenScene(
            GameDefine.ENUM_SCENE_MAIN_QUEST,
            new MainQuestSceneParam
            {
                SelectedChapter = Story.GetMainQuestData(quest).MainQuestBase.Chapter,
                InitialQuestCursor = quest,
            }
        );
        game.Advance(1);
        Assert.Contains(SceneObject.Root.FindAllInChildren<Label>(), label => label.Text == condition);
    }

    /// <summary>Since the player has cleared the quest, its conditions have changed and are no longer met.</summary>
    [Fact]
    public void A_cleared_quest_can_always_be_played_again()
    {
        const int quest = 32;
        server.UpdateAccounts(static player =>
        {
            player.Account.Level = 2;
            player.Put(new ClearedQuest { MainQuestId = quest });
        });
        VL2Util.User.User.SetUserAsset(VL2Util.User.User.Asset with { Level = 2 });
        Story.ApplyMainQuestRecord(new() { MainQuestRecordList = [new() { MainQuestId = quest }] });
        OpenScene(GameDefine.ENUM_SCENE_MAIN_QUEST, new MainQuestSceneParam { InitialQuestCursor = quest });
        Assert.Equal("3-5", SelectedQuest);
        Assert.DoesNotContain(
            SceneObject.Root.FindInChildren<StoryQuestCard>()!.Object.FindAllInChildren<Icon>(),
            static icon => icon.Name == "lock" && icon.Object.ActiveInHierarchy
        );

        // Suggests to play songs, because no other quest is open.
        Assert.IsType<CharacterDialog>(Scene.ScenePopupTrack!.Current).OnClickedLeft();
        game.Advance(1);
        Press("START");
        game.Press("Watch again");
        game.Await(static () => ScenarioPlayer.Inst?.MainQuestData != null && !InputLock.LockInputState);
        ScenarioPlayer.Inst!.ExternalEnterIngame();
        game.Await(GameDefine.ENUM_SCENE_INGAME_LOADING);
    }

    [Fact]
    public void After_the_last_quest_of_a_chapter_the_next_chapter_is_offered()
    {
        foreach (var quest in Story.GetMainQuestDataListFilteredByChapter(1))
            quest.UserMainQuest!.State = StageState.ST_COMPLETED;
        var next = Story.GetMainQuestDataListFilteredByChapter(2)[0];
        next.UserMainQuest!.State = StageState.ST_UNLOCKED;

        OpenScene(
            GameDefine.ENUM_SCENE_MAIN_QUEST,
            new MainQuestSceneParam { SelectedChapter = 1, UnlockScenario = true }
        );
        game.Advance(2);
        Assert.IsType<CharacterDialog>(Scene.ScenePopupTrack!.Current).OnClickedRight();
        game.Await(() =>
            SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_STORY_PLAYER
            && ScenarioPlayer.Inst?.MainQuestData?.MainQuestBase == next.MainQuestBase
        );
    }

    [Fact]
    public void The_map_still_selects_the_new_quest_after_a_visit_to_the_shop()
    {
        var param = new MainQuestSceneParam { InitialQuestCursor = clearedQuests[^1], UnlockScenario = true };
        OpenScene(GameDefine.ENUM_SCENE_MAIN_QUEST, param);
        Assert.Equal("2-2", SelectedQuest);
        OpenScene(GameDefine.ENUM_SCENE_SHOP);
        game.PressBack();
        game.Await(static () => SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_MAIN_QUEST);
        game.Advance(1);
        Assert.Equal("2-2", SelectedQuest);
    }

    [Fact]
    public void Leaving_a_story_returns_to_its_quest_on_the_map()
    {
        OpenScene(GameDefine.ENUM_SCENE_STORY_PLAYER, new StoryPlayerSceneParam { MainQuestEpisodeId = NextQuest });
        game.Await(static () => ScenarioPlayer.IsOpen && !InputLock.LockInputState);
        game.PressBack();
        Assert.IsType<NewCommonPopup>(Scene.ScenePopupTrack!.Current).OnClickedRight();
        ReturnToMap();
        Assert.Equal("2-2", SelectedQuest);
        game.PressBack();
        Assert.Equal(GameDefine.ENUM_SCENE_MAIN_QUEST, SceneManager.CurrentSceneId);
        Assert.Empty(SceneObject.Root.FindAllInChildren<StoryModeQuestListItemSlot>());
        game.Touch(SceneObject.Root.FindAllInChildren<StoryModeEpisodeSlot>()[1]);
        game.Advance(1);
        Assert.Equal("2-2", SelectedQuest);
        game.PressBack();
        game.PressBack();
        game.Await(static () => SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_MAIN);
    }

    [Fact]
    public void The_story_controls_disappear_when_a_part_is_skipped()
    {
        OpenScene(GameDefine.ENUM_SCENE_STORY_PLAYER, new StoryPlayerSceneParam { MainQuestEpisodeId = NextQuest });
        game.Await(static () => SceneObject.Root.FindInChildren<StoryControls>() != null && !InputLock.LockInputState);
        SceneObject.Root.FindInChildren<StoryControls>()!.Object.FindAllInChildren<Trigger>().Last().Click();
        Assert.Null(SceneObject.Root.FindInChildren<StoryControls>());
    }

    /// <summary>
    /// Another script is running already. The end must be reported nevertheless, because callers wait for it.
    /// </summary>
    [Fact]
    public void A_script_that_cannot_start_ends_at_once()
    {
        int ended = 0;
        ScenarioPlayer.Init();
        OpenScene(
            GameDefine.ENUM_SCENE_STORY_PLAYER,
            new StoryPlayerSceneParam
            {
                ScenarioResourceKey = "adventure_intro_s1",
                ScenarioPlayEndEvent = () => ended++,
            }
        );
        Assert.Equal(1, ended);
    }

    void CompleteQuestsBefore(int quest)
    {
        var quests = Story
            .GetMainQuestDataList()
            .Select(static data => data.MainQuestBase.MainQuestID)
            .TakeWhile(id => id != quest)
            .ToList();
        server.UpdateAccounts(player =>
        {
            foreach (int id in quests)
                player.Put(new ClearedQuest { MainQuestId = id });
        });
        Story.ApplyMainQuestRecord(
            new() { MainQuestRecordList = [.. quests.Select(static id => new MainQuestRecord { MainQuestId = id })] }
        );
        VL2Util.User.UnlockManager.UpdateAllContentsState();
    }

    /// <summary>Opens a scene and waits until it is visible.</summary>
    void OpenScene(int scene, params SceneParam[] param)
    {
        Scene.OpenScene(scene, param);
        game.Await(() => SceneManager.CurrentSceneId == scene && Scene.IsStated && !InternalSceneTransition.IsFadeOut);
        game.Advance(1);
    }

    /// <summary>Waits for the map of the story, and closes all popups that appear before it.</summary>
    void ReturnToMap()
    {
        game.Await(static () =>
        {
            if (SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_MAIN_QUEST)
                return !InternalSceneTransition.IsFadeOut;
            (SceneManager.GetCurrentScene() as SceneVL2)?.ScenePopupTrack?.Current?.Close();
            return false;
        });
        game.Advance(0.6);
    }

    static void Press(string button) => SceneObject.Root.FindButton(button).Clicked.Run(Scene.SceneConfig!);
}
