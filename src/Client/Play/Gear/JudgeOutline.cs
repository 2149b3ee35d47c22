using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// The outline in which a note is due. The style in force colours it and puts a badge on its upper edge.
/// </summary>
public sealed class JudgeOutline : Widget
{
    static readonly (SKColor Line, SKColor Fill, SKPath? Badge)[] styles =
    [
        (SKColors.White, Theme.Rgb(0x2a1c66), null),
        (Theme.Gold, Theme.Rgb(0x5c3c08), NoteShapes.Star(0.1f)),
        (
            Theme.Rgb(0xff8cc6),
            Theme.Rgb(0x5e1a48),
            NoteShapes.Join(
                NoteShapes.Upright(0.05f, 0.06f, 0.08f, 0.045f),
                NoteShapes.Upright(-0.04f, 0.06f, 0.08f, 0.045f)
            )
        ),
        (
            Theme.Rgb(0x7fe0ff),
            Theme.Rgb(0x114a70),
            NoteShapes.Join(NoteShapes.Pill(0.15f, 0.035f, 0, 0.035f), NoteShapes.Pill(0.15f, 0.035f, 0, -0.035f))
        ),
        (
            Theme.Rgb(0x83f2c0),
            Theme.Rgb(0x0f4f42),
            NoteShapes.Soft(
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
        (this.style, this.size, Depth, Touchable) = (style, size, PlayDepth.Circles, false);
        Object.Angles = new(PlayField.CameraPitch, 0, 0);
    }

    /// <summary>From 1, when a shield takes a blow, down to 0.</summary>
    public float Guard { get; set; }

    /// <summary>A box with round ends around the middle of a hit point.</summary>
    public static void Draw(SKCanvas canvas, float width, float height, SKPaint paint) =>
        canvas.DrawRoundRect(new SKRect(-width / 2, -height / 2, width / 2, height / 2), height / 2, height / 2, paint);

    protected override void Paint(SKCanvas canvas)
    {
        if (Object.Parent?.Parent?.World.M22 < 0)
            return; // its lanes still look down
        var (line, fill, badge) = styles[(int)style];
        canvas.Scale(size, -size);
        float beat = PlayBeat.Strength;
        if (badge != null || Guard > 0)
            NoteSheet.Glow.Draw(
                canvas,
                NoteInk.Tinted(line, 0.35f + 0.15f * beat + 0.5f * Guard, isLight: true),
                1 + 0.25f * Guard
            );
        Draw(canvas, 0.96f, 0.54f, NoteInk.Plain(fill, 0.72f));
        const float width = Theme.Notes.OutlineLine;
        if (badge == null)
            Draw(canvas, 0.94f + 0.04f * beat, 0.52f + 0.04f * beat, NoteInk.Line(line, width, 0.3f * beat));
        Draw(canvas, 0.94f, 0.52f, NoteInk.Line(line, width, 0.94f));
        if (Guard > 0)
        {
            float spread = 1 - Guard;
            Draw(canvas, 0.94f + 0.5f * spread, 0.52f + 0.5f * spread, NoteInk.Line(line, 0.07f * Guard, Guard));
            Draw(canvas, 0.9f, 0.48f, NoteInk.Plain(line, 0.7f * Guard));
        }
        if (badge == null)
            return;
        canvas.Translate(0, 0.26f);
        canvas.DrawCircle(0, 0, 0.15f, NoteInk.Plain(fill));
        canvas.DrawCircle(0, 0, 0.125f, NoteInk.Plain(line));
        canvas.DrawPath(badge, NoteInk.Plain(fill));
    }
}
