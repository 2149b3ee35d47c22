using Velmora.Data;

namespace Velmora;

/// <summary>A song that a contest asks for; to clear it is all it wants.</summary>
public abstract class ContestStageBase : ICommonStageBase
{
    public int StageId { get; init; }
    public int Sequence { get; init; }
    public SongBase? Song { get; init; }

    /// <summary>Null until the player has chosen a difficulty, and where the song has no such chart.</summary>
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

/// <summary>A duel or a rehearsal. The player has to play it herself.</summary>
public sealed class GhostPVPUserStage(bool isCleared) : CommonUserStage
{
    public override bool IsCleared => isCleared;
    public override bool IsAutoplayEnabled => false;
}

/// <summary>The song of a day. The game plays only what the player has played without a break.</summary>
public sealed class RankUserStage : CommonUserStage
{
    public override bool IsCleared => Record is { Score: > 0 };
    public override bool IsAutoplayEnabled => Record is { ClearType: >= PlayRecordRules.FullCombo };
}
