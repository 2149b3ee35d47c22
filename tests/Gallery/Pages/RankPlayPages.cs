using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>The screen of rank play with the songs of the week.</summary>
sealed class RankPlayPage() : ContestScenePage(GameDefine.ENUM_SCENE_GP_RANK_PLAY)
{
    protected internal override double SecondsBeforeScreenshot => 5;
}

/// <summary>The animation with which the songs of the week appear.</summary>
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

/// <summary>The ranking of the week.</summary>
sealed class RankBoardPage()
    : ContestPopupPage(
        nameof(RankBoardPopup),
        static () => new RankBoardPopupParam { MyDifficulty = StageDifficulty.SD_HARD }
    );

/// <summary>The decks with which a player of the ranking has played.</summary>
sealed class RankDecksPage()
    : ContestPopupPage(
        nameof(RankUserDeckPopup),
        static () => new RankUserDeckPopupParam { Guid = VL2Util.userDataManager!.User.Guid }
    )
{
    protected internal override double SecondsBeforeScreenshot => 3;
}

/// <summary>The large card of a star in another player's deck.</summary>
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

/// <summary>
/// Base class of pages that show a screen of live duels. The game has no connection to a duel server here, so the
/// messages about that are removed.
/// </summary>
abstract class LivePage(int scene) : ContestScenePage(scene)
{
    protected override void Frame()
    {
        foreach (var message in WidgetScreen.Inst.CameraTrans.FindAllInChildren<NewCommonPopup>())
            message.Object.Destroy();
    }
}

/// <summary>The screen that searches for an opponent.</summary>
sealed class LiveDuelPage() : LivePage(GameDefine.ENUM_SCENE_LIVE_PVP);

/// <summary>The room in which both players get ready.</summary>
sealed class LiveRoomPage() : LivePage(GameDefine.ENUM_SCENE_LIVE_PVP_ROOM);

/// <summary>The songs of the week. The one in the middle isn't open yet.</summary>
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
