using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>The songs of the week.</summary>
sealed class RankPlayPage() : ContestScenePage(GameDefine.ENUM_SCENE_GP_RANK_PLAY)
{
    protected internal override double SecondsBeforeScreenshot => 5;
}

/// <summary>The same while they fly in.</summary>
sealed class RankPlayStartPage() : ContestPopupPage(nameof(RankPlaySceneStartEffectPopup))
{
    protected internal override double SecondsBeforeScreenshot => 1.1;
}

sealed class RankDifficultyPage()
    : ContestPopupPage(
        nameof(RankPatternSelectPopup),
        static () => new RankPatternSelectPopupParam { SongIds = [1, 2, 3, 4, 5] }
    );

sealed class RankClosedPage() : ContestPopupPage(nameof(RankPlayDeterminePopup));

sealed class RankRewardsPage() : ContestPopupPage(nameof(RankRewardListPopup));

sealed class NewRankPage()
    : ContestPopupPage(
        nameof(RankUpPopup),
        static () => new RankUpPopupParam { RankNumber = 21, TotalScore = 2_760_910 }
    );

sealed class RankWeekPage()
    : ContestPopupPage(
        nameof(RankGetRewardPopup),
        static () =>
            new RankGetRewardPopupParam
            {
                RankRewardData = new GetRankRewardResponse
                {
                    Ranking = 7,
                    RewardList =
                    [
                        CreateReward(RewardType.RT_PRISMPOINT, 200),
                        CreateReward(RewardType.RT_GOLD, 20_000),
                    ],
                },
            }
    )
{
    static Reward CreateReward(RewardType type, int amount) =>
        new(VL2Util.tableDataManager!.AssetLoader, type, 0, amount);
}

/// <summary>Who leads the week, and her decks.</summary>
sealed class RankBoardPage()
    : ContestPopupPage(
        nameof(RankBoardPopup),
        static () => new RankBoardPopupParam { MyDifficulty = StageDifficulty.SD_HARD }
    );

sealed class RankDecksPage()
    : ContestPopupPage(
        nameof(RankUserDeckPopup),
        static () => new RankUserDeckPopupParam { Guid = VL2Util.userDataManager!.User.Guid }
    )
{
    protected internal override double SecondsBeforeScreenshot => 3;
}

/// <summary>A star of such a deck in large.</summary>
sealed class RankDeckStarPage : Page
{
    readonly SampleGame game = new();
    readonly RankUserDeckPopupDeckView view = new(StatType.SlideNote);

    protected override void Build()
    {
        view.Show(game.CreateStar(3, grade: 6, level: 60), isLeader: true);
        Object.With(new NightSky(), view);
    }

    protected override void Destroyed() => game.Dispose();
}

/// <summary>Before a live duel. There is nobody to connect to, and what says so would cover it.</summary>
abstract class LivePage(int scene) : ContestScenePage(scene)
{
    protected override void Frame()
    {
        foreach (var message in WidgetScreen.Inst.CameraTrans.FindAllInChildren<NewCommonPopup>())
            message.Object.Destroy();
    }
}

/// <summary>Somebody waits for a rival, and gets ready.</summary>
sealed class LiveDuelPage() : LivePage(GameDefine.ENUM_SCENE_LIVE_PVP);

sealed class LiveRoomPage() : LivePage(GameDefine.ENUM_SCENE_LIVE_PVP_ROOM);

/// <summary>The songs of the week with one in the middle whose day has not come.</summary>
sealed class RankPlayLockedSongPage() : ContestScenePage(GameDefine.ENUM_SCENE_GP_RANK_PLAY)
{
    const double DelaySeconds = 4;

    readonly double startTime = Clock.Time;
    bool isMoved;

    protected internal override double SecondsBeforeScreenshot => 7;

    protected override void Frame()
    {
        base.Frame();
        if (isMoved || Clock.Time - startTime < DelaySeconds)
            return;
        isMoved = true;
        WidgetScreen.Inst.CameraTrans.Parent!.FindAllInChildren<RankSongListItemSlot>()[^2].OnCenter();
    }
}
