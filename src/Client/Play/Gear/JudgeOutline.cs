using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// The outline in which a note has to be hit. Its style determines the color and the badge on its upper edge.
/// </summary>
public sealed class JudgeOutline : Widget
{
    /// <summary>Colors and badges by <see cref="eJudgeCircleStyle"/>.</summary>
    static readonly (SKColor Line, SKColor Fill, SKPath? Badge)[] styles =
    [
        (SKColors.White, Theme.Rgb(0x2a1c66), null),
        (Theme.Gold, Theme.Rgb(0x5c3c08), NoteShapes.Star(0.1f)),
        (
            Theme.Rgb(0xfff08a),
            Theme.Rgb(0x40335c),
            // A plus: an arrow would look like an instruction to flick.
            NoteShapes.Join(NoteShapes.Capsule(0.16f, 0.05f), NoteShapes.Capsule(0.05f, 0.16f))
        ),
        (
            Theme.Rgb(0x7fe0ff),
            Theme.Rgb(0x114a70),
            NoteShapes.Join(NoteShapes.Capsule(0.15f, 0.035f, 0, 0.035f), NoteShapes.Capsule(0.15f, 0.035f, 0, -0.035f))
        ),
        (
            Theme.Rgb(0x83f2c0),
            Theme.Rgb(0x0f4f42),
            NoteShapes.RoundedPolygon(
                0.03f,
                (0, 0.1f),
                (0.085f, 0.06f),
                (0.075f, -0.03f),
                (0, -0.1f),
                (-0.075f, -0.03f),
                (-0.085f, 0.06f)
            )
        ),
    ];

    readonly eJudgeCircleStyle style;
    readonly float size;

    public JudgeOutline(eJudgeCircleStyle style, float size)
    {
        this.style = style;
        this.size = size;
        Depth = PlayDepth.Circles;
        IsTouchable = false;
        Object.EulerAngles = new(PlayField.CameraPitch, 0, 0);
    }

    /// <summary>Strength of the flash when a shield absorbs a break: from 1 down to 0.</summary>
    public float ShieldFlash { get; set; }

    /// <summary>Draws a rectangle with round ends around the origin.</summary>
    public static void Draw(SKCanvas canvas, float width, float height, SKPaint paint) =>
        canvas.DrawRoundRect(new SKRect(-width / 2, -height / 2, width / 2, height / 2), height / 2, height / 2, paint);

    protected override void Paint(SKCanvas canvas)
    {
        if (Object.Parent?.Parent?.WorldMatrix.M22 < 0)
            return; // The lanes are still facing down.
        var (line, fill, badge) = styles[(int)style];
        canvas.Scale(size, -size);
        float beat = BeatPulse.Intensity;
        if (badge != null || ShieldFlash > 0)
            NoteAtlas.Glow.Draw(
                canvas,
                NotePaints.ForTint(line, 0.35f + 0.15f * beat + 0.5f * ShieldFlash, isLight: true),
                1 + 0.25f * ShieldFlash
            );
        Draw(canvas, 0.96f, 0.54f, NotePaints.ForColor(fill, 0.72f));
        const float width = Theme.Notes.OutlineLineWidth;
        if (badge == null)
            Draw(canvas, 0.94f + 0.04f * beat, 0.52f + 0.04f * beat, NotePaints.ForLine(line, width, 0.3f * beat));
        Draw(canvas, 0.94f, 0.52f, NotePaints.ForLine(line, width, 0.94f));
        if (ShieldFlash > 0)
        {
            float spread = 1 - ShieldFlash;
            Draw(
                canvas,
                0.94f + 0.5f * spread,
                0.52f + 0.5f * spread,
                NotePaints.ForLine(line, 0.07f * ShieldFlash, ShieldFlash)
            );
            Draw(canvas, 0.9f, 0.48f, NotePaints.ForColor(line, 0.7f * ShieldFlash));
        }
        if (badge == null)
            return;
        canvas.Translate(0, 0.26f);
        canvas.DrawCircle(0, 0, 0.15f, NotePaints.ForColor(fill));
        canvas.DrawCircle(0, 0, 0.125f, NotePaints.ForColor(line));
        canvas.DrawPath(badge, NotePaints.ForColor(fill));
    }
}
