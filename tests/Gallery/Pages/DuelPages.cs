using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>
/// Base class of pages that show a screen of the contests. Before it opens, they load what the lobby would have loaded.
/// </summary>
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

/// <summary>The tab with the player's rivals.</summary>
sealed class DuelsPage() : ContestScenePage(GameDefine.ENUM_SCENE_PVP);

/// <summary>The tab with the players who have attacked the player.</summary>
sealed class RevengePage() : ContestScenePage(GameDefine.ENUM_SCENE_PVP, tab: 1);

sealed class DuelRankingPage() : ContestScenePage(GameDefine.ENUM_SCENE_PVP, tab: 2);

/// <summary>The songs with which the player prepares for duels.</summary>
sealed class RehearsalPage() : ContestScenePage(GameDefine.ENUM_SCENE_PVP_REHEARSAL);

/// <summary>
/// Base class of pages that show a popup of the contests. Before it opens, they load what the lobby would have loaded.
/// </summary>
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

/// <summary>The player's own records, against which others play.</summary>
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
                    play.Difficulty = StageDifficulty.SD_EASY; // The popup opens with this tab.
                WebRequest2.UI.OpenPopup(
                    nameof(GhostPVPSongRecordPopup),
                    new GhostPVPSongRecordPopupParam { RecordList = plays }
                );
            })
    );

/// <summary>The introduction of both leaders before a duel.</summary>
sealed class VersusPage()
    : PopupPage(
        nameof(GhostPVPIngameIntroPopup),
        static () =>
            new GhostPVPIngameIntroPopupParam { MyLeaderCharacter = GetStar(1), OpponentLeaderCharacter = GetStar(352) }
    )
{
    protected internal override double SecondsBeforeScreenshot => 1.5;
}

/// <summary>The page with the score that can follow the result of a duel.</summary>
sealed class DuelScorePage : Page
{
    readonly SampleGame game = new();
    readonly GhostPVPStatusPage page = new();

    protected override void Build() => Object.With(new NightSky(), page);

    protected override void Started() =>
        page.Initialize(new GhostPVPStatusPageInitData(null!) { TotalScore = 842_190 });

    protected override void Destroyed() => game.Dispose();
}
