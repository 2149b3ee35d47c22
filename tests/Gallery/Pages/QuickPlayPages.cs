using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>The list of songs.</summary>
sealed class QuickPlayPage() : ScenePage(GameDefine.ENUM_SCENE_QUICK_PLAY);

/// <summary>The list of songs, and beside it the song that can be unlocked next.</summary>
sealed class NextSongPage() : ScenePage(GameDefine.ENUM_SCENE_QUICK_PLAY)
{
    bool isShown;

    protected override void Frame()
    {
        base.Frame();
        if (isShown || InternalSceneTransition.IsFadeOut)
            return;
        if (SceneManager.GetCurrentScene() is not QuickPlayScene { IsStated: true } scene)
            return;
        isShown = true;
        scene.GetSceneConfigComponent<QuickPlaySceneConfig>()!.SetNextMusicUI();
    }
}

/// <summary>The list of songs with the difficulties of one song.</summary>
sealed class QuickPlaySongPage()
    : ScenePage(
        GameDefine.ENUM_SCENE_QUICK_PLAY,
        new QuickPlaySceneParam { OpenPatternSelectPopup = true, SelectedSongId = 1 }
    );

/// <summary>Base class of pages that show a lesson on the list of songs.</summary>
abstract class SongLessonPage(Func<ScenarioPlayer, bool> play, QuickPlaySceneParam? param = null)
    : ScenePage(GameDefine.ENUM_SCENE_QUICK_PLAY, param)
{
    const double LoadingSeconds = 1.5;

    double startTime;

    protected internal override double SecondsBeforeScreenshot => 3;

    protected override void Started()
    {
        startTime = Clock.Time;
        base.Started();
    }

    protected override void Frame()
    {
        base.Frame();
        if (Clock.Time - startTime > LoadingSeconds && !ScenarioPlayer.IsOpen)
            play(ScenarioPlayer.Init());
    }

    protected override void Destroyed()
    {
        ScenarioPlayer.DestroyInstance();
        base.Destroyed();
    }
}

/// <summary>The lesson on choosing a song.</summary>
sealed class FirstSongPage() : SongLessonPage(static player => player.PlayTutorial(GameDefine.ENUM_SCENE_QUICK_PLAY));

/// <summary>The lesson on the difficulties of a song.</summary>
sealed class FirstDifficultyPage()
    : SongLessonPage(
        static player => player.PlayTutorial(nameof(PatternSelectPopup)),
        new QuickPlaySceneParam { OpenPatternSelectPopup = true, SelectedSongId = 1 }
    );

/// <summary>The popup that tells how to unlock a song.</summary>
sealed class LockedSongPage()
    : PopupPage(
        nameof(LockedSongInfoPopup),
        static () =>
            new LockedSongInfoPopupParam
            {
                Song = Song,
                Condition = "QUICKPLAY_LOCKEDSONG_CON_CASTINGCOUNT".UiLocalize(3, 10, 7),
            }
    )
{
    internal static SongBase Song { get; } =
        new()
        {
            SongId = 5,
            Name = "Oblivion",
            Artist = "Ivy",
            SpriteName = "oblivion",
            Element = ElementType.EL_VOCAL,
        };
}

/// <summary>The popup that announces an unlocked song.</summary>
sealed class SongUnlockPage()
    : PopupPage(nameof(SongUnlockPopup), new SongUnlockPopupParam { SongId = 4, GoalType = GoalType.GT_PLAYER_LEVEL });

