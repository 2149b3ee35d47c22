using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// What a play brought, as popups that wait for each other.
partial class StageClearSceneConfig
{
    /// <summary>Popups close by themselves after so many seconds; 0 for never.</summary>
    double popupCloseWaitTime;

    static IWebUI UI => WebRequest2.UI;

    MainQuestResultPopupSequenceProcessor UnlockPopups =>
        new(InitData.Tables.MenuContentsLoader) { CloseAfterSeconds = popupCloseWaitTime };

    public void ShowRewardPopup()
    {
        if (InitData.Play.RewardList == null || MakeRewardDataList() is [] && InitData.Play.Gold < 1)
            return;
        Queue(
            nameof(StageClearRewardPopup),
            new StageClearRewardPopupParam
            {
                GoldBuffedPercent = InitData.GetCostumeBonus(CostumeBuffType.IncreaseGold),
                Gold = InitData.Play.Gold,
                RewardList = MakeRewardDataList(),
            }
        );
    }

    public void ShowSuddenMissionPopup()
    {
        if (InitData.Play.SuddenMissionId <= 0)
            return;
        foreach (var reward in InitData.Play.SuddenMissionRewards)
            UI.QueuePopup(
                "ChallengeRewardPopup",
                new ChallengeRewardPopupParam { MissionId = InitData.Play.SuddenMissionId, Reward = reward }
            );
    }

    public void ShowAutoPlayOpenedPopup()
    {
        if (InitData.Play.IsNewOpenedAutoPlay)
            UI.QueueMessage("UNLOCK_AUTOPLAY", seconds: popupCloseWaitTime);
    }

    public void ShowZeroClearWarningPopup()
    {
        if (InitData.StageKey.StageMode == StageModeType.GhostPvp && InitData.Play.TotalScore == 0)
            UI.QueueMessage("GHOSTPVP_POPUP_ZERO_SCORE_WARNING");
    }

    public void ShowLevelUpPopup(int newLevel) =>
        UI.QueuePopup("LevelUpPopup", new LevelUpPopupParam { Level = newLevel });

    public void ShowMenuContentsUnlockPopup() => UnlockPopups.ShowMenuContentsUnlockPopup();

    public void ShowSongUnlockPopup() => UnlockPopups.ShowSongUnlockPopup();

    public void ShowRankUpPopup()
    {
        if (
            InitData.StageKey.StageMode == StageModeType.Rank
            && InitData.Play.RankUpResult is { } rank
            && rank.NewRank < rank.PrevRank
        )
            UI.QueuePopup(
                "RankUpPopup",
                new RankUpPopupParam
                {
                    RankNumber = rank.NewRank,
                    TotalScore = InitData.Player.RankPlayManager.GetTotalScore(),
                }
            );
    }

    public void ShowPVPRankUpPopup()
    {
        if (
            InitData.StageKey.StageMode == StageModeType.GhostPvp
            && InitData.Play.PvpRankupResult is { } rank
            && rank.PrevRankGrade < rank.NewRankGrade
        )
            UI.QueuePopup(
                "GhostPVPRankUpPopup",
                new GhostPVPRankUpPopupParam
                {
                    PreviousRankingGrade = rank.PrevRankGrade,
                    NewRankingGrade = rank.NewRankGrade,
                }
            );
    }

    public void ShowStoryEpisodeUnlockPopup()
    {
        if (UnlockStoryEpisodeIndicesState.Instance.TakeNewEpisode(InitData.Player.MainQuestManager) is { } first)
            Queue(nameof(MainQuestEpisodeUnlockPopup), new MainQuestEpisodeUnlockPopupParam { UnlockedData = first });
    }

    /// <summary>
    /// Not after every play of a song whose missions were all done before: nothing new has come then.
    /// </summary>
    public void ShowMissionInfoPopup()
    {
        if (
            InitData.Play.QuickMissionProcessResult is { } result
            && (
                result.NewProcess.Count > 0
                || result.NewComplete.Count > 0
                || result is { NewAllComplete: true, PrevAllComplete: false }
            )
        )
            Queue(
                "NewMissionStatusPopup",
                new NewMissionStatusPopupParam
                {
                    SongId = InitData.CurrentStageBase.SongId,
                    MissionResult = result,
                    ShowFullCloseButton = true,
                }
            );
    }

    /// <summary>Up to the first event that has no more steps.</summary>
    public void ShowPlayEventResultPopup()
    {
        foreach (
            var results in (InitData.Play.PlayEventResultProc ?? []).TakeWhile(static result =>
                result.BeforeNextStep != null
            )
        )
            Queue(
                "PlayEventResultPopup",
                new PlayEventResultPopupParam { PlayEventResultProc = results, ClearClass = InitData.Play.Class }
            );
    }

    void Queue(string popup, PopupParam param) => UI.QueuePopup(popup, param, seconds: popupCloseWaitTime);

    /// <summary>All but what has a popup of its own, or none.</summary>
    internal List<RewardData> MakeRewardDataList()
    {
        List<RewardData> list = [];
        foreach (var reward in InitData.Play.RewardList ?? [])
        {
            if (reward.Type is RewardType.RT_EXP or RewardType.RT_SONG or RewardType.RT_CONTENTS)
                continue;
            if (reward.Type == RewardType.RT_NONE || !Enum.IsDefined(reward.Type))
                Debug.LogWarning($"A reward of the unknown kind {reward.Type} is left out.");
            else
                list.Add(VL2Util.MakeRewardData(reward));
        }
        return list;
    }
}
