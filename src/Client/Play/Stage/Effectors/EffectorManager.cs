using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// An effect that the chart asks for: its place in the stage's list, when it begins and how long it lasts, in ticks.
/// </summary>
public sealed record EffectorContext(int Idx, uint StartTick, ushort Duration);

/// <summary>Begins the effects of a chart and ends them in time.</summary>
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

    /// <summary>Answers whether it ran. Its end also ends another one of its category.</summary>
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

    /// <summary>Ends the effects whose time is over, one in each frame.</summary>
    public void UpdateTick(uint tick)
    {
        foreach (var context in runningEffectors.Values)
            if (context.StartTick + context.Duration <= tick && EndEffector(context.Idx))
                return;
    }
}
