/*
 * Draws one curve in two looks, dotted and as a bridge, and cross-fades between them. The
 * constructor computes the curve once from the positions of both nodes, so these have to be placed
 * before. SetBridge turns their open state into the opacity that Paint reads, and has to be called
 * again when that state changes.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>A link between two stages: a hanging bridge if both are open, otherwise a dotted line.</summary>
public sealed class MapBridge : Widget
{
    const float BoardWidth = 34;
    const float ShadowOffset = 9;
    /// <summary>
    /// Lowers the control point of the curve, which moves its middle by half as much, here 13.
    /// </summary>
    const float Sag = 26;
    const double FadeSeconds = 1;

    static readonly SKPaint boardPaint = new()
    {
        IsAntialias = true,
        Style = SKPaintStyle.Stroke,
        StrokeWidth = BoardWidth,
    };
    /// <summary>
    /// Dashes as wide as the boards, 4 long and repeated every 22, look like gaps between planks.
    /// </summary>
    static readonly SKPaint gapPaint = new()
    {
        IsAntialias = true,
        Style = SKPaintStyle.Stroke,
        StrokeWidth = BoardWidth,
        PathEffect = SKPathEffect.CreateDash([4, 18], 0),
    };
    /// <summary>
    /// The round caps extend each dash of length 1 to a dot about 10 long, repeated every 26.
    /// </summary>
    static readonly SKPaint dotPaint = new()
    {
        IsAntialias = true,
        Style = SKPaintStyle.Stroke,
        StrokeWidth = 9,
        StrokeCap = SKStrokeCap.Round,
        PathEffect = SKPathEffect.CreateDash([1, 25], 0),
    };
    static readonly SKColor shadowColor = Theme.Rgb(0x5a2a8a);
    static readonly SKColor boardColor = Theme.Rgb(0xffe0c0);
    static readonly SKColor gapColor = Theme.Rgb(0xd98a6a);
    static readonly SKColor dotColor = Theme.White(0xa6);

    readonly MapNodeUI from;
    readonly MapNodeUI to;
    readonly SKPath path;
    readonly SKPath shadowPath = new();
    readonly FloatTween bridgeOpacity;

    public MapBridge(MapNodeUI from, MapNodeUI to)
    {
        this.from = from;
        this.to = to;
        var start = from.Object.Position;
        var end = to.Object.Position;
        using var builder = new SKPathBuilder();
        // Y is negated because it points up on the map but down on the canvas, where adding Sag
        // therefore lowers the curve.
        builder.MoveTo(start.X, -start.Y);
        builder.QuadTo((start.X + end.X) / 2, -(start.Y + end.Y) / 2 + Sag, end.X, -end.Y);
        path = builder.Detach();
        path.Transform(SKMatrix.CreateTranslation(0, ShadowOffset), shadowPath);
        bridgeOpacity = Object.Add<FloatTween>();
        IsTouchable = false;
    }

    /// <summary>Updates the link after one of its stages has changed.</summary>
    public void SetBridge(bool animate)
    {
        float target = from.IsOpenPoint && to.IsOpenPoint ? 1 : 0;
        if (!animate)
            bridgeOpacity.Value = target;
        else if (bridgeOpacity.Value != target)
            bridgeOpacity.PlayTo(target, FadeSeconds);
    }

    protected override void Paint(SKCanvas canvas)
    {
        float opacity = bridgeOpacity.Value;
        if (opacity < 1)
            Draw(canvas, path, dotPaint, dotColor, 1 - opacity);
        if (opacity <= 0)
            return;
        // The order matters: boards cover the shadow, and gaps go on top.
        Draw(canvas, shadowPath, boardPaint, shadowColor, opacity);
        Draw(canvas, path, boardPaint, boardColor, opacity);
        Draw(canvas, path, gapPaint, gapColor, opacity);
    }

    void Draw(SKCanvas canvas, SKPath line, SKPaint paint, SKColor color, float opacity)
    {
        var visibleColor = ApplyPaintAlpha(color);
        // Scales the color's own alpha, so 166 at half opacity becomes 83. The paints are static,
        // so the color is set before each use.
        paint.Color = visibleColor.WithAlpha((byte)(visibleColor.Alpha * opacity));
        canvas.DrawPath(line, paint);
    }
}
