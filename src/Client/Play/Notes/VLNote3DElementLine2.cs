using Orrik.Host;
using SkiaSharp;
using static Velmora.VLScoreEvent;

namespace Velmora;

/// <summary>A piece of the body of a held note: it lies on the lanes, along one or across to the next.</summary>
public class VLNote3DElementLine2 : Component
{
    static readonly SKColor ground = Theme.Rgb(0x120a3a);

    readonly NoteColors colors;
    SKColor fill;
    SKColor heldFill;

    /// <param name="colors">Of the kind of note.</param>
    /// <param name="across">
    /// How many lanes to the left and to the right a join reaches; none for a line along the lane.
    /// </param>
    public VLNote3DElementLine2(NoteColors colors, (int Left, int Right)? across = null)
    {
        (this.colors, tones, Across) = (colors, colors, across);
        Object.Angles = new(90, 0, 0);
        foreach (int depth in (ReadOnlySpan<int>)[PlayDepth.BodyGlow, PlayDepth.BodyEdges, PlayDepth.Bodies])
        {
            var layer = Object.Add<Layer>();
            (layer.Line, layer.Depth, layer.Touchable) = (this, depth, false);
        }
        ChangeMaterial(eNoteMaterialType.Normal, isInactive: false);
    }

    public (int Left, int Right)? Across { get; }

    /// <summary>Its colours now: effects may hide its kind.</summary>
    protected NoteColors tones { get; private set; }

    /// <summary>Along the lane, with the object in its middle.</summary>
    public float Length { get; set; }

    /// <summary>From one lane to the next, and how much wider all is than on a field of six.</summary>
    public float LaneGap { get; set; } = 1;
    public float Size { get; set; } = 1;

    /// <summary>Beside that, an effect may change it; 1 changes nothing.</summary>
    public float Thickness { get; set; } = 1;

    /// <summary>A finger lies on it: it glows.</summary>
    public bool IsHeld { get; set; }

    protected SKColor Light { get; private set; }
    protected SKColor Fill => IsHeld ? heldFill : fill;

    public virtual void ChangeMaterial(eNoteMaterialType materialType, bool isInactive)
    {
        tones =
            isInactive ? NoteColors.Inactive
            : materialType == eNoteMaterialType.ColorLock ? NoteColors.Locked
            : colors;
        (Light, fill, heldFill) = (
            tones.Light,
            Blend.Mix(ground, tones.Color, 0.72f),
            Blend.Mix(ground, tones.Color, 0.9f)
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
        var paint = NoteInk.Shaded(NoteMaterial.Shared.Along(isEdge ? Light : Fill));
        var box = BoxOf(from, to);
        float inset = isEdge ? 0 : Theme.Notes.BodyEdge * Size;
        if (Across == null)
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
        float seen = NoteMaterial.Shared.AlphaAt(Math.Max(0, from) + 1); // what an effect hides must not glow either
        if (IsHeld && seen > 0)
            NoteSheet.DrawSoftBox(canvas, BoxOf(from, to), NoteInk.Tinted(tones.Color, 0.6f * seen, isLight: true));
    }

    /// <summary>A join is as thick as a line is wide.</summary>
    SKRect BoxOf(float from, float to)
    {
        float half = Theme.Notes.BodyWidth / 2 * Size * Thickness;
        return Across is var (left, right)
            ? new(left * LaneGap - half, from - half, right * LaneGap + half, to + half)
            : new(-half, from, half, to);
    }

    void Paint(SKCanvas canvas, int depth)
    {
        float middle = Object.World.M43;
        canvas.Scale(1, -1);
        canvas.Translate(0, -middle);
        float from = middle - Length / 2;
        float to = Math.Min(middle + Length / 2, PlayField.LaneLength * PlayField.FarRatio);
        if (to > from || Across != null)
            PaintLayer(canvas, depth, from, to);
    }

    /// <summary>All edges lie below all fills: so pieces that meet become one body.</summary>
    sealed class Layer : Widget
    {
        public VLNote3DElementLine2? Line { get; set; }

        protected override void Paint(SKCanvas canvas) => Line!.Paint(canvas, Depth);
    }
}
