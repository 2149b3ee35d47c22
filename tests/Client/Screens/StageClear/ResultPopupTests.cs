using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using static Velmora.AutoPlayOption;
using static Velmora.Data.StageSubModeType;

namespace Velmora.Tests;

/// <summary>The popups of the result pages, and the end of auto-play loops.</summary>
public sealed class ResultPopupTests : IDisposable
{
    readonly StageClearFixture fixture = new();

    public void Dispose() => fixture.Dispose();

    [Theory]
    [InlineData(RewardType.RT_EXP, 0, false)]
    [InlineData(RewardType.RT_EXP, 300, true)]
    [InlineData(RewardType.RT_ITEM, 0, true)]
    [InlineData((RewardType)99, 0, false)]
    public void The_reward_popup_only_opens_if_it_has_something_to_show(RewardType type, int gold, bool opens)
    {
        var play = StageClearFixture.CreateResult(
            Quick_Normal,
            StageClearSceneParam.Song,
            rewards: [new(type, 1, 5)],
            gold: gold
        );
        fixture.Open(play).WaitUntil(() => fixture.Page != null);
        Assert.Equal(opens, fixture.UI.Shown.Contains(nameof(StageClearRewardPopup)));
    }

    /// <summary>
    /// The server reports that all missions are complete after every play, not only after the one that completed them.
    /// </summary>
    [Theory]
    [InlineData(false, false, false)]
    [InlineData(false, true, true)]
    [InlineData(true, true, false)]
    public void The_missions_of_a_song_are_only_shown_after_progress(bool wereComplete, bool areComplete, bool opens)
    {
        var missions = new QuickMissionResult(
            new Dictionary<int, QuickMissionRecord>(),
            [],
            [],
            wereComplete,
            areComplete
        );
        var play = StageClearFixture.CreateResult(Quick_Normal, StageClearSceneParam.Song, missions: missions);
        fixture.Open(play).WaitUntil(() => fixture.Page != null);
        fixture.PressContinue();
        fixture.WaitUntil(() => fixture.Page is UserStatusPage);
        fixture.PressContinue();
        Assert.Equal(opens, fixture.UI.Shown.Contains("NewMissionStatusPopup"));
    }

    /// <summary>Each unlocked song or episode is only announced once.</summary>
    [Fact]
    public void Popups_about_unlocked_songs_and_episodes_open_in_order()
    {
        UnlockSongIdsTempState.Instance.Add(3, GoalType.GT_NONE);
        UnlockSongIdsTempState.Instance.Add(2, GoalType.GT_NONE);
        foreach (var quest in PlayerFixture.Tables.MainQuestManager.GetMainQuestList().Take(3))
            UnlockStoryEpisodeIndicesState.Instance.Add(quest.MainQuestID);
        fixture
            .Open(StageClearFixture.CreateResult(Quick_Normal, StageClearSceneParam.Song, exp: 0))
            .WaitUntil(() => fixture.Page != null);
        fixture.PressContinue();
        fixture.WaitUntil(() => fixture.Page is UserStatusPage);
        Assert.Equal(
            [nameof(StageClearRewardPopup), "SongUnlockPopup", "SongUnlockPopup", "MainQuestEpisodeUnlockPopup"],
            fixture.UI.Shown
        );
        Assert.Equal(
            (0, 0),
            (UnlockSongIdsTempState.Instance.Dic.Count, UnlockStoryEpisodeIndicesState.Instance.Indices.Count)
        );
    }

    [Theory]
    [InlineData(Quick_Normal, 1, 3, AutoLoopExitOpt.MAXLEVEL_NONE, true)]
    [InlineData(Quick_Normal, 3, 3, AutoLoopExitOpt.MAXLEVEL_NONE, false)]
    [InlineData(Quick_Normal, 1, 3, AutoLoopExitOpt.MAXLEVEL_ALLSTAR, true)]
    [InlineData(Quick_Dungeon, 1, 3, AutoLoopExitOpt.MAXLEVEL_NONE, false)] // The dungeon is closed.
    [InlineData(Rank_Normal, 1, 3, AutoLoopExitOpt.MAXLEVEL_NONE, false)] // The day of the stage is over.
    public void An_auto_play_loop_continues_until_one_of_its_conditions_ends_it(
        StageSubModeType mode,
        int playCount,
        int maxPlayCount,
        AutoLoopExitOpt exitCondition,
        bool continues
    )
    {
        var loop = new AutoPlayOption
        {
            AutoLoopState = eAutoLoopState.SETTED,
            CurrentPlayCount = playCount,
            SettedLoopCount = maxPlayCount,
            OptStarMaxLevel = exitCondition,
        };
        int layout = mode == Rank_Normal ? StageClearSceneParam.Rank : StageClearSceneParam.Song;
        fixture.Open(StageClearFixture.CreateResult(mode, layout, loop: loop));
        if (!continues)
        {
            fixture.WaitUntil(() => fixture.UI.Shown.Contains("AutoLoopPopup"));
            for (int frame = 0; frame < 10; frame++)
                GameHost.Current!.Step(0.1);
            Assert.Empty(fixture.Config.Object.FindAllInChildren<StageClearScenePageBase>());
            fixture.UI.Accept(); // The first page appears when the popup has closed.
        }
        fixture.WaitUntil(() => fixture.Page != null);
        Assert.Equal(
            (continues ? eAutoLoopState.SETTED : eAutoLoopState.STOP, !continues),
            (loop.AutoLoopState, fixture.UI.Shown.Contains("AutoLoopPopup"))
        );
        if (!continues)
            return;
        // The next play starts without any input.
        fixture.WaitUntil(() => fixture.Logged.Any(static line => line.Contains("quick.quickPreview")));
    }

    [Fact]
    public void Returning_to_the_lobby_ends_the_auto_play_loop()
    {
        var loop = new AutoPlayOption
        {
            AutoLoopState = eAutoLoopState.SETTED,
            CurrentPlayCount = 1,
            SettedLoopCount = 3,
        };
        fixture
            .Open(StageClearFixture.CreateResult(Quick_Normal, StageClearSceneParam.Song, loop: loop))
            .WaitUntil(() => fixture.Page is UserStatusPage);
        fixture.Config.m_Scene!.OpenScene(GameDefine.ENUM_SCENE_MAIN);
        fixture.WaitUntil(static () => SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_MAIN);
        double end = Clock.Time + 10;
        fixture.WaitUntil(() => Clock.Time > end);
        Assert.DoesNotContain(fixture.Logged, static line => line.Contains("quick.quickPreview"));
    }
}
