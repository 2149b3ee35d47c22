/*
 * Plays contests and quests for tests by reporting a finished result and applying the reply to the
 * client's managers. Play starts a play and builds its PlayedStage, which the callers send with
 * the request of their mode. Finished duels and revenges share ApplyDuelResult, whereas abandoned
 * duels, failed rank plays and rehearsals only require a reply without error codes. Where quests
 * are checked, this comes after the reply has been received, and they are given the same kind of
 * result object that describes the play.
 */
using System.Text.Json;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Tests;

// Plays duels, rehearsals, rank play and quests with the same requests as their screens.
partial class AccountGame
{
    public void PlayDuel(GhostPvpMatchListData rival, int score)
    {
        var play = Play(Player.GhostPVPManager.GetStageData(rival.StageId)!, StageSubModeType.GhostPvp_Normal, score);
        var reply = Online.Send(request => request.pvpResult(play, play.CurrentStage.Sequence, clear: true, []))[
            WebProtocol.pvpResult
        ];
        ApplyDuelResult(play, reply, rival.PvpMatchListItem!);
    }

    public void PlayRevenge(GhostPvpDefenseListData rival, int score)
    {
        // The flag is set on a copy of the result, before it is sent. ApplyDuelResult later passes
        // it on to the quest event, which tells a revenge from a normal duel.
        var play = Play(
            Player.GhostPVPManager.GetStageData(rival.StageId)!,
            StageSubModeType.GhostPvp_Revenge,
            score
        ) with
        {
            IsPvpRevenge = true,
        };
        var reply = Online.Send(request => request.pvpRevengeResult(play, play.CurrentStage.Sequence, clear: true, []))[
            WebProtocol.pvpRevengeResult
        ];
        ApplyDuelResult(play, reply, rival.PvpDefenseListItem);
    }

    /// <summary>Loses a duel by ending it early. This changes only the ratings of the two players.</summary>
    public void AbandonDuel(GhostPvpMatchListData rival)
    {
        var play = Play(Player.GhostPVPManager.GetStageData(rival.StageId)!, StageSubModeType.GhostPvp_Normal, 0);
        Assert.Empty(Online.Send(request => request.pvpResultFail(play.CurrentStage.Sequence)).ErrorCodes);
    }

    public void FailRankPlay(int day)
    {
        // The request carries only the day, the difficulty and the autoplay flag. The result with
        // IsGameOver is for the quest check below.
        var play = Play(Player.RankPlayManager.GetStageData(day)!, StageSubModeType.Rank_Normal, 0) with
        {
            IsGameOver = true,
        };
        Assert.Empty(
            Online
                .Send(request =>
                    request.rankResultFail(day, GetDifficultyName(play.CurrentStage.Difficulty), autoPlay: false)
                )
                .ErrorCodes
        );
        Player.QuestManager.CheckQuest(play);
    }

    public void PlayRehearsal(int stageId, int score)
    {
        // GetStageData takes no difficulty, so it has to be selected before the stage is fetched.
        Player.GhostPVPManager.SelectRehearsalStageDifficulty(stageId, StageDifficulty.SD_NORMAL);
        var stage = Player.GhostPVPManager.GetStageData(stageId)!;
        var play = Play(stage, StageSubModeType.GhostPvp_Rehearsal, score);
        // Nothing from the reply is applied to the player: no rewards, records or quests follow a
        // rehearsal here.
        Assert.Empty(
            Online
                .Send(request =>
                    request.rehearsalResult(
                        play,
                        stage.StageBase.Sequence,
                        GetDifficultyName(stage.StageBase.Difficulty),
                        clear: true,
                        []
                    )
                )
                .ErrorCodes
        );
    }

