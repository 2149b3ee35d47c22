using Orrik.Host;

namespace Velmora;

/// <summary>
/// Points from the edges of its area at pieces that stand beyond them. It reaches as far as its widget.
/// </summary>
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
        this.With(arrowDic[piece.PieceId] = arrow = new(piece));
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

/// <summary>Rides the edge that is closest to its piece; in a corner it points out of it.</summary>
public sealed class AdventureMapArrowToPiece(AdventurePiece target) : Icon("up", 64, Theme.Gold)
{
    public AdventurePiece Target => target;

    internal void UpdatePosition(Widget layer)
    {
        var (place, area) = (layer.Object.ToLocal(target.Object.WorldPosition), layer.Area);
        var edge = new System.Numerics.Vector3(
            Math.Clamp(place.X, area.Left, area.Right),
            Math.Clamp(place.Y, area.Bottom, area.Top),
            0
        );
        var (right, directionX) = (Math.Sign(place.X - edge.X), Math.Sign(place.Y - edge.Y));
        Alpha = target.Object.Active && (right, directionX) != (0, 0) ? 1 : 0;
        if (Alpha == 0)
            return;
        Object.Position = edge;
        Object.EulerAngles = new(0, 0, MathF.Atan2(-right, directionX) * 180 / MathF.PI);
    }
}
