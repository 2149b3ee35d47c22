using Velmora.Data;

namespace Velmora;

// Processes the server's replies to the results of duels.
partial class InGameSceneConfig
{
    void ResGhostPVPResult(PvpResultResponse result) => ProcessDuelResult(result, isRevenge: false);

    void ResGhostPVPRevengeResult(PvpResultResponse result) => ProcessDuelResult(result, isRevenge: true);

    void ResGhostPVPResultFail(PvpResultFailResponse result) => ProcessLostDuelResult(result, isRevenge: false);

    void ResGhostPVPRevengeResultFail(PvpResultFailResponse result) => ProcessLostDuelResult(result, isRevenge: true);

    void ProcessDuelResult(PvpResultResponse result, bool isRevenge)
    {
        LD.m_InGameData.IsPvpRevenge = isRevenge;
        LD.m_InGameData.IsGameOver = false;
        var reward = CreateRewardProcessor();
        reward.ProcessGhostPVPStageReward(result);
        var ranks = ProcessRatings(result);
        InitData.UserQuestMapper.CheckQuest(LD);
        int opponentScore = InitData.UserGhostPVPMapper.GetSelectedMatchItem()?.OpponentScore ?? 0;
        bool win = LD.Score >= opponentScore;
        InitData.UserQuestMapper.CheckQuest(QuestEvents.DuelCompleted(win, isRevenge));
        ShowResult(
            new(InitData, LD, judgmentProc)
            {
                MultiTemplateIndex = StageClearSceneParam.Duel,
                Win = win,
                ChangedUserExp = reward.ResChangedUserExp,
                RewardList = result.RewardList,
                PvpRankupResult = ranks,
            }
        );
    }

    /// <summary>Processes a duel that the player gave up or lost without HP. Only the ratings change.</summary>
    void ProcessLostDuelResult(PvpResultFailResponse result, bool isRevenge)
    {
        LD.m_InGameData.IsPvpRevenge = isRevenge;
        LD.m_InGameData.IsGameOver = true;
        ShowResult(
            new(InitData, LD, judgmentProc)
            {
                MultiTemplateIndex = StageClearSceneParam.Duel,
                Win = false,
                ChangedUserExp = noUserExp,
                PvpRankupResult = ProcessRatings(result),
            }
        );
    }

    PVPRankUpResult? ProcessRatings(PvpResultFailResponse result)
    {
        var ranks = new PVPRankUpProcessor(InitData.UserGhostPVPMapper);
        ranks.ProcessRankUp(
            result.Elo,
            result.OpponentElo,
            result.PrevElo,
            result.PrevOpponentElo,
            result.Ranking,
            result.RankingGrade,
            result.OpponentRankingGrade
        );
        return ranks.Result;
    }
}
