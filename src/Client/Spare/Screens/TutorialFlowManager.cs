using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// What guides the player through screens: flows of steps, by name. A screen can put them aside and work with its own.
/// </summary>
public sealed class TutorialFlowManager : Singleton<TutorialFlowManager>
{
    readonly Stack<Dictionary<string, IReadOnlyList<FlowScrp>>> scriptStack = [];
    Dictionary<string, IReadOnlyList<FlowScrp>> flowScriptDict = [];

    public void Clear() => flowScriptDict.Clear();

    public void PushScriptStack()
    {
        scriptStack.Push(flowScriptDict);
        flowScriptDict = [];
    }

    public void PopScriptStack()
    {
        if (scriptStack.TryPop(out var previousFlows))
            flowScriptDict = previousFlows;
    }

    /// <summary>These flows take the place of all others.</summary>
    public void RegisterScript(IReadOnlyDictionary<string, IReadOnlyList<FlowScrp>>? flows)
    {
        if (flows != null)
            flowScriptDict = new(flows);
    }

    public void RegisterScript(string key, IReadOnlyList<FlowScrp> flow) => flowScriptDict[key] = flow;

    /// <summary>Does all steps of a flow that are due. True when one of them has taken over.</summary>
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

/// <summary>A step of a flow: what is done, once its condition is met.</summary>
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
