namespace Velmora;

public enum StageState
{
    ST_LOCKED,
    ST_COMPLETED,
    ST_UNLOCKED,
}

/// <summary>How far the player has come with a stage.</summary>
public interface ICommonUserStage
{
    int StageId { get; }
    StageState State { get; }

    /// <summary>Null before the first clear.</summary>
    IGameRecord? Record { get; }

    bool IsCleared => Record is { ClearCount: > 0 };

    /// <summary>The game may play it for the player.</summary>
    bool IsAutoplayEnabled => false;

    /// <summary>What a play costs, in what its mode is paid with.</summary>
    int RequiredTicketCount { get; }
}

/// <summary>What the stages of all modes have in common.</summary>
public abstract class CommonUserStage : ICommonUserStage
{
    public int StageId { get; set; }
    public StageState State { get; set; }
    public IGameRecord? Record { get; set; }
    public virtual bool IsCleared => Record is { ClearCount: > 0 };
    public abstract bool IsAutoplayEnabled { get; }
    public virtual int RequiredTicketCount { get; set; }
}

/// <summary>A quest of the story: it costs nothing, and the player has to play it herself.</summary>
public sealed class UserStage : CommonUserStage
{
    public override bool IsAutoplayEnabled => false;
    public override int RequiredTicketCount => 0;
}
