using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>A screen of the contests, after what the lobby asks first.</summary>
abstract class ContestScenePage(int scene, int tab = 0) : ScenePage(scene)
{
    protected override void Started()
    {
        LoadContests();
        GameStateManager.Instance.Bubble(new GhostPVPSceneState { LastTabIndex = tab });
        GameStateManager.Instance.Bubble(new RehearsalFromMainLobbyState { FromMainLobby = true });
        base.Started();
    }

    internal static void LoadContests() =>
        new WebRequest2().getRankStatus().getMyRank().getPvpInfo().getRehearsalInfo().getMyPvpRanking().Request();
}

/// <summary>The player's rivals, those who attacked her, and where she stands.</summary>
sealed class DuelsPage() : ContestScenePage(GameDefine.ENUM_SCENE_PVP);

sealed class RevengePage() : ContestScenePage(GameDefine.ENUM_SCENE_PVP, tab: 1);

sealed class DuelRankingPage() : ContestScenePage(GameDefine.ENUM_SCENE_PVP, tab: 2);

/// <summary>The songs to warm up.</summary>
sealed class RehearsalPage() : ContestScenePage(GameDefine.ENUM_SCENE_PVP_REHEARSAL);

/// <summary>A popup of the contests, after the same.</summary>
abstract class ContestPopupPage(string popupClass, Func<PopupParam?>? param = null)
    : PopupPage(
        popupClass,
        () =>
        {
            ContestScenePage.LoadContests();
            return param?.Invoke();
        }
    );

sealed class DuelDifficultyPage()
    : ContestPopupPage(
        nameof(GhostPVPSongDifficultySelectPopup),
        static () => new GhostPVPSongDifficultySelectPopupParam()
    );

sealed class DuelTiersPage()
    : ContestPopupPage(
        nameof(GhostPVPRankDetailPopup),
        static () => new GhostPVPRankDetailPopupParam { MyRankingGrade = 3 }
    );

sealed class DuelRewardsPage() : ContestPopupPage(nameof(GhostPVPRewardListPopup));

sealed class DuelsClosedPage() : ContestPopupPage(nameof(GhostPVPDeterminePopup));

sealed class DuelWeekPage()
    : ContestPopupPage(
        nameof(GhostPVPGetRewardPopup),
        static () =>
            new GhostPVPGetRewardPopupParam
            {
                LastRanking = 38,
                LastRankingGrade = 3,
                Reward = VL2Util.tableDataManager!.GhostPVPManager.GetRewardByTier(3),
            }
    );

sealed class NewTierPage()
    : ContestPopupPage(
        nameof(GhostPVPRankUpPopup),
        static () => new GhostPVPRankUpPopupParam { PreviousRankingGrade = 3, NewRankingGrade = 4 }
    );

/// <summary>What others meet.</summary>
sealed class DuelRecordsPage()
    : PopupPage(static () =>
        new WebRequest2()
            .getPvpPlayList()
            .Request(static reply =>
            {
                var plays = WebResponseProcessor
                    .FindResult<GetPvpPlayListResponse>(WebProtocol.getPvpPlayList, reply)!
                    .PlayList!;
                foreach (var play in plays)
                    play.Difficulty = StageDifficulty.SD_EASY; // the first tab
                WebRequest2.UI.OpenPopup(
                    nameof(GhostPVPSongRecordPopup),
                    new GhostPVPSongRecordPopupParam { RecordList = plays }
                );
            })
    );

/// <summary>Both leaders before a duel.</summary>
sealed class VersusPage()
    : PopupPage(
        nameof(GhostPVPIngameIntroPopup),
        static () =>
            new GhostPVPIngameIntroPopupParam { MyLeaderCharacter = GetStar(1), OpponentLeaderCharacter = GetStar(352) }
    )
{
    protected internal override double SecondsBeforeScreenshot => 1.5;
}

/// <summary>What a duel's result may add.</summary>
sealed class DuelScorePage : Page
{
    readonly SampleGame game = new();
    readonly GhostPVPStatusPage page = new();

    protected override void Build() => Object.With(new NightSky(), page);

    protected override void Started() =>
        page.Initialize(new GhostPVPStatusPageInitData(null!) { TotalScore = 842_190 });

    protected override void Destroyed() => game.Dispose();
}
