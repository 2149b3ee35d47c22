using Velmora.Data;

namespace Velmora;

/// <summary>A song of a contest. The only goal is to clear it.</summary>
public abstract class ContestStageBase : ICommonStageBase
{
    public int StageId { get; init; }
    public int Sequence { get; init; }
    public SongBase? Song { get; init; }

    /// <summary>
    /// The chart to play. Null until the player has selected a difficulty, or if the song has no chart of that
    /// difficulty.
    /// </summary>
    public SongPatternBase? CurrentPattern { get; set; }

    public StageGoal[] Goals => field ??= [new(StageGoal.StageGoalType.GL_CLEAR, 0)];
    public int SongId => Song?.SongId ?? 0;
    public StageDifficulty Difficulty => CurrentPattern?.Difficulty ?? StageDifficulty.SD_NONE;
    public int Level => CurrentPattern?.Level ?? 0;
    public HandicapType HandicapType => default;
    public string Comment => "";
}

public sealed class GhostPVPStageBase : ContestStageBase;

public sealed class RankStageBase : ContestStageBase;

/// <summary>The player's record for a duel or a rehearsal, which cannot be played automatically.</summary>
public sealed class GhostPVPUserStage(bool isCleared) : CommonUserStage
{
    public override bool IsCleared => isCleared;
    public override bool IsAutoplayEnabled => false;
}

/// <summary>
/// The player's record for the song of a day in rank play. After a full combo it can be played automatically.
/// </summary>
public sealed class RankUserStage : CommonUserStage
{
    public override bool IsCleared => Record is { Score: > 0 };
    public override bool IsAutoplayEnabled => Record is { ClearType: >= PlayRecordRules.FullCombo };
}
