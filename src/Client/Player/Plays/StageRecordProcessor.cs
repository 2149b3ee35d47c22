using Velmora.Data;

namespace Velmora;

/// <summary>
/// Creates the new record of a stage from the existing one and a play. The best results never get worse.
/// </summary>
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
            _ => null, // The other modes have no records.
        };
        stageGoalChecker = new(play, stage, play.Deck, judgmentProc);
    }

    /// <summary>Whether the play has beaten the best score.</summary>
    public bool IsNewRecord { get; private set; }

    int ClearType => PlayRecordRules.GetClearType(play.GoodCount, play.BreakCount);

    /// <summary>Returns whether the play has achieved the first goal of the stage.</summary>
    public bool CheckStageClear() => stageGoalChecker.CheckStageClear(all: false);

    /// <summary>Counts a clear of the stage. Rank play has no such count.</summary>
    public void UpdateClearCount()
    {
        if (newStageRecord is not (null or RankStageRecord))
            newStageRecord.ClearCount++;
    }

    /// <summary>Updates the best score, clear type and class.</summary>
    /// <param name="newClass">Class of the play, or <see cref="ClassType.MaxClassType"/> if it has none.</param>
    public void UpdateStageRecord(ClassType newClass)
    {
        UpdateHighScore();
        if (newClass == ClassType.MaxClassType || newStageRecord is not (QuickStageRecord or StageRecord))
            return;
        int bestClass = Math.Max((int)newStageRecord.Class, (int)newClass);
        newStageRecord.Class = (ClassType)Math.Clamp(bestClass, (int)ClassType.ClassC, (int)ClassType.ClassSS);
    }

    /// <summary>
    /// Updates the record of an adventure stage and returns the clear type of the play. Auto-play only changes whether
    /// the stage is cleared and the health of the boss.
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
        record.ClearYN |= clear;
        record.PrevHp = prevHp;
        record.RemainHp = remainHp;
        return ClearType;
    }

    /// <summary>Returns the new record, or null if the mode has no records.</summary>
    public IGameRecord? ExportStageRecord() => newStageRecord;

    void UpdateHighScore()
    {
        IsNewRecord |= newStageRecord?.UpdateBest(play.Score, ClearType) == true;
        play.IsHighScore = IsNewRecord;
    }
}
