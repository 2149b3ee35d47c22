using System.Numerics;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// The map of a season with its stages, the bridges between them, and the pieces of the player and the bosses. It can
/// be scrolled and zoomed.
/// </summary>
public sealed partial class AdventureMap : Component
{
    /// <summary>ID of the player's piece.</summary>
    public const int USER_PIECE = 0;

    /// <summary>Scale of the map when it opens.</summary>
    public const float INITIAL_ZOOM_FACTOR = 0.8f;

    readonly Dictionary<int, MapNodeUI> nodes = [];
    readonly List<MapBridge> bridges = [];
    SeasonMap seasonMap = new([]);
    Area stageBounds;
    VL2DataManager tables = null!;
    VL2UserManager player = null!;

    /// <summary>Called when a stage is tapped, with the ID of the player's stage and that of the tapped one.</summary>
    public Action<int, int>? OnMessageClickMapPoint { get; set; }

    VLUAdventureManager Adventures => player.AdventureManager;

    /// <summary>Sets where the data of stages and bosses comes from. Has to be called first.</summary>
    public void InitMapper(VL2DataManager tables, VL2UserManager player)
    {
        this.tables = tables;
        this.player = player;
    }

    /// <summary>Creates the stages and the bridges. Stages that are lower on the map are drawn in front.</summary>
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

    /// <summary>
    /// Scrolls the map until a stage is in the center of the window. Does nothing if there is no such stage.
    /// </summary>
    public IEnumerator<object?> CR_GotoStage(int targetStageId)
    {
        if (FindNode(targetStageId) is { } node)
            yield return node.CR_Center();
    }

    public void GotoStage(int targetStageId) => Run(CR_GotoStage(targetStageId));

    /// <summary>
    /// Scrolls the map until the player's piece is as close to the center of the window as possible while all stages
    /// stay visible.
    /// </summary>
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

    /// <summary>Updates all bridges with an animation after stages have opened.</summary>
    public void UpdateBridge() => bridges.ForEach(static bridge => bridge.SetBridge(animate: true));

    /// <summary>Scales the map around the center of the window.</summary>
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

    /// <summary>
    /// Allows scrolling half a window beyond the stages on every side, so that each stage can reach the center.
    /// </summary>
    void UpdateScrollBounds()
    {
        if (nodes.Count == 0)
            return;
        float scale = mapRoot.Object.Scale.X;
        var centers = stageBounds.Translate(new(0, MapNodeUI.CenterHeight));
        // A negative border enlarges the area.
        svField.ContentBounds = Area.FromCenter(centers.Center * scale, centers.Size * scale)
            .Deflate(svField.Size / -2);
    }

    /// <summary>
    /// Returns the point closest to <paramref name="preferredCenter"/> that can be in the center of the window while
    /// all stages and their pieces are visible between the top bar and the buttons. If the map is too large for that,
    /// returns the closest point for which the map fills the window.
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
