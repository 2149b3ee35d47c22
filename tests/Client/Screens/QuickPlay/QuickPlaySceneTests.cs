using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>The list of songs and what stands beside it, with the real server and an account.</summary>
public sealed class QuickPlaySceneTests : IDisposable
{
    readonly TestServer server = new(Repository.Made);
    readonly StartedGame game;

    public QuickPlaySceneTests() => game = new(server, GameDefine.ENUM_SCENE_MAIN);

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }

    static QuickPlaySceneConfig Screen => BootedGame.Screen<QuickPlaySceneConfig>();
    static PatternSelectPopup? OpenSong => Screen.ScenePopupTrack.Current as PatternSelectPopup;

    public static TheoryData<GoalSubType, ElementType?, StageDifficulty?> Missions =>
        new()
        {
            { GoalSubType.GST_SESSION, ElementType.EL_SESSION, null },
            { GoalSubType.GST_DANCE, ElementType.EL_DANCE, null },
            { GoalSubType.GST_NORMAL, null, StageDifficulty.SD_NORMAL },
            { GoalSubType.GST_CASH, null, null },
        };

    [Fact]
    public void From_the_lobby_no_song_opens_and_from_the_deck_the_last_one_does()
    {
        Go(new QuickPlaySceneParam());
        Assert.Null(OpenSong);

        Tap("Tide of Gold");
        Press("START");
        game.Await(GameDefine.ENUM_SCENE_STAR_DECK_SETTING);
        var deck = (StarDeckSettingSceneInitData)((SceneVL2)SceneManager.GetCurrentScene()!).InitData!;
        Assert.Equal(
            (3, StageDifficulty.SD_EASY),
            (deck.SelectedStageData.StageBase.SongId, deck.SelectedStageData.StageBase.Difficulty)
        );

        ComeBack();
        Assert.Contains("Tide of Gold", OpenSong!.Words());
        Assert.False(InputLock.LockInputState);
    }

    [Fact]
    public void Another_song_takes_the_place_of_the_open_one()
    {
        Go(new QuickPlaySceneParam { OpenPatternSelectPopup = true, SelectedSongId = 1 });
        Assert.Contains("Higher Than Night", OpenSong!.Words());
        Tap("Saturn Sugar");
        Assert.Contains("Saturn Sugar", OpenSong!.Words());
        Tap("Oblivion");
        Assert.Contains("Oblivion", Assert.IsType<LockedSongInfoPopup>(Screen.ScenePopupTrack.Current).Words());
        game.PressBack();
        Assert.False(Screen.ScenePopupTrack.Running);
    }

    [Theory]
    [InlineData("3-1", false)]
    [InlineData("3-5", false)] // still locked
    [InlineData("3-5", true)]
    public void The_story_opens_at_the_quest_that_comes_next(string quest, bool hasSeenAll)
    {
        var story = VL2Util.userDataManager!.MainQuestManager;
        var next = story.GetMainQuestDataList().First(one => one.FormattedQuestNumber == quest).MainQuestBase;
        var seen = story
            .GetMainQuestDataList()
            .Select(static one => one.MainQuestBase)
            .Where(one => hasSeenAll || one.IsSide || one.UniqueSequence < next.UniqueSequence);
        story.ApplyMainQuestRecord(
            new()
            {
                MainQuestRecordList =
                [
                    .. seen.Select(static one => new MainQuestRecord { MainQuestId = one.MainQuestID }),
                ],
            }
        );
        Go(new QuickPlaySceneParam());
        Screen.Button("Story").Clicked.Run(Screen);
        game.Await(GameDefine.ENUM_SCENE_MAIN_QUEST);
        var map = (MainQuestSceneInitData)((SceneVL2)SceneManager.GetCurrentScene()!).InitData!;
        Assert.Equal((next.Chapter, next.MainQuestID), (map.SelectedChapter, map.InitialQuestCursor));
    }

    [Fact]
    public void The_festival_leads_back_to_the_songs()
    {
        Go(new QuickPlaySceneParam());
        Tap("Saturn Sugar");
        game.Touch(Screen.Object.AllBelow<Label>().Single(static label => label.Text == "420"));
        game.Settle();
        game.Press("Play");
        game.Await(GameDefine.ENUM_SCENE_QUICK_PLAY);
        Assert.Equal((false, false), (Screen.ScenePopupTrack.Running, InputLock.LockInputState));
        Tap("Saturn Sugar");
        Assert.Contains("Saturn Sugar", OpenSong!.Words());
    }

    [Fact]
    public void Only_the_next_song_counts_already()
    {
        VL2Util.userDataManager!.QuestManager.ApplyUserSongUnlockMissionRecord(new(3, 3, 4));
        Go(new QuickPlaySceneParam { SelectedSongId = 4 });
        Assert.Contains("Next song: cast 10 stars (4 so far)", Screen.Words());
        Assert.Contains("When it's next: practise with 40 helpers (0 so far)", Screen.Words());
    }

    [Fact]
    public void Songs_and_levels_are_explained_once()
    {
        new OutGameTutorialProcessor().ClearState();
        Go(new QuickPlaySceneParam());
        ReadLesson();
        Tap("Saturn Sugar");
        ReadLesson();
        Tap("Higher Than Night");
        Assert.False(ScenarioPlayer.IsOpen);
        Assert.Contains("Higher Than Night", OpenSong!.Words());

        void ReadLesson()
        {
            for (int message = 0; message < 3; message++)
            {
                Assert.True(ScenarioPlayer.IsOpen);
                GameHost.Current!.Ui.Below<NewCommonPopup>()!.OnClickedCenter();
                game.Pass(1.5);
            }
            Assert.False(ScenarioPlayer.IsOpen);
        }
    }

    [Theory]
    [MemberData(nameof(Missions))]
    public void A_mission_finds_a_song_that_fits(GoalSubType goal, ElementType? element, StageDifficulty? offered)
    {
        Go(new QuickPlaySceneParam { QuestDataBase = new Mission(goal) });
        if (element == null && offered == null)
        {
            Assert.Null(OpenSong);
            return;
        }
        var song = Screen
            .Object.AllBelow<QuickPlayStageSlot>()
            .Single(static slot => slot.IsChosen)
            .GetData()!
            .Data.SongBase.Song;
        Assert.Contains(song.Name, OpenSong!.Words());
        if (element != null)
            Assert.Equal(element, song.Element);
        if (offered != null)
            Assert.Equal(
                offered,
                OpenSong!.Object.AllBelow<DifficultyTile>().Single(static tile => tile.IsChosen).Difficulty
            );
    }

    /// <summary>The taps are 1 4 2 3 3 2 4 1; others before them do no harm.</summary>
    [Theory]
    [InlineData("2214233241", 4, true)]
    [InlineData("1423324", 4, false)]
    [InlineData("14233241", 3, false)]
    public void A_hidden_chart_comes_after_the_right_taps(string taps, int mastered, bool comes)
    {
        const int song = 1;
        VL2Util.userDataManager!.QuickPlayManager.UpdateStageRecordList([
            .. SongCharts.Ordinary.Select(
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
        Go(new QuickPlaySceneParam { OpenPatternSelectPopup = true, SelectedSongId = song });
        game.Pass(6); // the lamps shine
        Assert.DoesNotContain(game.Logged, static line => line.Contains("is inactive"));
        var tiles = OpenSong!.Object.Below<DifficultyTiles>()!;
        foreach (char tap in taps)
            tiles.Tiles[tap - '1'].Object.Get<Trigger>()!.Click();
        Assert.Equal(comes, !tiles.Object.Active);
        Press("START");
        game.Await(GameDefine.ENUM_SCENE_STAR_DECK_SETTING);
        Assert.Equal(
            comes,
            ((StarDeckSettingSceneInitData)((SceneVL2)SceneManager.GetCurrentScene()!).InitData!)
                .SelectedStageData
                .StageBase
                .Difficulty == StageDifficulty.SD_SC
        );
    }

    [Fact]
    public void Each_mission_of_a_song_tells_its_own_gift()
    {
        Go(new QuickPlaySceneParam { OpenPatternSelectPopup = true, SelectedSongId = 1 });
        Press("Missions");
        game.Settle();
        var missions = (NewMissionStatusPopup)OpenSong!.NestedTrack.Current!;
        foreach (
            var (gift, slot) in ((string[])["1,000 gold", "5 gems", "100 Peak Points"]).Zip(
                missions.Object.AllBelow<MissionRewardSlot>()
            )
        )
        {
            game.Touch(slot);
            Assert.Contains(gift, missions.Words());
        }
    }

    /// <summary>The clock of the list and the countdown on the screen both run out.</summary>
    [Fact]
    public void A_list_that_closes_says_so_once_and_leads_to_the_lobby()
    {
        GoToChannel();
        Tap("Tide of Gold");
        Assert.NotNull(OpenSong);
        game.Pass(30);
        var message = Assert.IsType<NewCommonPopup>(Screen.ScenePopupTrack.Current);
        message.OnClickedCenter();
        game.Await(GameDefine.ENUM_SCENE_MAIN);
        Assert.False(InputLock.LockInputState);
    }

    /// <summary>Where the way leads from the festival.</summary>
    [Fact]
    public void Who_goes_on_to_all_songs_hears_nothing_of_the_list_that_she_left()
    {
        GoToChannel();
        Go(new QuickPlaySceneParam());
        Tap("Tide of Gold");
        game.Pass(30);
        Press("START");
        game.Await(GameDefine.ENUM_SCENE_STAR_DECK_SETTING);
        ComeBack();
        Assert.Contains("Tide of Gold", OpenSong!.Words());
    }

    /// <summary>From the deck.</summary>
    void ComeBack()
    {
        game.Await(static () => BootedGame.Track.Current is ChallengePopup);
        game.Pass(1);
        game.PressBack(); // from the rival
        game.PressBack();
        game.Await(GameDefine.ENUM_SCENE_QUICK_PLAY);
    }

    /// <summary>It closes in 20 seconds.</summary>
    void GoToChannel()
    {
        var now = ServerTimeHelper.GetTime();
        int Digits(DateTime time) => time.Hour * 10000 + time.Minute * 100 + time.Second;
        VL2Util.userDataManager!.QuickPlayManager.UpdateQuickDungeonList([
            new()
            {
                Id = 7,
                Type = ChannelKinds.Gold,
                CycleStartDate = now.AddDays(-1),
                CycleEndDate = now.AddDays(1),
                ServerTimeStamp = now,
                DayOfWeek = "YYYYYYY",
                StartTime = 0,
                EndTime = Digits(now.AddSeconds(20)),
            },
        ]);
        Go(new QuickPlaySceneParam { StageCategoryId = 7 });
    }

    void Go(QuickPlaySceneParam param) => game.Go(GameDefine.ENUM_SCENE_QUICK_PLAY, param);

    void Tap(string song)
    {
        Screen
            .Object.AllBelow<QuickPlayStageSlot>()
            .Single(slot => slot.GetData()?.Data.SongBase.Song.Name == song)
            .OnClick();
        game.Pass(1.5);
    }

    static void Press(string button) => OpenSong!.Button(button).Clicked.Run(OpenSong!);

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
