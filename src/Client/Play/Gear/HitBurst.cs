using SkiaSharp;

namespace Velmora;

/// <summary>
/// A hit: a flash, a growing outline, light up the lane, and small stars, or arrows for a flick. It hardly leaves its
/// lane.
/// </summary>
public sealed class HitBurst : HitPicture
{
    static readonly int[] angles = [20, 55, 90, 125, 160, 205, 250, 290, 335];
    static readonly SKPath[] arrows =
    [
        .. Enumerable.Range(0, 3).Select(static i => NoteShapes.Chevron(0.3f - i * 0.26f, 0.16f, 0.2f, 0.13f)),
    ];

    readonly Beam beam;
    readonly int way;

    /// <param name="way">-1 flicks to the left, 1 to the right; 0 is no flick.</param>
    public HitBurst(NoteColors colors, int way = 0)
        : base(colors, seconds: 0.3)
    {
        this.way = way;
        beam = new(colors.Color);
        beam.Object.Angles = new(90 - PlayField.CameraPitch, 0, 0); // down onto the lane
    }

    protected override void Build() => Object.With(beam);

    protected override void Moved()
    {
        (beam.Color, beam.Size) = (Colors.Color, Size);
        (beam.Length, beam.Strength) = (3.4f + 2 * Time * (2 - Time), 0.85f * (1 - Time));
    }

    protected override void Paint(SKCanvas canvas)
    {
        float left = 1 - Time;
        float spread = 1 - left * left;
        float shown = Math.Min(1, 1.6f * left);
        float solid = Math.Clamp(1.5f * (1 - Time * 1.6f), 0, 1);
        canvas.Scale(Size, -Size);
        NoteSheet.Glow.Draw(canvas, NoteInk.Tinted(Colors.Color, shown, isLight: true), 1.05f + 0.25f * spread);
        JudgeOutline.Draw(canvas, 0.94f, 0.52f, NoteInk.Plain(Colors.Light, solid));
        JudgeOutline.Draw(canvas, 0.82f, 0.4f, NoteInk.Plain(way == 0 ? SKColors.White : Colors.Color, solid));
        JudgeOutline.Draw(
            canvas,
            0.98f + 0.3f * spread,
            0.56f + 0.36f * spread,
            NoteInk.Line(Colors.Light, 0.012f + 0.06f * left, shown)
        );
        if (way == 0)
            PaintStars(canvas, spread, shown);
        else
            PaintArrows(canvas, spread, shown);
    }

    void PaintStars(SKCanvas canvas, float spread, float shown)
    {
        for (int i = 0; i < angles.Length; i++)
        {
            bool isLarge = i % 2 == 1;
            var (sin, cos) = MathF.SinCos(angles[i] * MathF.PI / 180);
            float reach = 0.34f + spread * (isLarge ? 0.44f : 0.3f);
            float size = (isLarge ? 1 : 0.67f) * MathF.Sin(MathF.PI * (0.15f + 0.85f * Time));
            DrawStar(
                canvas,
                cos * (reach + 0.14f),
                sin * reach,
                size,
                Time * 70 + i * 9,
                isLarge ? SKColors.White : Colors.Light,
                shown
            );
        }
    }

    void PaintArrows(SKCanvas canvas, float spread, float shown)
    {
        canvas.Scale(-way, 1);
        canvas.Translate(-0.3f * spread, 0);
        for (int i = 0; i < arrows.Length; i++)
            canvas.DrawPath(arrows[i], NoteInk.Plain(SKColors.White, shown * (0.5f + i * 0.25f)));
    }
}
