using Orrik.Host;
using SkiaSharp;
using static Velmora.VLScoreEvent;

namespace Velmora;

/// <summary>
/// A part of the body of a held note. It lies on the lanes, either along a lane or across from one lane to another.
/// </summary>
public class VLNote3DElementLine2 : Component
{
    static readonly SKColor backgroundColor = Theme.Rgb(0x120a3a);

    readonly NoteColors colors;
    SKColor normalColor;
    SKColor heldColor;

    /// <param name="colors">Colors of the type of note.</param>
    /// <param name="connectedLanes">
    /// The first and the last lane that a part across the lanes connects, relative to its position. Null for a part
    /// along a lane.
    /// </param>
    public VLNote3DElementLine2(NoteColors colors, (int Left, int Right)? connectedLanes = null)
    {
        this.colors = colors;
        CurrentColors = colors;
        ConnectedLanes = connectedLanes;
        Object.EulerAngles = new(90, 0, 0);
        foreach (int depth in (ReadOnlySpan<int>)[PlayDepth.BodyGlow, PlayDepth.BodyEdges, PlayDepth.Bodies])
        {
            var layer = Object.Add<Layer>();
            layer.Line = this;
            layer.Depth = depth;
            layer.IsTouchable = false;
        }
        ChangeMaterial(eNoteMaterialType.Normal, isInactive: false);
    }

    /// <summary>
    /// The first and the last lane that a part across the lanes connects, relative to its position. Null for a part
    /// along a lane.
    /// </summary>
    public (int Left, int Right)? ConnectedLanes { get; }

    /// <summary>The current colors, which depend on effects and on the state of the note.</summary>
    protected NoteColors CurrentColors { get; private set; }

    /// <summary>Length along the lane. The object is at its center.</summary>
    public float Length { get; set; }

    /// <summary>Distance between two lanes.</summary>
    public float LaneGap { get; set; } = 1;

    /// <summary>Scale of the note. 1 is the scale on a gear with six lanes.</summary>
    public float Size { get; set; } = 1;

    /// <summary>Additional factor for the thickness.</summary>
    public float Thickness { get; set; } = 1;

    /// <summary>Whether the player is holding the note, which makes it glow.</summary>
    public bool IsHeld { get; set; }

    protected SKColor EdgeColor { get; private set; }
    protected SKColor SurfaceColor => IsHeld ? heldColor : normalColor;

    public virtual void ChangeMaterial(eNoteMaterialType materialType, bool isInactive)
    {
        if (isInactive)
            CurrentColors = NoteColors.Inactive;
        else
            CurrentColors = materialType == eNoteMaterialType.ColorLock ? NoteColors.Locked : colors;
        EdgeColor = CurrentColors.Light;
        normalColor = Blend.Lerp(backgroundColor, CurrentColors.Color, 0.72f);
        heldColor = Blend.Lerp(backgroundColor, CurrentColors.Color, 0.9f);
    }

    /// <summary>Paints one layer. The y axis of the canvas is the distance to the hit position.</summary>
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
        // The glow must not reveal a note that an effect hides.
        float alpha = NoteMaterial.Shared.GetAlpha(Math.Max(0, from) + 1);
        if (IsHeld && alpha > 0)
            NoteAtlas.DrawSoftBox(
                canvas,
                GetBounds(from, to),
                NotePaints.ForTint(CurrentColors.Color, 0.6f * alpha, isLight: true)
            );
    }

    /// <summary>Returns the area of the body. A part across the lanes is as thick as a part along them.</summary>
    SKRect GetBounds(float from, float to)
    {
        float halfWidth = Theme.Notes.BodyWidth / 2 * Size * Thickness;
        return ConnectedLanes is var (left, right)
            ? new(left * LaneGap - halfWidth, from - halfWidth, right * LaneGap + halfWidth, to + halfWidth)
            : new(-halfWidth, from, halfWidth, to);
    }

    void Paint(SKCanvas canvas, int depth)
    {
        float middle = Object.WorldPosition.Z;
        canvas.Scale(1, -1);
        canvas.Translate(0, -middle);
        float from = middle - Length / 2;
        float to = Math.Min(middle + Length / 2, PlayField.LaneLength * PlayField.DrawDistanceRatio);
        if (to > from || ConnectedLanes != null)
            PaintLayer(canvas, depth, from, to);
    }

    /// <summary>
    /// A layer of the body. The edges of all parts are below the surfaces of all parts, so that adjacent parts look
    /// like one body.
    /// </summary>
    sealed class Layer : Widget
    {
        public VLNote3DElementLine2? Line { get; set; }

        protected override void Paint(SKCanvas canvas) => Line!.Paint(canvas, Depth);
    }
}