/// <summary>The popup with the player's scores on a chart over time.</summary>
sealed class GrowthRecordPage()
    : PopupPage(
        nameof(GrowthRecordPopup),
        new GrowthRecordPopupParam
        {
            Song = LockedSongPage.Song,
            Difficulty = StageDifficulty.SD_HARD,
            WebResponse = CreateHistory(),
        }
    )
{
    static GetQuickPlaySongHistoryListResponse CreateHistory()
    {
        int[] scores = [842_190, 790_400, 815_320, 610_000, 655_870, 420_300, 388_100];
        PlaySongHistory[] plays =
        [
            .. scores.Select(
                static (score, i) =>
                    new PlaySongHistory
                    {
                        Score = score,
                        RegisterDate = new DateTime(2026, 5, 20).AddDays(-3 * i),
                        LeaderCharacter = 2,
                        CharacterInvenList =
                        [
                            .. new[] { 1, 3, 5, 70 }.Select(static id => new UserCharacter
                            {
                                CharacterId = id,
                                Grade = 4,
                                Level = 30,
                                SkillLevel = 1,
                                TypeLevel = 1,
                                CostumeId = 1,
                            }),
                        ],
                    }
            ),
        ];
        return new()
        {
            Count = plays.Length,
            PlaySongMaxScoreInfo = plays[0],
            PlaySongHistoryList = [.. plays[1..]],
        };
    }
}

/// <summary>The settings for automatic plays.</summary>
sealed class AutoLoopPage() : PopupPage(nameof(AutoLoopPopup), new AutoLoopPopupParam { StageKey = Stage })
{
    internal static StageKey Stage { get; } =
        new()
        {
            StageMode = StageModeType.Quick,
            StageSubMode = StageSubModeType.Quick_Normal,
            StageId = 11,
        };
}

/// <summary>Automatic plays that are running.</summary>
sealed class AutoLoopRunningPage()
    : PopupPage(
        nameof(AutoLoopPopup),
        new AutoLoopPopupParam
        {
            StageKey = AutoLoopPage.Stage,
            AutoPlayOption = new()
            {
                AutoLoopState = AutoPlayOption.eAutoLoopState.SETTED,
                CurrentPlayCount = 3,
                SettedLoopCount = 5,
            },
        }
    );

/// <summary>The rewards of automatic plays that have ended.</summary>
sealed class AutoLoopResultPage()
    : PopupPage(
        nameof(AutoLoopPopup),
        static () =>
            new AutoLoopPopupParam
            {
                StageKey = AutoLoopPage.Stage,
                ShowResult = true,
                AutoPlayOption = new()
                {
                    AutoLoopState = AutoPlayOption.eAutoLoopState.STOP,
                    AccumulatedRewardList = [VL2Util.MakeRewardData(RewardType.RT_ITEM, 1, 6)],
                },
            }
    );

/// <summary>The missions of a song.</summary>
sealed class SongMissionsPage()
    : ScenePage(
        BackdropScene.Id,
        new BackdropSceneParam(static () =>
            new WebRequest2()
                .getQuickSongMissionList(Song)
                .Request(static _ =>
                    WebRequest2.UI.OpenPopup(
                        nameof(NewMissionStatusPopup),
                        new NewMissionStatusPopupParam { SongId = Song }
                    )
                )
        )
    )
{
    const int Song = 3;
}

/// <summary>The opponent whose record the player can beat in the next play.</summary>
sealed class ChallengePage()
    : ScenePage(
        BackdropScene.Id,
        new BackdropSceneParam(static () =>
            new WebRequest2().getSuddenMission().Request(static _ => WebRequest2.UI.OpenPopup(nameof(ChallengePopup)))
        )
    );

/// <summary>The reward for beating an opponent's record.</summary>
sealed class ChallengeRewardPage()
    : ScenePage(
        BackdropScene.Id,
        new BackdropSceneParam(static () =>
            new WebRequest2()
                .getSuddenMission()
                .Request(static _ =>
                    WebRequest2.UI.OpenPopup(
                        nameof(ChallengeRewardPopup),
                        new ChallengeRewardPopupParam
                        {
                            MissionId = 1,
                            Reward = new()
                            {
                                Type = RewardType.RT_ASSET,
                                Id = 1,
                                Value = 10,
                            },
                        }
                    )
                )
        )
    );

/// <summary>The timetable of the event dungeons.</summary>
sealed class ChannelTimeTablePage() : PopupPage(nameof(ChannelTimeTablePopup));
