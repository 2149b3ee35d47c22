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
    SeasonMap seasonMap = new([]);
    Area stageBounds;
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
        seasonMap = new(mapList);
        foreach (var row in mapList.OrderByDescending(static row => row.Position.y))
        {
            var node = new MapNodeUI(seasonMap.FindNode(row.StageId)!).At(row.Position.x, row.Position.y);
            nodes[row.StageId] = node;
            stageLayer.With(node.OnClick(() => OnClickMapPoint(row.StageId)));
        }
        foreach (var node in nodes.Values)
        foreach (var other in node.Node.Nodes)
            if (node.Node.MapNum < other.MapNum)
                bridges.Add(new(node, nodes[other.MapNum]));
        bridgeLayer.With([.. bridges]);
        stageBounds = mapList
            .Select(static row => Area.FromCenter(new(row.Position.x, row.Position.y), default))
            .DefaultIfEmpty()
            .Aggregate(static (all, area) => all.Union(area));
        UpdateScrollBounds();
    }

    public MapNodeUI? FindNode(int nodeNum) => nodes.GetValueOrDefault(nodeNum);

    public bool IsActiveNode(int stageId) => seasonMap.IsActiveNode(stageId);

    public int CalculatePathCount(int startStageId, int endStageId) =>
        seasonMap.CalculatePathCount(startStageId, endStageId);

    public int FindRandomStageId(
        int nodeId,
        int movePointDepth,
        IReadOnlyCollection<int> exceptList,
        bool chkAllNode
    ) => seasonMap.FindRandomStageId(nodeId, movePointDepth, exceptList, chkAllNode);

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
        overviewCenter.Object.Position = new(
            GetClosestOverview(new(node.Object.X, node.Object.Y + MapNodeUI.CenterHeight)),
            0
        );
        yield return overviewCenter.Object.GetOrAdd<NodeCenterOnClick>().CR_MoveToCenter();
    }

    public void GotoMyChar() => Run(CR_GotoMyChar());

    /// <summary>Lets the ways follow what has opened.</summary>
    public void UpdateBridge() => bridges.ForEach(static bridge => bridge.SetBridge(animate: true));

    /// <summary>What is in the middle stays there.</summary>
    public void SetZoom(float scale)
    {
        float previousScale = mapRoot.Object.Scale.X;
        if (scale == previousScale)
            return;
        svField.Stop();
        var center = svField.Panel.Region.Center;
        mapRoot.Object.Scale = new(scale, scale, 1);
        svField.MoveBy(center - center * (scale / previousScale));
        UpdateScrollBounds();
        foreach (var node in nodes.Values)
            node.SetZoom(scale);
    }

    protected override void Enabled() => Run(ShowInitialView());

    protected override void LateFrame()
    {
        var window = new Vector2(Screen.VisibleWidth, Screen.VisibleHeight);
        if (svField.Size != window)
        {
            svField.Size = window;
            UpdateScrollBounds();
        }
        MoveBackground(window);
    }

    IEnumerator<object?> ShowInitialView()
    {
        yield return null;
        bridges.ForEach(static bridge => bridge.SetBridge(animate: false));
        yield return CR_GotoMyChar();
    }

    void OnClickMapPoint(int stageId)
    {
        if (CorCurrentMove is { IsDone: false } || FindPiece(USER_PIECE) is not { } star)
            return;
        OnMessageClickMapPoint?.Invoke(star.OnStageID, stageId);
    }

    /// <summary>Half a window beyond the places on every side, so that each can come to the middle.</summary>
    void UpdateScrollBounds()
    {
        if (nodes.Count == 0)
            return;
        float scale = mapRoot.Object.Scale.X;
        var centers = stageBounds.Translate(new(0, MapNodeUI.CenterHeight));
        svField.ContentBounds = Area.FromCenter(centers.Center * scale, centers.Size * scale)
            .Deflate(svField.Size / -2);
    }

    /// <summary>
    /// The nearest middle for a window that shows all places and figures between bar and tools. A map that is too large
    /// for that fills the window.
    /// </summary>
    Vector2 GetClosestOverview(Vector2 preferredCenter)
    {
        float scale = mapRoot.Object.Scale.X;
        var halfWindow = svField.Size / 2 / scale;
        var min =
            new Vector2(stageBounds.Left - StageMarginX, stageBounds.Bottom - StageMarginBottom - ButtonsHeight / scale)
            + halfWindow;
        var max =
            new Vector2(stageBounds.Right + StageMarginX, stageBounds.Top + StageMarginTop + TopBarHeight / scale)
            - halfWindow;
        return Vector2.Clamp(preferredCenter, Vector2.Min(min, max), Vector2.Max(min, max));
    }
}
