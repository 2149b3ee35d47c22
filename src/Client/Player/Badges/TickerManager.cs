using Orrik.Foundation;

namespace Velmora;

/// <summary>The tree of "new" badges. Managers feed its nodes, and badges on the screens watch them.</summary>
public sealed class TickerManager : Singleton<TickerManager>
{
    readonly TickerNode mainNode = new("MAIN");
    readonly DummyTickerNode dummyNode = new();

    public TickerNode AddChildNode(string key) => mainNode.AddChildNode(TickerNode.NodeType.None, key);

    public TickerNode AddChildNode(TickerNode.NodeType type, string key) => mainNode.AddChildNode(type, key);

    /// <summary>Only those directly below the root.</summary>
    public TickerNode? GetChildNode(string key) => mainNode.GetChildNode(key);

    /// <summary>
    /// A node that does nothing when there is none of this name. Whatever it is told is lost, so the log names it.
    /// </summary>
    public TickerNode FindNode(string key)
    {
        if (FindNodeIfAny(key) is { } node)
            return node;
        Debug.LogWarning($"The tree of badges has no node '{key}'.");
        return dummyNode;
    }

    /// <summary>For keys that need not have a badge.</summary>
    public TickerNode? FindNodeIfAny(string key) => mainNode.FindInChild(key);
}
