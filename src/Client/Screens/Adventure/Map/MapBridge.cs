using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>A way between two places: a hanging bridge once both are open, else a row of dots.</summary>
public sealed class MapBridge : Widget
{
    const float Wide = 34;
    const float Down = 9;
    const float Sag = 26;
    const double FadeSeconds = 1;

    static readonly SKPaint boards = new()
    {
        IsAntialias = true,
        Style = SKPaintStyle.Stroke,
        StrokeWidth = Wide,
    };
    static readonly SKPaint gaps = new()
    {
        IsAntialias = true,
        Style = SKPaintStyle.Stroke,
        StrokeWidth = Wide,
        PathEffect = SKPathEffect.CreateDash([4, 18], 0),
    };
    static readonly SKPaint dots = new()
    {
        IsAntialias = true,
        Style = SKPaintStyle.Stroke,
        StrokeWidth = 9,
        StrokeCap = SKStrokeCap.Round,
        PathEffect = SKPathEffect.CreateDash([1, 25], 0),
    };
    static readonly SKColor under = Theme.Rgb(0x5a2a8a);
    static readonly SKColor board = Theme.Rgb(0xffe0c0);
    static readonly SKColor gap = Theme.Rgb(0xd98a6a);
    static readonly SKColor dot = Theme.White(0xa6);

    readonly MapNodeUI from;
    readonly MapNodeUI to;
    readonly SKPath path;
    readonly SKPath shadow = new();
    readonly NumberTween solid;

    public MapBridge(MapNodeUI from, MapNodeUI to)
    {
        (this.from, this.to) = (from, to);
        var (a, b) = (from.Object.Position, to.Object.Position);
        using var builder = new SKPathBuilder();
        builder.MoveTo(a.X, -a.Y);
        builder.QuadTo((a.X + b.X) / 2, -(a.Y + b.Y) / 2 + Sag, b.X, -b.Y);
        path = builder.Detach();
        path.Transform(SKMatrix.CreateTranslation(0, Down), shadow);
        solid = Object.Add<NumberTween>();
        Touchable = false;
    }

    /// <summary>Shows the way as the places at its ends look now.</summary>
    public void SetBridge(bool animate)
    {
        float goal = from.IsOpenPoint && to.IsOpenPoint ? 1 : 0;
        if (animate && solid.Value != goal)
            solid.PlayTo(goal, FadeSeconds);
        else if (!animate)
            solid.Value = goal;
    }

    protected override void Paint(SKCanvas canvas)
    {
        float share = solid.Value;
        if (share < 1)
            Draw(canvas, path, dots, dot, 1 - share);
        if (share <= 0)
            return;
        Draw(canvas, shadow, boards, under, share);
        Draw(canvas, path, boards, board, share);
        Draw(canvas, path, gaps, gap, share);
    }

    void Draw(SKCanvas canvas, SKPath line, SKPaint paint, SKColor color, float share)
    {
        paint.Color = color.WithAlpha((byte)(color.Alpha * Shade.Alpha / 255 * share));
        canvas.DrawPath(line, paint);
    }
}
