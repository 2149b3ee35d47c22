using Orrik.Host;

namespace Velmora.Data;

/// <summary>
/// The map of an adventure season: its stages and the links between them. The length of a path is its number of nodes,
/// so a path with a single step has length 2.
/// </summary>
public sealed class SeasonMap
{
    readonly OrderedDictionary<int, MapNode> dicAllNodes = [];
    readonly AStarPath paths = new();

    /// <summary>
    /// Creates the map from its table. Only one of two linked stages has to name the link. Links to unknown stages are
    /// ignored.
    /// </summary>
    public SeasonMap(IReadOnlyList<AdventureMapPos> mapList)
    {
        foreach (var stage in mapList)
            if (!dicAllNodes.TryAdd(stage.StageId, new(stage.StageId)))
                throw new InvalidDataException($"The map contains the stage {stage.StageId} twice.");
        foreach (var stage in mapList)
        foreach (int linked in stage.LinkedStageIdArr)
            if (FindNode(linked) is { } other)
                dicAllNodes[stage.StageId].AddNode(other);
        paths.Init(Nodes);
    }

    public IReadOnlyList<MapNode> Nodes => dicAllNodes.Values;

    public MapNode? FindNode(int nodeNum) => dicAllNodes.GetValueOrDefault(nodeNum);

    public bool IsActiveNode(int stageId) => FindNode(stageId)?.IsActivePoint() == true;

    /// <summary>
    /// Returns the stages of a shortest path, including both ends, or an empty list if there is no path.
    /// </summary>
    public List<int> FindPath(int startStageId, int endStageId, bool chkAllNode) =>
        paths.FindPath(startStageId, endStageId, chkAllNode);

    /// <summary>Returns the number of nodes on the player's path, including both ends, or 0 if there is no path.</summary>
    public int CalculatePathCount(int startStageId, int endStageId) =>
        FindPath(startStageId, endStageId, chkAllNode: false).Count;

    /// <summary>
    /// Selects the stage that a boss flees to: a random one at most <paramref name="movePointDepth"/> nodes away, or a
    /// farther one if none of these is free. Each distance is equally likely. Returns the current stage if there is no
    /// free stage, or if the distance is less than 2.
    /// </summary>
    /// <param name="exceptList">Stages that are occupied.</param>
    public int FindRandomStageId(int nodeId, int movePointDepth, IReadOnlyCollection<int> exceptList, bool chkAllNode)
    {
        if (movePointDepth < 2)
            return nodeId;
        var groups = GetReachableStages(nodeId, exceptList, chkAllNode)
            .GroupBy(static target => target.Length, static target => target.Stage)
            .ToList();
        var near = groups.FindAll(group => group.Key <= movePointDepth);
        return SelectStage(SelectGroup(near) ?? SelectGroup(groups)) ?? nodeId;
    }

    /// <summary>
    /// Selects a random stage at exactly this distance, or at the next shorter distance that has any. Returns -1 if
    /// there is none.
    /// </summary>
    public int FindRandomChildNode(int nodeId, int depth, IReadOnlyCollection<int> exceptList, bool chkAllNode) =>
        SelectStage(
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

    static IGrouping<int, int>? SelectGroup(List<IGrouping<int, int>> groups) =>
        groups.Count == 0 ? null : groups[GameRandom.NextInt(groups.Count)];

    static int? SelectStage(IGrouping<int, int>? stages) =>
        stages?.ToArray() is { } all ? all[GameRandom.NextInt(all.Length)] : null;
}
