namespace Velmora;

/// <summary>Something that may need a badge, such as a mission or a page.</summary>
public interface ITickerTerminal
{
    string TickerKey { get; }
}

/// <summary>Something that wants to hear whether its own key needs a badge.</summary>
public interface ITickerBinder
{
    string TickerKey { get; }
    void SetTicker(bool isVisible);
}

/// <summary>A place in the tree of badges. It is lit while it or anything below it counts something.</summary>
public class TickerNode(string key, TickerNode? parentNode = null)
{
    static readonly ITickerTerminal[] singleTerminal = [new NamelessTerminal()];

    readonly OrderedDictionary<string, TickerNode> childNodes = [];
    readonly List<Action<bool, int>> nodeObserverList = [];

    public enum NodeType
    {
        None,
        Counter,
        Terminal,
        Self,
    }

    public virtual NodeType Type => NodeType.None;
    public string Key => key;

    /// <summary>The first one, for a node that hangs under several.</summary>
    public TickerNode? ParentNode => parentNode;

    /// <summary>What all below it counted together, when it was last lit.</summary>
    public int TickerCount { get; private set; }

    /// <summary>What the node itself counts.</summary>
    protected int TerminalCount { get; set; }

    public TickerNode AddChildNode(NodeType type, string childKey)
    {
        TickerNode child = type switch
        {
            NodeType.None => new(childKey, this),
            NodeType.Counter => new TickerCounterNode(childKey, this),
            NodeType.Terminal => new TickerTerminalNode(childKey, this),
            NodeType.Self => new TickerSelfNode(childKey, this),
            _ => throw new ArgumentOutOfRangeException(nameof(type)),
        };
        childNodes.Add(childKey, child);
        return child;
    }

    /// <summary>Hangs a node of the tree under this one too.</summary>
    public void AddChileNode(TickerNode node) => childNodes.Add(node.Key, node);

    public TickerNode? GetChildNode(string childKey) => childNodes.GetValueOrDefault(childKey);

    /// <summary>Its own children first, then all below each.</summary>
    public TickerNode? FindInChild(string childKey)
    {
        if (childNodes.TryGetValue(childKey, out var found))
            return found;
        foreach (var child in childNodes.Values)
            if (child.FindInChild(childKey) is { } descendant)
                return descendant;
        return null;
    }

    public void ClearNodes() => childNodes.Clear();

    /// <summary>
    /// Tells the observer at once, and after each update, whether the node is lit and how much it counts.
    /// </summary>
    public void RegisterNodeObserver(Action<bool, int> observer)
    {
        nodeObserverList.Add(observer);
        UpdateNodeTicker();
    }

    public void RemoveNodeObserver(Action<bool, int> observer) => nodeObserverList.Remove(observer);

    /// <summary>
    /// Tells the observers of this node and of all below it; those above hear nothing. So begin with the highest node
    /// that can have changed.
    /// </summary>
    public void UpdateNodeTicker()
    {
        var isVisible = NeedTicker();
        var count = isVisible ? CalculateIncrmTickerCount() : 0;
        Action<bool, int>[] observers = [.. nodeObserverList]; // one may go while it is told
        foreach (var observer in observers)
            observer(isVisible, count);
        for (var index = 0; index < childNodes.Count; index++)
            childNodes.GetAt(index).Value.UpdateNodeTicker();
    }

    public bool NeedTicker()
    {
        foreach (var child in childNodes.Values)
            if (child.NeedTicker())
                return true;
        return TerminalCount > 0;
    }

    public int CalculateIncrmTickerCount()
    {
        TickerCount = TerminalCount;
        foreach (var child in childNodes.Values)
            TickerCount += child.CalculateIncrmTickerCount();
        return TickerCount;
    }

    public virtual void SetTerminalCount(int count) => throw Unsupported();

    public virtual void SetTerminalEvaluator(Func<string, bool> evaluator) => throw Unsupported();

    public virtual void SetTerminalEvaluator(Func<ITickerTerminal, bool> evaluator) => throw Unsupported();

    /// <summary>Counts 1 when the key needs a badge.</summary>
    public virtual void Evaluate(string terminalKey) => throw Unsupported();

    /// <summary>Counts the terminals that need a badge. Without a list nothing changes.</summary>
    public virtual void Evaluate(IEnumerable<ITickerTerminal>? terminals) => throw Unsupported();

    /// <summary>The same, but only by their keys.</summary>
    public virtual void Evaluate<T>(IReadOnlyDictionary<string, T>? terminals)
        where T : ITickerTerminal => throw Unsupported();

    public virtual void UpdateTerminalTicker(IEnumerable<ITickerBinder>? binders) => throw Unsupported();

    /// <summary>For a node that is either new or not: counts 1 when its evaluator says so.</summary>
    public void EvaluateOnce() => Evaluate(singleTerminal);

    /// <summary>The same, and tells all whom it may light: also those who watch a node above it.</summary>
    public void Refresh()
    {
        EvaluateOnce();
        var top = this;
        while (top.ParentNode is { ParentNode: not null } parent)
            top = parent;
        top.UpdateNodeTicker();
    }

    NotSupportedException Unsupported() => new($"The badge node '{key}' is of the kind {Type}, which can't do that.");

    sealed class NamelessTerminal : ITickerTerminal
    {
        public string TickerKey => "";
    }
}
