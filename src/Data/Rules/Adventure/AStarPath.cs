namespace Velmora.Data;

/// <summary>
/// Finds ways between places. Every step costs the same, so it looks around in rings, and the first way that it finds
/// is a shortest one.
/// </summary>
public sealed class AStarPath
{
    Dictionary<int, MapNode> nodes = [];

    /// <summary>Places that no way may lead through or to.</summary>
    public Func<MapNode, bool>? OnNodeBanOption { get; set; }

    public void Init(IEnumerable<MapNode> list) => nodes = list.ToDictionary(static node => node.MapNum);

    /// <summary>
    /// The stages from the start to the end, both included; none when nothing leads there, and the start alone for
    /// places that there aren't.
    /// </summary>
    /// <param name="chkAllNode">Also through closed places.</param>
    public List<int> FindPath(int startNodeID, int endNodeID, bool chkAllNode)
    {
        if (startNodeID == endNodeID || !nodes.ContainsKey(startNodeID) || !nodes.ContainsKey(endNodeID))
            return [startNodeID];
        var reached = Explore(startNodeID, chkAllNode);
        List<int> path = [];
        if (!reached.ContainsKey(endNodeID))
            return path;
        for (int stageId = endNodeID; stageId != startNodeID; stageId = reached[stageId].From)
            path.Add(stageId);
        path.Add(startNodeID);
        path.Reverse();
        return path;
    }

    /// <summary>
    /// All places that can be reached, nearest first: from where, and how long the way is, counted in places.
    /// </summary>
    internal OrderedDictionary<int, (int From, int Length)> Explore(int startNodeID, bool chkAllNode)
    {
        OrderedDictionary<int, (int From, int Length)> reached = [];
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
