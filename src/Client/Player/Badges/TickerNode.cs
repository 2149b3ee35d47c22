namespace Velmora;

/// <summary>An item that may need a badge, such as a mission or a page.</summary>
public interface ITickerTerminal
{
    string TickerKey { get; }
}

/// <summary>An item that is notified whether it needs a badge.</summary>
public interface ITickerBinder
{
    string TickerKey { get; }
    void SetTicker(bool isVisible);
}

/// <summary>
/// A node in the tree of badges. Its badge is visible while the node itself or any node below it counts at least one
/// item.
/// </summary>
public class TickerNode(string key, TickerNode? parentNode = null)
{
    static readonly ITickerTerminal[] singleTerminal = [new NamelessTerminal()];

    readonly OrderedDictionary<string, TickerNode> childNodes = [];
    readonly List<Action<bool, int>> nodeObserverList = [];

    /// <summary>How a node counts its own items. The derived classes describe the types.</summary>
    public enum NodeType
    {
        None,
        Counter,
        Terminal,
        Self,
    }

    public virtual NodeType Type => NodeType.None;
    public string Key => key;

    /// <summary>
    /// The parent under which the node was created. A node may have further parents, see <see cref="AddChileNode"/>.
    /// </summary>
    public TickerNode? ParentNode => parentNode;

    /// <summary>
    /// Number of items that the node and all nodes below it counted when the badge was last updated. Not updated while
    /// the badge is hidden.
    /// </summary>
    public int TickerCount { get; private set; }

    /// <summary>Number of items that the node itself counts.</summary>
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

    /// <summary>Adds an existing node of the tree as a further child.</summary>
    public void AddChileNode(TickerNode node) => childNodes.Add(node.Key, node);

    public TickerNode? GetChildNode(string childKey) => childNodes.GetValueOrDefault(childKey);

    /// <summary>Finds a node below this one. Direct children are checked first.</summary>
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
    /// Registers a callback that receives whether the badge is visible and its count. It is called at once and after
    /// each update.
    /// </summary>
    public void RegisterNodeObserver(Action<bool, int> observer)
    {
        nodeObserverList.Add(observer);
        UpdateNodeTicker();
    }

    public void RemoveNodeObserver(Action<bool, int> observer) => nodeObserverList.Remove(observer);

    /// <summary>
    /// Notifies the observers of this node and of all nodes below it, but not of those above. Therefore, call it on the
    /// highest node that may have changed.
    /// </summary>
    public void UpdateNodeTicker()
    {
        bool isVisible = NeedTicker();
        int count = isVisible ? CalculateIncrmTickerCount() : 0;
        // Observers may remove themselves while they are called. Therefore, iterate over a copy.
        Action<bool, int>[] observers = [.. nodeObserverList];
        foreach (var observer in observers)
            observer(isVisible, count);
        // Observers may also add nodes, so don't use an enumerator.
        for (int index = 0; index < childNodes.Count; index++)
            childNodes.GetAt(index).Value.UpdateNodeTicker();
    }

    /// <summary>Returns whether the badge is visible.</summary>
    public bool NeedTicker()
    {
        foreach (var child in childNodes.Values)
            if (child.NeedTicker())
                return true;
        return TerminalCount > 0;
    }

    /// <summary>Updates and returns <see cref="TickerCount"/>.</summary>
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

    /// <summary>Sets the count to 1 if the item with this key needs a badge, otherwise to 0.</summary>
    public virtual void Evaluate(string terminalKey) => throw Unsupported();

    /// <summary>Sets the count to the number of items that need a badge. Null changes nothing.</summary>
    public virtual void Evaluate(IEnumerable<ITickerTerminal>? terminals) => throw Unsupported();

    /// <summary>
    /// Sets the count to the number of items that need a badge according to the evaluator for keys. Null changes
    /// nothing.
    /// </summary>
    public virtual void Evaluate<T>(IReadOnlyDictionary<string, T>? terminals)
        where T : ITickerTerminal => throw Unsupported();

    /// <summary>Notifies each item whether it needs a badge, then the observers of this node.</summary>
    public virtual void UpdateTerminalTicker(IEnumerable<ITickerBinder>? binders) => throw Unsupported();

    /// <summary>Updates a node that stands for a single item: the count becomes 1 or 0.</summary>
    public void EvaluateOnce() => Evaluate(singleTerminal);

    /// <summary>
    /// Updates a node that stands for a single item, and notifies the observers of all nodes that it may affect,
    /// including those above it.
    /// </summary>
    public void Refresh()
    {
        EvaluateOnce();
        var top = this;
        while (top.ParentNode is { ParentNode: not null } parent)
            top = parent;
        top.UpdateNodeTicker();
    }

    NotSupportedException Unsupported() =>
        new($"The badge node '{key}' has the type {Type}, which does not support this method.");

    sealed class NamelessTerminal : ITickerTerminal
    {
        public string TickerKey => "";
    }
}
