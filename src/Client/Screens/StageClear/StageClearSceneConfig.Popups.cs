using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// Popups about the results of the play. Each one opens when the one before it has closed.
partial class StageClearSceneConfig
{
    /// <summary>Seconds after which the popups close by themselves, or 0 if they stay open.</summary>
    double popupCloseWaitTime;

    static IWebUI UI => WebRequest2.UI;

    MainQuestResultPopupSequenceProcessor UnlockPopups =>
        new(InitData.Tables.MenuContentsLoader) { CloseAfterSeconds = popupCloseWaitTime };

    public void ShowRewardPopup()
    {
        if (InitData.Play.RewardList == null || (MakeRewardDataList() is [] && InitData.Play.Gold < 1))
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
    /// Shows the missions of the song if the play has changed something about them. The server reports that all of them
    /// are complete after every play, so this alone is not a change.
    /// </summary>
    public void ShowMissionInfoPopup()
    {
        if (InitData.Play.QuickMissionProcessResult is not { } result)
            return;
        bool hasChanged =
            result.NewProcess.Count > 0
            || result.NewComplete.Count > 0
            || result is { NewAllComplete: true, PrevAllComplete: false };
        if (hasChanged)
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

    /// <summary>Shows the results of all events that count the play, up to the first one without a next step.</summary>
    public void ShowPlayEventResultPopup()
    {
        var results = InitData.Play.PlayEventResultProc ?? [];
        foreach (var result in results.TakeWhile(static result => result.BeforeNextStep != null))
            Queue(
                "PlayEventResultPopup",
                new PlayEventResultPopupParam { PlayEventResultProc = result, ClearClass = InitData.Play.Class }
            );
    }

    /// <summary>Queues a popup that closes by itself during an auto-play loop.</summary>
    void Queue(string popup, PopupParam param) => UI.QueuePopup(popup, param, seconds: popupCloseWaitTime);

    /// <summary>
    /// Returns the rewards of the play, except for experience, songs and unlocked features, which are shown elsewhere.
    /// </summary>
    internal List<RewardData> MakeRewardDataList()
    {
        List<RewardData> list = [];
        foreach (var reward in InitData.Play.RewardList ?? [])
        {
            if (reward.Type is RewardType.RT_EXP or RewardType.RT_SONG or RewardType.RT_CONTENTS)
                continue;
            if (reward.Type == RewardType.RT_NONE || !Enum.IsDefined(reward.Type))
                Debug.LogWarning(
                    $"The result leaves out a reward of the unknown type {reward.Type}. Correct the reply of the server."
                );
            else
                list.Add(VL2Util.MakeRewardData(reward));
        }
        return list;
    }
}
