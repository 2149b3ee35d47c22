namespace Velmora.Data;

/// <summary>A place on the map of a season, and those that it leads to. Ways lead in both directions.</summary>
public sealed class MapNode(int mapNum)
{
    /// <summary>Where every adventure begins.</summary>
    public const int StartStage = 1;

    readonly List<MapNode> nodes = [];

    /// <summary>The number of its stage.</summary>
    public int MapNum => mapNum;

    public bool IsCleared { get; set; }
    public IReadOnlyList<MapNode> Nodes => nodes;

    /// <summary>Players can go where they have cleared a place next to it.</summary>
    public bool IsActivePoint() => mapNum == StartStage || nodes.Exists(static node => node.IsCleared);

    /// <param name="chkAllNode">Also to closed ones, as bosses do.</param>
    public IEnumerable<MapNode> GetMoveableNodes(bool chkAllNode) =>
        chkAllNode ? nodes : nodes.Where(static node => node.IsActivePoint());

    /// <summary>Joins two places; a second time changes nothing.</summary>
    public void AddNode(MapNode node)
    {
        if (node == this || nodes.Contains(node))
            return;
        nodes.Add(node);
        node.AddNode(this);
    }
}
