using Orrik.Host;
using SkiaSharp;
using static Velmora.VLScoreEvent;

namespace Velmora;

/// <summary>A piece of the body of a held note: it lies on the lanes, along one or across to the next.</summary>
public class VLNote3DElementLine2 : Component
{
    static readonly SKColor backgroundColor = Theme.Rgb(0x120a3a);

    readonly NoteColors colors;
    SKColor normalColor;
    SKColor heldColor;

    /// <param name="colors">Of the kind of note.</param>
    /// <param name="connectedLanes">
    /// How many lanes to the left and to the right a join reaches; none for a line along the lane.
    /// </param>
    public VLNote3DElementLine2(NoteColors colors, (int Left, int Right)? connectedLanes = null)
    {
        (this.colors, currentColors, ConnectedLanes) = (colors, colors, connectedLanes);
        Object.EulerAngles = new(90, 0, 0);
        foreach (int depth in (ReadOnlySpan<int>)[PlayDepth.BodyGlow, PlayDepth.BodyEdges, PlayDepth.Bodies])
        {
            var layer = Object.Add<Layer>();
            (layer.Line, layer.Depth, layer.IsTouchable) = (this, depth, false);
        }
        ChangeMaterial(eNoteMaterialType.Normal, isInactive: false);
    }

    public (int Left, int Right)? ConnectedLanes { get; }

    /// <summary>Its colours now: effects may hide its kind.</summary>
    protected NoteColors currentColors { get; private set; }

    /// <summary>Along the lane, with the object in its middle.</summary>
    public float Length { get; set; }

    /// <summary>From one lane to the next, and how much wider all is than on a field of six.</summary>
    public float LaneGap { get; set; } = 1;
    public float Size { get; set; } = 1;

    /// <summary>Beside that, an effect may change it; 1 changes nothing.</summary>
    public float Thickness { get; set; } = 1;

    /// <summary>A finger lies on it: it glows.</summary>
    public bool IsHeld { get; set; }

    protected SKColor EdgeColor { get; private set; }
    protected SKColor SurfaceColor => IsHeld ? heldColor : normalColor;

    public virtual void ChangeMaterial(eNoteMaterialType materialType, bool isInactive)
    {
        currentColors =
            isInactive ? NoteColors.Inactive
            : materialType == eNoteMaterialType.ColorLock ? NoteColors.Locked
            : colors;
        (EdgeColor, normalColor, heldColor) = (
            currentColors.Light,
            Blend.Lerp(backgroundColor, currentColors.Color, 0.72f),
            Blend.Lerp(backgroundColor, currentColors.Color, 0.9f)
        );
    }

    /// <summary>Paints one layer; y is the place along the lane.</summary>
    protected virtual void PaintLayer(SKCanvas canvas, int depth, float from, float to)
    {
        if (depth == PlayDepth.BodyGlow)
        {
            PaintGlow(canvas, from, to);
            return;
        }
        bool isEdge = depth == PlayDepth.BodyEdges;
        var paint = NotePaints.ForShader(NoteMaterial.Shared.GetShader(isEdge ? EdgeColor : SurfaceColor));
        var box = GetBounds(from, to);
        float inset = isEdge ? 0 : Theme.Notes.BodyEdgeWidth * Size;
        if (ConnectedLanes == null)
        {
            canvas.DrawRect(new SKRect(box.Left + inset, from, box.Right - inset, to), paint);
            return;
        }
        box.Inflate(-inset, -inset);
        float radius = Math.Min(box.Height / 2, 0.2f);
        canvas.DrawRoundRect(box, radius, radius, paint);
    }

    protected void PaintGlow(SKCanvas canvas, float from, float to)
    {
        float alpha = NoteMaterial.Shared.GetAlpha(Math.Max(0, from) + 1); // what an effect hides must not glow either
        if (IsHeld && alpha > 0)
            NoteAtlas.DrawSoftBox(
                canvas,
                GetBounds(from, to),
                NotePaints.ForTint(currentColors.Color, 0.6f * alpha, isLight: true)
            );
    }

    /// <summary>A join is as thick as a line is wide.</summary>
    SKRect GetBounds(float from, float to)
    {
        float halfWidth = Theme.Notes.BodyWidth / 2 * Size * Thickness;
        return ConnectedLanes is var (left, right)
            ? new(left * LaneGap - halfWidth, from - halfWidth, right * LaneGap + halfWidth, to + halfWidth)
            : new(-halfWidth, from, halfWidth, to);
    }

    void Paint(SKCanvas canvas, int depth)
    {
        float middle = Object.WorldMatrix.M43;
        canvas.Scale(1, -1);
        canvas.Translate(0, -middle);
        float from = middle - Length / 2;
        float to = Math.Min(middle + Length / 2, PlayField.LaneLength * PlayField.DrawDistanceRatio);
        if (to > from || ConnectedLanes != null)
            PaintLayer(canvas, depth, from, to);
    }

    /// <summary>All edges lie below all fills: so pieces that meet become one body.</summary>
    sealed class Layer : Widget
    {
        public VLNote3DElementLine2? Line { get; set; }

        protected override void Paint(SKCanvas canvas) => Line!.Paint(canvas, Depth);
    }
}
