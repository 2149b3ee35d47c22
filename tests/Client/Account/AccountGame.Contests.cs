using System.Text.Json;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Tests;

// Duels, rehearsals, rank play and the story's songs, as their screens begin and end them.
partial class AccountGame
{
    public void Duel(GhostPvpMatchListData rival, int score)
    {
        var play = Begin(Player.GhostPVPManager.GetStageData(rival.StageId)!, StageSubModeType.GhostPvp_Normal, score);
        var reply = Online.Ask(request => request.pvpResult(play, play.CurrentStage.Sequence, clear: true, []))[
            WebProtocol.pvpResult
        ];
        TakeDuel(play, reply, rival.PvpMatchListItem!);
    }

    public void TakeRevenge(GhostPvpDefenseListData rival, int score)
    {
        var play = Begin(
            Player.GhostPVPManager.GetStageData(rival.StageId)!,
            StageSubModeType.GhostPvp_Revenge,
            score
        ) with
        {
            IsPvpRevenge = true,
        };
        var reply = Online.Ask(request => request.pvpRevengeResult(play, play.CurrentStage.Sequence, clear: true, []))[
            WebProtocol.pvpRevengeResult
        ];
        TakeDuel(play, reply, rival.PvpDefenseListItem);
    }

    /// <summary>Only the ratings change.</summary>
    public void GiveUpDuel(GhostPvpMatchListData rival)
    {
        var play = Begin(Player.GhostPVPManager.GetStageData(rival.StageId)!, StageSubModeType.GhostPvp_Normal, 0);
        Assert.Empty(Online.Ask(request => request.pvpResultFail(play.CurrentStage.Sequence)).Refused);
    }

    public void GiveUpRank(int day)
    {
        var play = Begin(Player.RankPlayManager.GetStageData(day)!, StageSubModeType.Rank_Normal, 0) with
        {
            IsGameOver = true,
        };
        Assert.Empty(
            Online
                .Ask(request => request.rankResultFail(day, NameOf(play.CurrentStage.Difficulty), autoPlay: false))
                .Refused
        );
        Player.QuestManager.CheckQuest(play);
    }

    public void Rehearse(int stageId, int score)
    {
        Player.GhostPVPManager.SelectRehearsalStageDifficulty(stageId, StageDifficulty.SD_NORMAL);
        var stage = Player.GhostPVPManager.GetStageData(stageId)!;
        var play = Begin(stage, StageSubModeType.GhostPvp_Rehearsal, score);
        Assert.Empty(
            Online
                .Ask(request =>
                    request.rehearsalResult(
                        play,
                        stage.StageBase.Sequence,
                        NameOf(stage.StageBase.Difficulty),
                        clear: true,
                        []
                    )
                )
                .Refused
        );
    }

    public void PlayRank(int day, int score)
    {
        Player.RankPlayManager.SelectDifficulty(StageDifficulty.SD_EASY);
        var stage = Player.RankPlayManager.GetStageData(day)!;
        var play = Begin(stage, StageSubModeType.Rank_Normal, score);
        var result = Json.Read<RankResultResponse>(
            Online.Ask(request =>
                request
                    .rankResult(play, day, NameOf(stage.StageBase.Difficulty), clear: true, autoPlay: false, [])
                    .getMyRank()
            )[WebProtocol.rankResult]
        )!;

        var record = new StageRecordProcessor(play, stage.UserStage, play.Tally);
        record.UpdateClearCount();
        record.UpdateStageRecord(ClassType.MaxClassType);
        Player.RankPlayManager.UpdateStageRecord(record.ExportStageRecord()!, calculateClearCount: true);
        new RewardProcessor(Player.CharacterManager, play.Deck, Player.User).ProcessRankStageReward(result);
        Player.QuestManager.CheckQuest(play);
        Player.QuestManager.CheckQuest(Deeds.ScoreInWeek(Player.RankPlayManager.GetTotalScore()));
    }

    /// <summary>A quest, with its song where it has one. The player is in the story until it is over.</summary>
    public bool EndQuest(int quest)
    {
        Online.Front.IsStoryRunning = true;
        var reply = Json.Read<MainQuestResultResponse>(
            Online.Ask(request => request.mainQuestResult(quest))[WebProtocol.mainQuestResult]
        )!;
        new MainQuestResultProcessor(reply, Player.User, Player.UnlockManager).Process();
        if (
            reply.Status
            && Player.MainQuestManager.GetMainQuestData(quest).MainQuestBase.MainQuestType == MainQuestType.INGAME
        )
            Player.QuestManager.CheckQuest(
                Played(Player.MainQuestManager.GetStageData(quest)!, StageModeType.MainQuest, 50_000)
            );
        Online.Front.IsStoryRunning = false;
        return reply.Status;
    }

    PlayedStage Begin(StageData stage, StageSubModeType kind, int score)
    {
        Begin(stage, StageModeConverter.ToStageModeType(kind), kind);
        return Played(stage, StageModeConverter.ToStageModeType(kind), score);
    }

    /// <summary>A play of so few notes that any chart has them.</summary>
    PlayedStage Played(StageData stage, StageModeType mode, int score) =>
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

    void TakeDuel(PlayedStage play, JsonElement reply, IPvpMatchListItem rival)
    {
        new RewardProcessor(Player.CharacterManager, play.Deck, Player.User).ProcessGhostPVPStageReward(
            Json.Read<PvpResultResponse>(reply)!
        );
        Player.QuestManager.CheckQuest(play);
        Player.QuestManager.CheckQuest(Deeds.EndDuel(isWon: play.Score >= rival.OpponentScore, play.IsPvpRevenge));
    }
}
