namespace Velmora.Data;

/// <summary>
/// A stage on the map of an adventure season, and its links to other stages. Links can be used in both directions.
/// </summary>
public sealed class MapNode(int mapNum)
{
    /// <summary>The stage where every adventure starts.</summary>
    public const int StartStage = 1;

    readonly List<MapNode> nodes = [];

    /// <summary>ID of the stage.</summary>
    public int MapNum => mapNum;

    public bool IsCleared { get; set; }
    public IReadOnlyList<MapNode> Nodes => nodes;

    /// <summary>Whether the player can go here, which requires a cleared stage next to this one.</summary>
    public bool IsActivePoint() => mapNum == StartStage || nodes.Exists(static node => node.IsCleared);

    /// <summary>Returns the linked nodes that can be reached in one step.</summary>
    /// <param name="chkAllNode">Whether to include nodes that are closed to the player. Bosses can move there.</param>
    public IEnumerable<MapNode> GetMoveableNodes(bool chkAllNode) =>
        chkAllNode ? nodes : nodes.Where(static node => node.IsActivePoint());

    /// <summary>Links two nodes in both directions. Does nothing if they are already linked.</summary>
    public void AddNode(MapNode node)
    {
        if (node == this || nodes.Contains(node))
            return;
        nodes.Add(node);
        node.AddNode(this);
    }
}
