using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Manages the tree of badges for new or unseen content. Managers set the state of its nodes, and badges on the screens
/// observe them.
/// </summary>
public sealed class TickerManager : Singleton<TickerManager>
{
    readonly TickerNode mainNode = new("MAIN");
    readonly DummyTickerNode dummyNode = new();

    public TickerNode AddChildNode(string key) => mainNode.AddChildNode(TickerNode.NodeType.None, key);

    public TickerNode AddChildNode(TickerNode.NodeType type, string key) => mainNode.AddChildNode(type, key);

    /// <summary>Finds a node directly below the root.</summary>
    public TickerNode? GetChildNode(string key) => mainNode.GetChildNode(key);

    /// <summary>
    /// Finds a node anywhere in the tree. If it does not exist, logs a warning and returns a placeholder that ignores
    /// all calls.
    /// </summary>
    public TickerNode FindNode(string key)
    {
        if (FindNodeIfAny(key) is { } node)
            return node;
        Debug.LogWarning($"The tree of badges has no node '{key}'.");
        return dummyNode;
    }

    /// <summary>Finds a node anywhere in the tree, or returns null if it does not exist.</summary>
    public TickerNode? FindNodeIfAny(string key) => mainNode.FindInChild(key);
}
