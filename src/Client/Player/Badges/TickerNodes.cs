namespace Velmora;

/// <summary>A badge whose count is set directly.</summary>
public sealed class TickerCounterNode(string key, TickerNode? parentNode) : TickerNode(key, parentNode)
{
    public override NodeType Type => NodeType.Counter;

    public override void SetTerminalCount(int count) => TerminalCount = count;
}

/// <summary>
/// A badge that stands for one item. An evaluator decides by the key whether the item needs the badge.
/// </summary>
public class TickerSelfNode(string key, TickerNode? parentNode) : TickerNode(key, parentNode)
{
    protected Func<string, bool>? KeyEvaluator { get; private set; }

    public override NodeType Type => NodeType.Self;

    public override void SetTerminalEvaluator(Func<string, bool> evaluator) => KeyEvaluator = evaluator;

    public override void Evaluate(string terminalKey) => TerminalCount = IsBadgeNeeded(terminalKey) ? 1 : 0;

    protected bool IsBadgeNeeded(string terminalKey) => KeyEvaluator?.Invoke(terminalKey) == true;
}

/// <summary>A badge for a list of items. An evaluator decides for each of them whether it needs the badge.</summary>
public sealed class TickerTerminalNode(string key, TickerNode? parentNode) : TickerSelfNode(key, parentNode)
{
    Func<ITickerTerminal, bool>? terminalEvaluator;

    public override NodeType Type => NodeType.Terminal;

    public override void SetTerminalEvaluator(Func<ITickerTerminal, bool> evaluator) => terminalEvaluator = evaluator;

    public override void Evaluate(IEnumerable<ITickerTerminal>? terminals)
    {
        if (terminals != null)
            TerminalCount = terminals.Count(NeedsBadge);

        bool NeedsBadge(ITickerTerminal terminal) =>
            KeyEvaluator != null ? KeyEvaluator(terminal.TickerKey) : terminalEvaluator?.Invoke(terminal) == true;
    }

    public override void Evaluate<T>(IReadOnlyDictionary<string, T>? terminals)
    {
        if (terminals != null)
            TerminalCount = terminals.Values.Count(terminal => IsBadgeNeeded(terminal.TickerKey));
    }

    public override void UpdateTerminalTicker(IEnumerable<ITickerBinder>? binders)
    {
        if (binders == null)
            return;
        foreach (var binder in binders)
            binder.SetTicker(IsBadgeNeeded(binder.TickerKey));
        UpdateNodeTicker();
    }
}

/// <summary>A placeholder for a node that does not exist. Its badge is never visible.</summary>
public sealed class DummyTickerNode() : TickerNode("DUMMY")
{
    public override NodeType Type => NodeType.Terminal;

    public override void SetTerminalCount(int count) { }

    public override void SetTerminalEvaluator(Func<string, bool> evaluator) { }

    public override void Evaluate(IEnumerable<ITickerTerminal>? terminals) { }

    public override void Evaluate<T>(IReadOnlyDictionary<string, T>? terminals) { }

    public override void UpdateTerminalTicker(IEnumerable<ITickerBinder>? binders) { }
}
