using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>An effect that the chart requests.</summary>
/// <param name="Idx">Index of the effect in the list of the stage.</param>
/// <param name="StartTick">The tick at which the effect starts.</param>
/// <param name="Duration">Duration of the effect in ticks.</param>
public sealed record EffectorContext(int Idx, uint StartTick, ushort Duration);

/// <summary>Starts the effects that a chart requests, and ends them when their time is over.</summary>
public sealed class EffectorManager
{
    readonly Dictionary<int, EffectorContext> runningEffectors = [];
    IReadOnlyList<EffectorType> effectorTypeList = [];
    EffectorController? controller;

    public void SetEffectorController(EffectorController controller) => this.controller = controller;

    public void SetEffectorTypeList(IReadOnlyList<EffectorType> list) => effectorTypeList = list;

    public void BeginEffector(EffectorContext context, long msTime)
    {
        Debug.Log($"NOTIFY_SKILL_BEGIN {context.Idx}");
        runningEffectors[context.Idx] = context;
        if (context.Idx < effectorTypeList.Count)
            controller?.ActivateEffector(effectorTypeList[context.Idx], msTime);
    }

    /// <summary>
    /// Ends an effect and returns whether it was running. If another effect of the same category has replaced it, that
    /// one ends, too.
    /// </summary>
    public bool EndEffector(int idx)
    {
        Debug.Log($"NOTIFY_SKILL_END {idx}");
        bool wasRunning = runningEffectors.Remove(idx);
        if (idx < effectorTypeList.Count)
            controller?.ResetEffector(effectorTypeList[idx], 0, immediate: false);
        return wasRunning;
    }

    public void EndAllEffector()
    {
        runningEffectors.Clear();
        controller?.ResetEffector(0, immediate: false);
    }

    /// <summary>Ends the effects whose time is over, at most one per frame.</summary>
    public void UpdateTick(uint tick)
    {
        foreach (var context in runningEffectors.Values)
            if (context.StartTick + context.Duration <= tick && EndEffector(context.Idx))
                return;
    }
}
