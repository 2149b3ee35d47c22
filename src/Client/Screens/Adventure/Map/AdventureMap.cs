using System.Numerics;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// The map of a season: places joined by bridges, the player's star, and her bosses. It can be drawn and zoomed.
/// </summary>
public sealed partial class AdventureMap : Component
{
    public const int USER_PIECE = 0;

    /// <summary>The scale at which it opens.</summary>
    public const float INITIAL_ZOOM_FACTOR = 0.8f;

    readonly Dictionary<int, MapNodeUI> nodes = [];
    readonly List<MapBridge> bridges = [];
    SeasonMap season = new([]);
    Area places;
    VL2DataManager tables = null!;
    VL2UserManager player = null!;

    /// <summary>Gets the place where the player stands, and the one that was tapped.</summary>
    public Action<int, int>? OnMessageClickMapPoint { get; set; }

    VLUAdventureManager Adventures => player.AdventureManager;

    /// <summary>What the places and their bosses are read from.</summary>
    public void InitMapper(VL2DataManager tables, VL2UserManager player) =>
        (this.tables, this.player) = (tables, player);

    /// <summary>Builds the places, those that lie lower in front.</summary>
    public void InitMap(IReadOnlyList<AdventureMapPos> mapList)
    {
        season = new(mapList);
        foreach (var row in mapList.OrderByDescending(static row => row.Position.y))
        {
            var node = new MapNodeUI(season.FindNode(row.StageId)!).At(row.Position.x, row.Position.y);
            nodes[row.StageId] = node;
            fields.With(node.Then(() => OnClickMapPoint(row.StageId)));
        }
        foreach (var node in nodes.Values)
        foreach (var other in node.Node.Nodes)
            if (node.Node.MapNum < other.MapNum)
                bridges.Add(new(node, nodes[other.MapNum]));
        ways.With([.. bridges]);
        places = mapList
            .Select(static row => Area.Around(new(row.Position.x, row.Position.y), default))
            .DefaultIfEmpty()
            .Aggregate(static (all, place) => all.With(place));
        FitBounds();
    }

    public MapNodeUI? FindNode(int nodeNum) => nodes.GetValueOrDefault(nodeNum);

    public bool IsActiveNode(int stageId) => season.IsActiveNode(stageId);

    public int CalculatePathCount(int startStageId, int endStageId) =>
        season.CalculatePathCount(startStageId, endStageId);

    public int FindRandomStageId(
        int nodeId,
        int movePointDepth,
        IReadOnlyCollection<int> exceptList,
        bool chkAllNode
    ) => season.FindRandomStageId(nodeId, movePointDepth, exceptList, chkAllNode);

    /// <summary>Brings a place to the middle; one that there isn't ends at once.</summary>
    public IEnumerator<object?> CR_GotoStage(int targetStageId)
    {
        if (FindNode(targetStageId) is { } node)
            yield return node.CR_Center();
    }

    public void GotoStage(int targetStageId) => Run(CR_GotoStage(targetStageId));

    /// <summary>Brings the player as near to the middle as can be while all others are in sight, too.</summary>
    public IEnumerator<object?> CR_GotoMyChar()
    {
        yield return Wait.EndOfFrame;
        if (FindNode(FindPieceOnStage(USER_PIECE)) is not { } node)
            yield break;
        outlook.Object.Position = new(OutlookNear(new(node.Object.X, node.Object.Y + MapNodeUI.HeartUp)), 0);
        yield return outlook.Object.Need<NodeCenterOnClick>().CR_MoveToCenter();
    }

    public void GotoMyChar() => Run(CR_GotoMyChar());

    /// <summary>Lets the ways follow what has opened.</summary>
    public void UpdateBridge() => bridges.ForEach(static bridge => bridge.SetBridge(animate: true));

    /// <summary>What is in the middle stays there.</summary>
    public void SetZoom(float scale)
    {
        float before = land.Object.Scale.X;
        if (scale == before)
            return;
        svField.Stop();
        var middle = svField.Panel.Region.Middle;
        land.Object.Scale = new(scale, scale, 1);
        svField.MoveBy(middle - middle * (scale / before));
        FitBounds();
        foreach (var node in nodes.Values)
            node.SetZoom(scale);
    }

    protected override void Enabled() => Run(Begin());

    protected override void LateFrame()
    {
        var window = new Vector2(Screen.VisibleWidth, Screen.VisibleHeight);
        if (svField.Size != window)
        {
            svField.Size = window;
            FitBounds();
        }
        MoveBackground(window);
    }

    IEnumerator<object?> Begin()
    {
        yield return null;
        bridges.ForEach(static bridge => bridge.SetBridge(animate: false));
        yield return CR_GotoMyChar();
    }

    void OnClickMapPoint(int stageId)
    {
        if (CorCurrentMove is { Done: false } || FindPiece(USER_PIECE) is not { } star)
            return;
        OnMessageClickMapPoint?.Invoke(star.OnStageID, stageId);
    }

    /// <summary>Half a window beyond the places on every side, so that each can come to the middle.</summary>
    void FitBounds()
    {
        if (nodes.Count == 0)
            return;
        float scale = land.Object.Scale.X;
        var hearts = places.MovedBy(new(0, MapNodeUI.HeartUp));
        svField.Bounds = Area.Around(hearts.Middle * scale, hearts.Size * scale).Inside(svField.Size / -2);
    }

    /// <summary>
    /// The nearest middle for a window that shows all places and figures between bar and tools. A map that is too large
    /// for that fills the window.
    /// </summary>
    Vector2 OutlookNear(Vector2 wish)
    {
        float scale = land.Object.Scale.X;
        var window = svField.Size / 2 / scale;
        var low = new Vector2(places.Left - BesidePlace, places.Bottom - BelowPlace - ToolsHeight / scale) + window;
        var high = new Vector2(places.Right + BesidePlace, places.Top + AbovePlace + BarHeight / scale) - window;
        return Vector2.Clamp(wish, Vector2.Min(low, high), Vector2.Max(low, high));
    }
}
