namespace Velmora.Data;

/// <summary>
/// Finds shortest paths between the nodes of a map. All steps cost the same, so a breadth-first search is sufficient.
/// </summary>
public sealed class AStarPath
{
    Dictionary<int, MapNode> nodes = [];

    /// <summary>Returns true for nodes that paths must avoid.</summary>
    public Func<MapNode, bool>? OnNodeBanOption { get; set; }

    public void Init(IEnumerable<MapNode> list) => nodes = list.ToDictionary(static node => node.MapNum);

    /// <summary>
    /// Returns the stages of a shortest path, including both ends. The result is empty if there is no path, and
    /// contains only the start if either node is unknown.
    /// </summary>
    /// <param name="chkAllNode">
    /// Whether the path may also lead through nodes that are still closed to the player.
    /// </param>
    public List<int> FindPath(int startNodeID, int endNodeID, bool chkAllNode)
    {
        if (startNodeID == endNodeID || !nodes.ContainsKey(startNodeID) || !nodes.ContainsKey(endNodeID))
            return [startNodeID];
        var reached = Explore(startNodeID, chkAllNode);
        List<int> path = [];
        if (!reached.ContainsKey(endNodeID))
            return path;
        for (int stageId = endNodeID; stageId != startNodeID; stageId = reached[stageId].Previous)
            path.Add(stageId);
        path.Add(startNodeID);
        path.Reverse();
        return path;
    }

    /// <summary>
    /// Returns all reachable nodes in the order of their distance, each with the previous node and the length of the
    /// path, which is its number of nodes.
    /// </summary>
    internal OrderedDictionary<int, (int Previous, int Length)> Explore(int startNodeID, bool chkAllNode)
    {
        OrderedDictionary<int, (int Previous, int Length)> reached = [];
        if (!nodes.ContainsKey(startNodeID))
            return reached;
        reached.Add(startNodeID, (startNodeID, 1));
        for (int i = 0; i < reached.Count; i++)
        {
            var (stageId, (_, length)) = reached.GetAt(i);
            foreach (var next in nodes[stageId].GetMoveableNodes(chkAllNode))
                if (OnNodeBanOption?.Invoke(next) != true)
                    reached.TryAdd(next.MapNum, (stageId, length + 1));
        }
        return reached;
    }
}
