using Orrik.Host;

namespace Velmora.Data;

/// <summary>
/// The places of a season and the ways between them. Lengths count places: a way of one step has two.
/// </summary>
public sealed class SeasonMap
{
    readonly OrderedDictionary<int, MapNode> dicAllNodes = [];
    readonly AStarPath paths = new();

    /// <summary>A link may be named at one end only; one that leads nowhere is left out.</summary>
    public SeasonMap(IReadOnlyList<AdventureMapPos> mapList)
    {
        foreach (var stage in mapList)
            if (!dicAllNodes.TryAdd(stage.StageId, new(stage.StageId)))
                throw new InvalidDataException($"The map has the place {stage.StageId} twice.");
        foreach (var stage in mapList)
        foreach (int linked in stage.LinkedStageIdArr)
            if (FindNode(linked) is { } other)
                dicAllNodes[stage.StageId].AddNode(other);
        paths.Init(Nodes);
    }

    public IReadOnlyList<MapNode> Nodes => dicAllNodes.Values;

    public MapNode? FindNode(int nodeNum) => dicAllNodes.GetValueOrDefault(nodeNum);

    public bool IsActiveNode(int stageId) => FindNode(stageId)?.IsActivePoint() == true;

    /// <summary>The stages on a shortest way, both ends included; none where nothing leads.</summary>
    public List<int> FindPath(int startStageId, int endStageId, bool chkAllNode) =>
        paths.FindPath(startStageId, endStageId, chkAllNode);

    /// <summary>The length of the player's way; 0 when there is none.</summary>
    public int CalculatePathCount(int startStageId, int endStageId) =>
        FindPath(startStageId, endStageId, chkAllNode: false).Count;

    /// <summary>
    /// Where somebody flees to who gets so far. Each distance is as likely; only when nothing near is free, she goes
    /// further. With nowhere to go she stays.
    /// </summary>
    public int FindRandomStageId(int nodeId, int movePointDepth, IReadOnlyCollection<int> exceptList, bool chkAllNode)
    {
        if (movePointDepth < 2)
            return nodeId;
        var groups = GetReachableStages(nodeId, exceptList, chkAllNode)
            .GroupBy(static target => target.Length, static target => target.Stage)
            .ToList();
        var near = groups.FindAll(group => group.Key <= movePointDepth);
        return SelectRandom(SelectRandom(near) ?? SelectRandom(groups)) ?? nodeId;
    }

    /// <summary>A place at just this distance, or at the next shorter one that has any; -1 without.</summary>
    public int FindRandomChildNode(int nodeId, int depth, IReadOnlyCollection<int> exceptList, bool chkAllNode) =>
        SelectRandom(
            GetReachableStages(nodeId, exceptList, chkAllNode)
                .Where(target => target.Length <= depth)
                .GroupBy(static target => target.Length, static target => target.Stage)
                .MaxBy(static group => group.Key)
        ) ?? -1;

    IEnumerable<(int Stage, int Length)> GetReachableStages(
        int from,
        IReadOnlyCollection<int> occupied,
        bool chkAllNode
    ) =>
        paths
            .Explore(from, chkAllNode)
            .Where(step => step.Key != from && !occupied.Contains(step.Key))
            .Select(static step => (step.Key, step.Value.Length));

    static IGrouping<int, int>? SelectRandom(List<IGrouping<int, int>> groups) =>
        groups.Count == 0 ? null : groups[GameRandom.NextInt(groups.Count)];

    static int? SelectRandom(IGrouping<int, int>? stages) =>
        stages?.ToArray() is { } all ? all[GameRandom.NextInt(all.Length)] : null;
}
