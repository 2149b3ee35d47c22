using Orrik.Host;

namespace Velmora;

/// <summary>Shows an arrow at the edge of its area for each piece of the map that lies outside.</summary>
public sealed class AdventureArrowMap : Widget
{
    readonly Dictionary<int, AdventureMapArrowToPiece> arrowDic = [];

    public void Initialize(IEnumerable<AdventurePiece> pieces)
    {
        foreach (var piece in pieces)
            AddArrow(piece);
    }

    public AdventureMapArrowToPiece AddArrow(AdventurePiece piece)
    {
        if (arrowDic.TryGetValue(piece.PieceId, out var arrow))
            return arrow;
        arrow = new(piece);
        arrowDic[piece.PieceId] = arrow;
        this.With(arrow);
        return arrow;
    }

    public void RemoveArrow(int pieceId)
    {
        if (arrowDic.Remove(pieceId, out var arrow))
            arrow.Object.Destroy();
    }

    protected override void LateFrame()
    {
        foreach (var arrow in arrowDic.Values)
            arrow.UpdatePosition(this);
    }
}

/// <summary>
/// Points at a piece of the map from the nearest edge or corner of the area. Invisible while the piece lies inside.
/// </summary>
public sealed class AdventureMapArrowToPiece(AdventurePiece target) : Icon("up", 64, Theme.Gold)
{
    public AdventurePiece Target => target;

    internal void UpdatePosition(Widget layer)
    {
        var position = layer.Object.ToLocal(target.Object.WorldPosition);
        var area = layer.Area;
        var edge = new System.Numerics.Vector3(
            Math.Clamp(position.X, area.Left, area.Right),
            Math.Clamp(position.Y, area.Bottom, area.Top),
            0
        );

        // The direction from the edge to the piece: -1, 0 or 1 on each axis.
        int directionX = Math.Sign(position.X - edge.X);
        int directionY = Math.Sign(position.Y - edge.Y);
        bool isOutside = directionX != 0 || directionY != 0;
        Alpha = target.Object.Active && isOutside ? 1 : 0;
        if (Alpha == 0)
            return;
        Object.Position = edge;
        Object.EulerAngles = new(0, 0, MathF.Atan2(-directionX, directionY) * 180 / MathF.PI);
    }
}
