using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Manages the tutorials on screens, which consist of named flows of steps. A screen can replace all flows by its own
/// for a while.
/// </summary>
public sealed class TutorialFlowManager : Singleton<TutorialFlowManager>
{
    readonly Stack<Dictionary<string, IReadOnlyList<FlowScrp>>> scriptStack = [];
    Dictionary<string, IReadOnlyList<FlowScrp>> flowScriptDict = [];

    public void Clear() => flowScriptDict.Clear();

    /// <summary>Puts all flows aside until <see cref="PopScriptStack"/> is called.</summary>
    public void PushScriptStack()
    {
        scriptStack.Push(flowScriptDict);
        flowScriptDict = [];
    }

    /// <summary>Restores the flows that were put aside last.</summary>
    public void PopScriptStack()
    {
        if (scriptStack.TryPop(out var previousFlows))
            flowScriptDict = previousFlows;
    }

    /// <summary>Replaces all flows. Null changes nothing.</summary>
    public void RegisterScript(IReadOnlyDictionary<string, IReadOnlyList<FlowScrp>>? flows)
    {
        if (flows != null)
            flowScriptDict = new(flows);
    }

    public void RegisterScript(string key, IReadOnlyList<FlowScrp> flow) => flowScriptDict[key] = flow;

    /// <summary>
    /// Performs all steps of a flow whose conditions are met. Returns whether one of them has handled the event.
    /// </summary>
    public bool ProcessScript(DisableTarget targets, string flow)
    {
        bool isHandled = false;
        foreach (var step in flowScriptDict.GetValueOrDefault(flow, []))
            if (CheckCondition(step.condition))
                isHandled |= step.action.OnAction(targets);
        return isHandled;
    }

    public static bool CheckCondition(FlowCondition condition) => condition.cleared;

    public bool CheckConditionForFlow(string flow) =>
        flowScriptDict.GetValueOrDefault(flow, []).Any(static step => CheckCondition(step.condition));
}

/// <summary>A step of a flow: an action, and the condition for it.</summary>
public sealed record FlowScrp(FlowCondition condition, FlowAction action);

public sealed class FlowCondition
{
    public int clearStageIdx { get; set; }
    public bool cleared { get; set; }
}

/// <summary>Shows or hides an object of the screen.</summary>
public sealed class EnableAction(string actionKey = "", bool actionValue = false) : FlowAction
{
    public override bool OnAction(DisableTarget targets)
    {
        targets.ControllableHostObjects.GetValueOrDefault(actionKey)?.TargetObject.Active = actionValue;
        return false;
    }
}
