using Velmora.Data;

namespace Velmora;

/// <summary>Builds a stage's new best record from the old one and a play. What was best before only rises.</summary>
public sealed class StageRecordProcessor
{
    readonly IPlayedStage play;
    readonly StageGoalChecker stageGoalChecker;
    readonly GameStageRecord? newStageRecord;

    public StageRecordProcessor(IPlayedStage play, ICommonUserStage userStage, JudgmentResultProcessor judgmentProc)
    {
        this.play = play;
        var stage = play.CurrentStage;
        newStageRecord = play.StageMode switch
        {
            StageModeType.Quick => new QuickStageRecord(userStage.Record)
            {
                SongId = stage.SongId,
                Difficulty = stage.Difficulty,
            },
            StageModeType.Rank => new RankStageRecord(userStage.Record) { Sequence = userStage.StageId },
            StageModeType.MainQuest => new StageRecord(userStage.Record) { StageId = stage.StageId },
            StageModeType.Adventure => new AdventureStageRecord(userStage.Record)
            {
                SeasonId = stage.Sequence,
                StageId = stage.StageId,
            },
            _ => null, // the others keep none
        };
        stageGoalChecker = new(play, stage, play.Deck, judgmentProc);
    }

    /// <summary>The play beat the best score.</summary>
    public bool IsNewRecord { get; private set; }

    int ClearType => PlayRecordRules.GetClearType(play.GoodCount, play.BreakCount);

    /// <summary>The first goal was met.</summary>
    public bool CheckStageClear() => stageGoalChecker.CheckStageClear(all: false);

    /// <summary>Rank play doesn't count how often.</summary>
    public void UpdateClearCount()
    {
        if (newStageRecord is not (null or RankStageRecord))
            newStageRecord.ClearCount++;
    }

    /// <param name="newClass"><see cref="ClassType.MaxClassType"/> when the play has none.</param>
    public void UpdateStageRecord(ClassType newClass)
    {
        UpdateHighScore();
        if (newClass != ClassType.MaxClassType && newStageRecord is QuickStageRecord or StageRecord)
            newStageRecord.Class = (ClassType)
                Math.Clamp(
                    Math.Max((int)newStageRecord.Class, (int)newClass),
                    (int)ClassType.ClassC,
                    (int)ClassType.ClassSS
                );
    }

    /// <summary>
    /// Answers the play's own clear type. When the game played by itself, only the boss remembers it.
    /// </summary>
    public int UpdateAdventureStageRecord(int starCount, bool clear, int prevHp, int remainHp, bool isAutoPlay)
    {
        if (newStageRecord is not AdventureStageRecord record)
            return 0;
        if (!isAutoPlay)
        {
            UpdateHighScore();
            record.StarCount = Math.Max(starCount, record.StarCount);
        }
        (record.ClearYN, record.PrevHp, record.RemainHp) = (clear || record.ClearYN, prevHp, remainHp);
        return ClearType;
    }

    /// <summary>For the mode's manager to keep; null for a mode without records.</summary>
    public IGameRecord? ExportStageRecord() => newStageRecord;

    void UpdateHighScore()
    {
        IsNewRecord |= newStageRecord?.UpdateBest(play.Score, ClearType) == true;
        play.IsHighScore = IsNewRecord;
    }
}
