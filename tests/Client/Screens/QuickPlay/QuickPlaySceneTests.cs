using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Tests the scene with the song list, with the real server and an account.</summary>
public sealed class QuickPlaySceneTests : IDisposable
{
    readonly TestServer server = new(Repository.GeneratedContent);
    readonly StartedGame game;

    public QuickPlaySceneTests() => game = new(server, GameDefine.ENUM_SCENE_MAIN);

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }

    static QuickPlaySceneConfig Config => BootedGame.GetConfig<QuickPlaySceneConfig>();
    static PatternSelectPopup? OpenSong => Config.ScenePopupTrack.Current as PatternSelectPopup;

    /// <summary>ID of the last song in the list that the player has. Only locked ones are below it.</summary>
    static int LastUnlockedSongId =>
        VL2Util
            .User.QuickPlayManager.GetQuickPlaySongDataList()
            .Last(static song => song.IsUnlocked)
            .SongBase.Song.SongId;

    public static TheoryData<GoalSubType, ElementType?, StageDifficulty?> Missions =>
        new()
        {
            { GoalSubType.GST_SESSION, ElementType.EL_SESSION, null },
            { GoalSubType.GST_DANCE, ElementType.EL_DANCE, null },
            { GoalSubType.GST_NORMAL, null, StageDifficulty.SD_NORMAL },
            { GoalSubType.GST_CASH, null, null },
        };

    [Fact]
    public void The_last_song_opens_for_players_from_the_deck_but_not_for_those_from_the_lobby()
    {
        OpenSongList(new QuickPlaySceneParam());
        Assert.Null(OpenSong);

        SelectSong("Tide of Gold");
        Press("START");
        game.Await(GameDefine.ENUM_SCENE_STAR_DECK_SETTING);
        var stage = GetStageOfDeck();
        Assert.Equal((3, StageDifficulty.SD_EASY), (stage.SongId, stage.Difficulty));

        ReturnFromDeck();
        Assert.Contains("Tide of Gold", OpenSong!.GetTexts());
        Assert.False(InputLock.LockInputState);
    }

    /// <summary>After a song, the button for another song opens a random one.</summary>
    [Fact]
    public void The_deck_leads_back_to_the_song_that_the_player_has_chosen_instead_of_the_suggested_one()
    {
        OpenSongList(new QuickPlaySceneParam { OpenPatternSelectPopup = true, SelectedSongId = 1 });
        SelectSong("Tide of Gold");
        Press("START");
        game.Await(GameDefine.ENUM_SCENE_STAR_DECK_SETTING);
        ReturnFromDeck();
        Assert.Contains("Tide of Gold", OpenSong!.GetTexts());
    }

    [Fact]
    public void Selecting_another_song_replaces_the_open_one()
    {
        OpenSongList(new QuickPlaySceneParam { OpenPatternSelectPopup = true, SelectedSongId = 1 });
        Assert.Contains("Higher Than Night", OpenSong!.GetTexts());
        SelectSong("Saturn Sugar");
        Assert.Contains("Saturn Sugar", OpenSong!.GetTexts());
        SelectSong("Thunder Sneakers");
        Assert.Contains(
            "Thunder Sneakers",
            Assert.IsType<LockedSongInfoPopup>(Config.ScenePopupTrack.Current).GetTexts()
        );
        game.PressBack();
        Assert.False(Config.ScenePopupTrack.Running);
    }

    [Theory]
    [InlineData("3-1", false)]
    [InlineData("3-5", false)] // Still locked.
    [InlineData("3-5", true)]
    public void The_story_opens_at_the_next_quest(string questNumber, bool isAllCompleted)
    {
        var story = VL2Util.userDataManager!.MainQuestManager;
        var next = story.GetMainQuestDataList().First(quest => quest.FormattedQuestNumber == questNumber).MainQuestBase;
        var completed = story
            .GetMainQuestDataList()
            .Select(static quest => quest.MainQuestBase)
            .Where(quest => isAllCompleted || quest.IsSideQuest || quest.UniqueSequence < next.UniqueSequence);
        story.ApplyMainQuestRecord(
            new()
            {
                MainQuestRecordList =
                [
                    .. completed.Select(static quest => new MainQuestRecord { MainQuestId = quest.MainQuestID }),
                ],
            }
        );
        OpenSongList(new QuickPlaySceneParam());
        Config.FindButton("Story").Clicked.Run(Config);
        game.Await(GameDefine.ENUM_SCENE_MAIN_QUEST);
        var map = (MainQuestSceneInitData)((SceneVL2)SceneManager.GetCurrentScene()!).InitData!;
        Assert.Equal((next.Chapter, next.MainQuestID), (map.SelectedChapter, map.InitialQuestCursor));
    }

    [Fact]
    public void The_page_of_an_event_leads_back_to_the_song_list()
    {
        OpenSongList(new QuickPlaySceneParam());
        SelectSong("Saturn Sugar");
        // The player has 420 points in the event. A touch on them opens its page.
        game.Touch(Config.Object.FindAllInChildren<Label>().Single(static label => label.Text == "420"));
        game.Settle();
        game.Press("Play");
        game.Await(GameDefine.ENUM_SCENE_QUICK_PLAY);
        Assert.Equal((false, false), (Config.ScenePopupTrack.Running, InputLock.LockInputState));
        SelectSong("Saturn Sugar");
        Assert.Contains("Saturn Sugar", OpenSong!.GetTexts());
    }

    /// <summary>
    /// The player lacks the songs 7 and 8. The mission for the latter counts from 0 once the former is unlocked. The
    /// shop only sells the latter.
    /// </summary>
    [Fact]
    public void Locked_songs_show_how_many_gifts_are_missing_and_whether_the_shop_has_them()
    {
        var player = VL2Util.userDataManager!;
        player.QuickPlayManager.GetUserSong(5)!.State = StageState.ST_UNLOCKED;
        player.QuickPlayManager.GetUserSong(8)!.State = StageState.ST_LOCKED;
        var missions = PlayerFixture.Tables.QuestManager.SongUnlockMissionMapper.GetMissionBaseList();
        var next = missions.First(static mission => mission.Reward.RewardId == 7);
        var later = missions.First(static mission => mission.Reward.RewardId == 8);
        player.QuestManager.ApplyUserSongUnlockMissionRecord(new(next.Id, next.Sequence, 1));
        OpenSongList(new QuickPlaySceneParam());
        Config.Object.FindInChildren<VirtualList>()!.Center(8); // The last song.
        game.Settle();

        int remaining = next.Goal.GoalCount - 1;
        Assert.Contains($"Next song: gifts from daily missions ({remaining} to go)", Config.GetTexts());
        remaining += later.Goal.GoalCount;
        Assert.Contains(
            $"Comes later: gifts from daily missions ({remaining} to go), or the record shop",
            Config.GetTexts()
        );
    }

    /// <summary>The lesson appears again at the next visit, because the player may not have read it.</summary>
    [Fact]
    public void The_back_key_closes_a_lesson_and_nothing_else()
    {
        new OutGameTutorialProcessor().ClearState();
        OpenSongList(new QuickPlaySceneParam { OpenPatternSelectPopup = true, SelectedSongId = 1 });
        Assert.True(ScenarioPlayer.Inst!.IsExplaining);
        game.PressBack();
        Assert.False(ScenarioPlayer.IsOpen);
        Assert.Contains("Higher Than Night", OpenSong!.GetTexts());
        game.PressBack();
        Assert.Null(OpenSong);
        Assert.Equal(GameDefine.ENUM_SCENE_QUICK_PLAY, SceneManager.CurrentSceneId);
    }

    /// <summary>Each of them points at what it explains, and the second one names the keys.</summary>
    [Fact]
    public void The_tutorials_for_songs_and_difficulties_appear_only_once()
    {
        new OutGameTutorialProcessor().ClearState();
        // The list first scrolls to this song.
        OpenSongList(new QuickPlaySceneParam { SelectedSongId = LastUnlockedSongId });
        var firstSong = Config.Object.FindInChildren<QuickPlayStageSlot>()!;
        Assert.Contains("Higher Than Night", firstSong.GetTexts());
        ReadLesson(firstSong, "touch this song");
        SelectSong("Saturn Sugar");
        ReadLesson(OpenSong!.Object.FindInChildren<DifficultyTiles>()!, "D\u00A0F and J\u00A0K");
        SelectSong("Higher Than Night");
        Assert.False(ScenarioPlayer.IsOpen);
        Assert.Contains("Higher Than Night", OpenSong!.GetTexts());

        void ReadLesson(Component explainedControl, string expectedText)
        {
            var lesson = GameHost.Current!.UiRoot.FindInChildren<DudeTutorialGuide>()!;
            Assert.Contains(lesson.GetTexts(), text => text.Contains(expectedText));
            var target = lesson.Object.Get<VL2TargetObjectTracker>()!.target!;
            Assert.True(target.IsDescendantOf(explainedControl.Object));
            // The guide character doesn't hide the control.
            var area = target.Get<Widget>()!.Area.Transform(target, GameHost.Current.UiRoot);
            var guide = lesson.Object.FindInChildren<Label>()!.Object.Parent!.Parent!;
            Assert.NotInRange(guide.WorldPosition.X, area.Left, area.Right);
            lesson.Object.FindInChildren<Trigger>()!.Click();
            game.Advance(1.5);
            Assert.False(ScenarioPlayer.IsOpen);
        }
    }

    [Fact]
    public void Toasts_do_not_hide_the_buttons_of_a_song()
    {
        OpenSongList(new QuickPlaySceneParam());
        SelectSong("Higher Than Night");
        Toast.Instance.ShowBottomToast("Mission done!", "Clear a song on Normal with a star of each colour");
        game.Advance(0.5);
        var toast = Toast.Instance.Object.FindInChildren<BottomToast>()!;
        var button = OpenSong!.FindButton("Missions");
        Assert.True(GetArea(toast).Right < GetArea(button).Left);
        Assert.True(GetArea(toast).Left > -Screen.Width / 2f);

        static Area GetArea(Widget widget) => widget.Area.Transform(widget.Object, GameHost.Current!.UiRoot);
    }

    /// <summary>Players who have skipped the lessons, or come back after weeks, find the keys there.</summary>
    [Fact]
    public void Tips_on_the_loading_screen_name_the_keys()
    {
        var screen = (IngameLoadingSceneConfig)
            new Template(typeof(IngameLoadingSceneConfig), 0).Create(SceneObject.Root);
        screen.IsEnabled = false;
        var texts = new HashSet<string>();
        for (int song = 0; song < 300; song++)
        {
            screen.Show(new IngameLoadingSceneInitData { Play = null! }, isDuel: false);
            texts.UnionWith(screen.GetTexts());
        }
        Assert.Contains(texts, static text => text.Contains("D\u00A0F and J\u00A0K"));
        Assert.DoesNotContain(texts, static text => text.Contains('{'));
    }

    [Theory]
    [MemberData(nameof(Missions))]
    public void A_mission_opens_a_song_that_counts_for_it(
        GoalSubType goal,
        ElementType? element,
        StageDifficulty? offered
    )
    {
        OpenSongList(new QuickPlaySceneParam { QuestDataBase = new Mission(goal) });
        if (element == null && offered == null)
        {
            Assert.Null(OpenSong);
            return;
        }
        var song = Config
            .Object.FindAllInChildren<QuickPlayStageSlot>()
            .Single(static slot => slot.IsSelected)
            .GetData()!
            .Data.SongBase.Song;
        Assert.Contains(song.Name, OpenSong!.GetTexts());
        if (element != null)
            Assert.Equal(element, song.Element);
        if (offered != null)
            Assert.Equal(
                offered,
                OpenSong!.Object.FindAllInChildren<DifficultyTile>().Single(static tile => tile.IsSelected).Difficulty
            );
    }

    /// <summary>The correct order is 1 4 2 3 3 2 4 1. Other clicks before it are ignored.</summary>
    [Theory]
    [InlineData("2214233241", 4, true)]
    [InlineData("1423324", 4, false)]
    [InlineData("14233241", 3, false)]
    public void The_hidden_chart_is_revealed_by_the_correct_clicks(string clicks, int mastered, bool isRevealed)
    {
        const int song = 1;
        VL2Util.userDataManager!.QuickPlayManager.UpdateStageRecordList([
            .. SongCharts.RegularDifficulties.Select(
                (difficulty, i) =>
                    new QuickStageRecord
                    {
                        SongId = song,
                        Difficulty = difficulty,
                        ClearCount = 1,
                        Class = i < mastered ? ClassType.ClassSS : ClassType.ClassS,
                        ClearType = 1,
                    }
            ),
        ]);
        OpenSongList(new QuickPlaySceneParam { OpenPatternSelectPopup = true, SelectedSongId = song });
        game.Advance(6); // The lamps start to flash.
        Assert.DoesNotContain(game.Logged, static line => line.Contains("is inactive"));
        var tiles = OpenSong!.Object.FindInChildren<DifficultyTiles>()!;
        foreach (char digit in clicks)
            tiles.Tiles[digit - '1'].Object.Get<Trigger>()!.Click();
        Assert.Equal(isRevealed, !tiles.Object.Active);
        Press("START");
        game.Await(GameDefine.ENUM_SCENE_STAR_DECK_SETTING);
        Assert.Equal(isRevealed, GetStageOfDeck().Difficulty == StageDifficulty.SD_SC);
    }

    [Fact]
    public void Each_mission_of_a_song_shows_its_own_reward()
    {
        OpenSongList(new QuickPlaySceneParam { OpenPatternSelectPopup = true, SelectedSongId = 1 });
        Press("Missions");
        game.Settle();
        var missions = (NewMissionStatusPopup)OpenSong!.NestedTrack.Current!;
        string[] rewards = ["1,000 gold", "10 gems", "Casting ticket x 2"];
        var slots = missions.Object.FindAllInChildren<MissionRewardSlot>();
        foreach (var (reward, slot) in rewards.Zip(slots))
        {
            game.Touch(slot);
            Assert.Contains(reward, missions.GetTexts());
        }
    }

    /// <summary>
    /// The last mission of the song asks for several plays. A mission that was easier when the player completed it
    /// stays complete.
    /// </summary>
    [Theory]
    [InlineData(1, false, "1 / 3")]
    [InlineData(1, true, "3 / 3")]
    public void A_mission_with_several_plays_shows_its_progress(int count, bool isDone, string progress)
    {
        VL2Util.userDataManager!.QuickPlayManager.UpdateQuickPlayMissionRecord(
            new()
            {
                SongId = 4,
                QuickMissionId = 3,
                Count = count,
                Status = isDone,
            }
        );
        OpenSongList(new QuickPlaySceneParam { OpenPatternSelectPopup = true, SelectedSongId = 4 });
        Press("Missions");
        game.Settle();
        var missions = (NewMissionStatusPopup)OpenSong!.NestedTrack.Current!;
        game.Touch(missions.Object.FindAllInChildren<MissionRewardSlot>()[2]);
        Assert.Contains(progress, missions.GetTexts());
    }

    /// <summary>Both the timer of the song list and the countdown on the screen expire.</summary>
    [Fact]
    public void A_closing_event_dungeon_shows_one_message_and_leads_to_the_lobby()
    {
        OpenEventDungeon();
        SelectSong("Tide of Gold");
        Assert.NotNull(OpenSong);
        game.Advance(30);
        var message = Assert.IsType<NewCommonPopup>(Config.ScenePopupTrack.Current);
        message.OnClickedCenter();
        game.Await(GameDefine.ENUM_SCENE_MAIN);
        Assert.False(InputLock.LockInputState);
    }

    /// <summary>The page of an event opens the normal song list in this way.</summary>
    [Fact]
    public void The_normal_song_list_shows_no_message_about_a_closing_event_dungeon()
    {
        OpenEventDungeon();
        OpenSongList(new QuickPlaySceneParam());
        SelectSong("Tide of Gold");
        game.Advance(30);
        Press("START");
        game.Await(GameDefine.ENUM_SCENE_STAR_DECK_SETTING);
        ReturnFromDeck();
        Assert.Contains("Tide of Gold", OpenSong!.GetTexts());
    }

    static ICommonStageBase GetStageOfDeck()
    {
        var scene = (SceneVL2)SceneManager.GetCurrentScene()!;
        return ((StarDeckSettingSceneInitData)scene.InitData!).SelectedStageData.StageBase;
    }

    /// <summary>Returns from the deck to the song list.</summary>
    void ReturnFromDeck()
    {
        game.Await(static () => BootedGame.Track.Current is ChallengePopup);
        game.Advance(1);
        game.PressBack(); // Closes the popup of the opponent.
        game.PressBack();
        game.Await(GameDefine.ENUM_SCENE_QUICK_PLAY);
    }

    /// <summary>Opens an event dungeon that closes in 20 seconds.</summary>
    void OpenEventDungeon()
    {
        var now = ServerTimeHelper.GetTime();
        var end = now.AddSeconds(20);
        VL2Util.userDataManager!.QuickPlayManager.UpdateQuickDungeonList([
            new()
            {
                Id = 7,
                Type = ChannelTypes.Gold,
                CycleStartDate = now.AddDays(-1),
                CycleEndDate = now.AddDays(1),
                ServerTimeStamp = now,
                DayOfWeek = "YYYYYYY",
                StartTime = 0,
                EndTime = end.Hour * 10000 + end.Minute * 100 + end.Second,
            },
        ]);
        OpenSongList(new QuickPlaySceneParam { StageCategoryId = 7 });
    }

    void OpenSongList(QuickPlaySceneParam param) => game.OpenScene(GameDefine.ENUM_SCENE_QUICK_PLAY, param);

    void SelectSong(string song)
    {
        Config
            .Object.FindAllInChildren<QuickPlayStageSlot>()
            .Single(slot => slot.GetData()?.Data.SongBase.Song.Name == song)
            .OnClick();
        game.Advance(1.5);
    }

    static void Press(string button) => OpenSong!.FindButton(button).Clicked.Run(OpenSong!);

    sealed record Mission(GoalSubType GoalSubType) : QuestDataBase
    {
        public QuestType QuestType => QuestType.DailyMission;
        public int Id => 1;
        public int Sequence => 1;
        public string Name => "";
        public string Contents => "";
        public int CurrentCount => 0;
        public int GoalCount => 1;
        public bool Status => false;
        public bool Available => true;
        public IReadOnlyList<RewardData> RewardDatas => [];
        public GoalType GoalType => GoalType.GT_CLEAR_QUICK;
    }
}
