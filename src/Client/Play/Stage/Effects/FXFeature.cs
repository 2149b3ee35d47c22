using Velmora.Data;

namespace Velmora;

/// <summary>
/// Base class of the rules that decide when a visual effect is shown. The effect itself belongs to the attached UI
/// feature; without one, nothing is shown.
/// </summary>
public abstract class FXFeature<TFx>(VLProgram program) : VLProgramFeatureBase(program)
    where TFx : class
{
    protected TFx? fx => (uiFeature as IFXHolder<TFx>)?.fx;

    /// <summary>Whether the player competes with another player's score. Rehearsals don't count.</summary>
    protected bool IsContest =>
        program.StageMode == StageModeType.GhostPvp && program.m_InGameMode != eInGameMode.GhostPvp_Rehearsal;
}

/// <summary>Owns a visual effect, which the rules can show.</summary>
public interface IFXHolder<out TFx>
{
    TFx fx { get; }
}

/// <summary>Base class of the UI features that own a visual effect for <typeparamref name="TFeature"/>.</summary>
public abstract class FXRendererFeature<TFeature, TFx>(TFx fx) : VLUIFeatureBase<TFeature>, IFXHolder<TFx>
    where TFeature : IVLProgramFeature
{
    public TFx fx { get; } = fx;
}
