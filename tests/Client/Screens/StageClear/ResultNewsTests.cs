using Orrik.Foundation;
using Velmora.Data;
using static Velmora.AutoPlayOption;
using static Velmora.Data.StageSubModeType;

namespace Velmora.Tests;

/// <summary>What a result tells besides its pages, and when a loop of plays goes on.</summary>
public sealed class ResultNewsTests : IDisposable
{
    readonly ResultWorld world = new();

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData(RewardType.RT_EXP, 0, false)]
    [InlineData(RewardType.RT_EXP, 300, true)]
    [InlineData(RewardType.RT_ITEM, 0, true)]
    [InlineData((RewardType)99, 0, false)]
    public void Only_what_can_be_shown_opens_the_rewards(RewardType kind, int gold, bool opens)
    {
        var play = ResultWorld.PlayOf(Quick_Normal, StageClearSceneParam.Song, rewards: [new(kind, 1, 5)], gold: gold);
        world.Open(play).Until(() => world.Page != null);
        Assert.Equal(opens, world.Front.Shown.Contains(nameof(StageClearRewardPopup)));
    }

    /// <summary>The server says after every play whether all are done.</summary>
    [Theory]
    [InlineData(false, false, false)]
    [InlineData(false, true, true)]
    [InlineData(true, true, false)]
    public void The_missions_of_a_song_are_shown_when_a_play_did_something_for_them(
        bool allBefore,
        bool allNow,
        bool opens
    )
    {
        world
            .Open(
                ResultWorld.PlayOf(
                    Quick_Normal,
                    StageClearSceneParam.Song,
                    missions: new(new Dictionary<int, QuickMissionRecord>(), [], [], allBefore, allNow)
                )
            )
            .Until(() => world.Page != null);
        world.GoOn();
        world.Until(() => world.Page is UserStatusPage);
        world.GoOn();
        Assert.Equal(opens, world.Front.Shown.Contains("NewMissionStatusPopup"));
    }

    /// <summary>Each is told once, in its order.</summary>
    [Fact]
    public void News_come_one_after_another()
    {
        UnlockSongIdsTempState.Instance.Add(3, GoalType.GT_NONE);
        UnlockSongIdsTempState.Instance.Add(2, GoalType.GT_NONE);
        foreach (
            int quest in PlayerWorld
                .Tables.MainQuestManager.GetMainQuestList()
                .Take(3)
                .Select(static quest => quest.MainQuestID)
        )
            UnlockStoryEpisodeIndicesState.Instance.Add(quest);
        world.Open(ResultWorld.PlayOf(Quick_Normal, StageClearSceneParam.Song, exp: 0)).Until(() => world.Page != null);
        world.GoOn();
        world.Until(() => world.Page is UserStatusPage);
        Assert.Equal(
            [nameof(StageClearRewardPopup), "SongUnlockPopup", "SongUnlockPopup", "MainQuestEpisodeUnlockPopup"],
            world.Front.Shown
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
    [InlineData(Quick_Dungeon, 1, 3, AutoLoopExitOpt.MAXLEVEL_NONE, false)] // it is not open
    [InlineData(Rank_Normal, 1, 3, AutoLoopExitOpt.MAXLEVEL_NONE, false)] // the day is over
    public void A_loop_goes_on_until_a_rule_ends_it(
        StageSubModeType mode,
        int played,
        int wanted,
        AutoLoopExitOpt exit,
        bool goesOn
    )
    {
        var loop = new AutoPlayOption
        {
            AutoLoopState = eAutoLoopState.SETTED,
            CurrentPlayCount = played,
            SettedLoopCount = wanted,
            OptStarMaxLevel = exit,
        };
        world.Open(
            ResultWorld.PlayOf(
                mode,
                mode == Rank_Normal ? StageClearSceneParam.Rank : StageClearSceneParam.Song,
                loop: loop
            )
        );
        world.Until(() => world.Page != null);
        Assert.Equal(
            (goesOn ? eAutoLoopState.SETTED : eAutoLoopState.STOP, !goesOn),
            (loop.AutoLoopState, world.Front.Shown.Contains("AutoLoopPopup"))
        );
        if (!goesOn)
            return;
        world.Until(() => world.Logged.Any(static line => line.Contains("quick.quickPreview"))); // without a hand
    }

    [Fact]
    public void Who_goes_home_ends_the_loop()
    {
        var loop = new AutoPlayOption
        {
            AutoLoopState = eAutoLoopState.SETTED,
            CurrentPlayCount = 1,
            SettedLoopCount = 3,
        };
        world
            .Open(ResultWorld.PlayOf(Quick_Normal, StageClearSceneParam.Song, loop: loop))
            .Until(() => world.Page is UserStatusPage);
        world.Config.m_Scene!.OpenScene(GameDefine.ENUM_SCENE_MAIN);
        world.Until(static () => SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_MAIN);
        double end = Orrik.Host.Clock.Time + 10;
        world.Until(() => Orrik.Host.Clock.Time > end);
        Assert.DoesNotContain(world.Logged, static line => line.Contains("quick.quickPreview"));
    }
}
