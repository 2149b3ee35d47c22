namespace Velmora.Data;

/// <summary>
/// Finds ways between places. Every step costs the same, so it looks around in rings, and the first way that it finds
/// is a shortest one.
/// </summary>
public sealed class AStarPath
{
    Dictionary<int, MapNode> all = [];

    /// <summary>Places that no way may lead through or to.</summary>
    public Func<MapNode, bool>? OnNodeBanOption { get; set; }

    public void Init(IEnumerable<MapNode> list) => all = list.ToDictionary(static node => node.MapNum);

    /// <summary>
    /// The stages from the start to the end, both included; none when nothing leads there, and the start alone for
    /// places that there aren't.
    /// </summary>
    /// <param name="chkAllNode">Also through closed places.</param>
    public List<int> FindPath(int startNodeID, int endNodeID, bool chkAllNode)
    {
        if (startNodeID == endNodeID || !all.ContainsKey(startNodeID) || !all.ContainsKey(endNodeID))
            return [startNodeID];
        var steps = Explore(startNodeID, chkAllNode);
        List<int> path = [];
        if (!steps.ContainsKey(endNodeID))
            return path;
        for (int at = endNodeID; at != startNodeID; at = steps[at].From)
            path.Add(at);
        path.Add(startNodeID);
        path.Reverse();
        return path;
    }

    /// <summary>
    /// All places that can be reached, nearest first: from where, and how long the way is, counted in places.
    /// </summary>
    internal OrderedDictionary<int, (int From, int Length)> Explore(int startNodeID, bool chkAllNode)
    {
        OrderedDictionary<int, (int From, int Length)> steps = [];
        if (!all.ContainsKey(startNodeID))
            return steps;
        steps.Add(startNodeID, (startNodeID, 1));
        for (int i = 0; i < steps.Count; i++)
        {
            var (at, (_, length)) = steps.GetAt(i);
            foreach (var next in all[at].GetMoveableNodes(chkAllNode))
                if (OnNodeBanOption?.Invoke(next) != true)
                    steps.TryAdd(next.MapNum, (at, length + 1));
        }
        return steps;
    }
}