    public void PlayRank(int day, int score)
    {
        Player.RankPlayManager.SelectDifficulty(StageDifficulty.SD_EASY);
        var stage = Player.RankPlayManager.GetStageData(day)!;
        var play = Play(stage, StageSubModeType.Rank_Normal, score);
        // The request also asks for the player's rank, but only the reply to rankResult is read.
        var result = Json.Read<RankResultResponse>(
            Online.Send(request =>
                request
                    .rankResult(
                        play,
                        day,
                        GetDifficultyName(stage.StageBase.Difficulty),
                        clear: true,
                        autoPlay: false,
                        []
                    )
                    .getMyRank()
            )[WebProtocol.rankResult]
        )!;

        // The new record is derived from this play and the stored stage. Both updates have to run
        // before the export, whose result then goes to RankPlayManager.
        var record = new StageRecordProcessor(play, stage.UserStage, play.Judgments);
        record.UpdateClearCount();
        record.UpdateStageRecord(ClassType.MaxClassType);
        Player.RankPlayManager.UpdateStageRecord(record.ExportStageRecord()!, calculateClearCount: true);
        new RewardProcessor(Player.CharacterManager, play.Deck, Player.User).ProcessRankStageReward(result);
        Player.QuestManager.CheckQuest(play);
        // The total is read after UpdateStageRecord, so that the weekly quest sees the score with
        // this play's record in place.
        Player.QuestManager.CheckQuest(QuestEvents.WeeklyScoreReached(Player.RankPlayManager.GetTotalScore()));
    }

    /// <summary>
    /// Completes a quest, including its song if it has one. Returns whether the server has accepted it.
    /// </summary>
    public bool CompleteQuest(int quest)
    {
        // Stays set while the request is sent and the reply is processed, and is cleared again for
        // accepted and refused quests alike.
        Online.UI.IsStoryRunning = true;
        var reply = Json.Read<MainQuestResultResponse>(
            Online.Send(request => request.mainQuestResult(quest))[WebProtocol.mainQuestResult]
        )!;
        new MainQuestResultProcessor(reply, Player.User, Player.UnlockManager).Process();
        // Only an accepted quest of type INGAME has a song to count. Its result, with a score of
        // 50,000, isn't sent to the server but only given to the quest check.
        if (
            reply.Status
            && Player.MainQuestManager.GetMainQuestData(quest).MainQuestBase.MainQuestType == MainQuestType.INGAME
        )
            Player.QuestManager.CheckQuest(
                CreateResult(Player.MainQuestManager.GetStageData(quest)!, StageModeType.MainQuest, 50_000)
            );
        Online.UI.IsStoryRunning = false;
        return reply.Status;
    }

    /// <summary>Starts a play and returns a result with this score for it.</summary>
    PlayedStage Play(StageData stage, StageSubModeType kind, int score)
    {
        StartPlay(stage, StageModeConverter.ToStageModeType(kind), kind);
        // The counts in the result fit together: 25 + 10 + 2 notes without a break make the combo
        // of 37.
        return CreateResult(stage, StageModeConverter.ToStageModeType(kind), score);
    }

    /// <summary>Creates the result of a play. It has so few notes that it is valid for each chart.</summary>
    PlayedStage CreateResult(StageData stage, StageModeType mode, int score) =>
        new()
        {
            StageMode = mode,
            CurrentStage = stage.StageBase,
            Deck = [.. Player.DeckManager.GetDeck()],
            Score = score,
            AwesomePerfectCount = 25,
            AwesomeCount = 10,
            GoodCount = 2,
            BreakCount = 0,
            MaxCombo = 37,
        };

    void ApplyDuelResult(PlayedStage play, JsonElement reply, IPvpMatchListItem rival)
    {
        new RewardProcessor(Player.CharacterManager, play.Deck, Player.User).ProcessGhostPVPStageReward(
            Json.Read<PvpResultResponse>(reply)!
        );
        Player.QuestManager.CheckQuest(play);
        // A tie counts as a win: 5,000 points against 5,000 give isWon true.
        Player.QuestManager.CheckQuest(
            QuestEvents.DuelCompleted(isWon: play.Score >= rival.OpponentScore, play.IsPvpRevenge)
        );
    }
}
