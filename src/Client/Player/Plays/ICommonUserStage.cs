using Velmora.Data;

namespace Velmora;

/// <summary>The state of a song, a quest or a stage. Only quests of the story are ever completed.</summary>
public enum StageState
{
    ST_LOCKED,
    ST_COMPLETED,
    ST_UNLOCKED,
}

/// <summary>The player's progress on a stage.</summary>
public interface ICommonUserStage
{
    int StageId { get; }
    StageState State { get; }

    /// <summary>The best results on the stage, or null if there are none.</summary>
    IGameRecord? Record { get; }

    bool IsCleared => Record is { ClearCount: > 0 };

    /// <summary>Whether auto-play is available on this stage.</summary>
    bool IsAutoplayEnabled => false;

    /// <summary>Cost of a play in the currency of the mode, such as stamina.</summary>
    int RequiredTicketCount { get; }
}

/// <summary>Base class for the player's progress on the stages of any mode.</summary>
public abstract class CommonUserStage : ICommonUserStage
{
    public int StageId { get; set; }
    public StageState State { get; set; }
    public IGameRecord? Record { get; set; }
    public virtual bool IsCleared => Record is { ClearCount: > 0 };
    public abstract bool IsAutoplayEnabled { get; }
    public virtual int RequiredTicketCount { get; set; }
}

/// <summary>A stage of the story. It costs nothing and has no auto-play.</summary>
public sealed class UserStage : CommonUserStage
{
    public override bool IsAutoplayEnabled => false;
    public override int RequiredTicketCount => 0;
}
