using Velmora.Data;

namespace Velmora;

// What the server says of a duel.
partial class InGameSceneConfig
{
    void ResGhostPVPResult(PvpResultResponse result) => TakeDuel(result, isRevenge: false);

    void ResGhostPVPRevengeResult(PvpResultResponse result) => TakeDuel(result, isRevenge: true);

    void ResGhostPVPResultFail(PvpResultFailResponse result) => TakeLostDuel(result, isRevenge: false);

    void ResGhostPVPRevengeResultFail(PvpResultFailResponse result) => TakeLostDuel(result, isRevenge: true);

    void TakeDuel(PvpResultResponse result, bool isRevenge)
    {
        (LD.m_InGameData.IsPvpRevenge, LD.m_InGameData.IsGameOver) = (isRevenge, false);
        var reward = Learn();
        reward.ProcessGhostPVPStageReward(result);
        var ranks = CompareRatings(result);
        InitData.UserQuestMapper.CheckQuest(LD);
        bool win = LD.Score >= (InitData.UserGhostPVPMapper.GetSelectedMatchItem()?.OpponentScore ?? 0);
        InitData.UserQuestMapper.CheckQuest(Deeds.EndDuel(win, isRevenge));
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

    /// <summary>Given up, or without HP: only the ratings change.</summary>
    void TakeLostDuel(PvpResultFailResponse result, bool isRevenge)
    {
        (LD.m_InGameData.IsPvpRevenge, LD.m_InGameData.IsGameOver) = (isRevenge, true);
        ShowResult(
            new(InitData, LD, judgmentProc)
            {
                MultiTemplateIndex = StageClearSceneParam.Duel,
                Win = false,
                ChangedUserExp = nothingLearned,
                PvpRankupResult = CompareRatings(result),
            }
        );
    }

    PVPRankUpResult? CompareRatings(PvpResultFailResponse result)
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
