namespace Velmora;

/// <summary>Decides when an effect is seen; its partner holds what shows it. Without one nothing is shown.</summary>
public abstract class FXFeature<TFx>(VLProgram program) : VLProgramFeatureBase(program)
    where TFx : class
{
    protected TFx? fx => (uiFeature as IFXHolder<TFx>)?.fx;

    /// <summary>A contest with another player's score, not its rehearsal.</summary>
    protected bool IsContest =>
        program.StageMode == Data.StageModeType.GhostPvp && program.m_InGameMode != eInGameMode.GhostPvp_Rehearsal;
}

public interface IFXHolder<out TFx>
{
    TFx fx { get; }
}

/// <summary>The partner of an effect's rules.</summary>
public abstract class FXRendererFeature<TFeature, TFx>(TFx fx) : VLUIFeatureBase<TFeature>, IFXHolder<TFx>
    where TFeature : IVLProgramFeature
{
    public TFx fx { get; } = fx;
}
