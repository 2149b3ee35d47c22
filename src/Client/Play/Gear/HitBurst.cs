using SkiaSharp;

namespace Velmora;

/// <summary>
/// The effect of a hit: a flash, a growing outline, a beam of light along the lane, and small stars, or arrows for a
/// flick. It hardly extends beyond its lane. In quick series, some bursts are small.
/// </summary>
public sealed class HitBurst : HitEffect
{
    static readonly int[] starAngles = [20, 55, 90, 125, 160, 205, 250, 290, 335];
    static readonly SKPath[] arrows =
    [
        .. Enumerable.Range(0, 3).Select(static i => NoteShapes.Chevron(0.3f - i * 0.26f, 0.16f, 0.2f, 0.13f)),
    ];

    const float SmallStrength = 0.2f;
    const float SmallFlashSize = 0.7f;

    readonly Beam beam;
    readonly int direction;

    /// <param name="direction">Direction of the flick: -1 to the left, 1 to the right, 0 for other notes.</param>
    public HitBurst(NoteColors colors, int direction = 0)
        : base(colors, seconds: 0.3)
    {
        this.direction = direction;
        beam = new(colors.Color);
        // Lay the beam onto the lane.
        beam.Object.EulerAngles = new(90 - PlayField.CameraPitch, 0, 0);
    }

    /// <summary>Whether the flash is smaller, and everything around it smaller and weaker.</summary>
    public bool IsSmall { get; set; }

    float Strength => IsSmall ? SmallStrength : 1;
    float FlashSize => IsSmall ? SmallFlashSize : 1;

    protected override void Build() => Object.With(beam);

    protected override void OnProgress()
    {
        beam.Color = Colors.Color;
        beam.Size = Size;
        beam.Length = 3.4f + 2 * Progress * (2 - Progress);
        beam.Intensity = 0.7f * Strength * (1 - Progress);
    }

    protected override void Paint(SKCanvas canvas)
    {
        float remaining = 1 - Progress;
        float spread = 1 - remaining * remaining;
        float alpha = Math.Min(1, 1.6f * remaining);
        float coreAlpha = Math.Clamp(1.5f * (1 - Progress * 1.6f), 0, 1);
        canvas.Scale(Size, -Size);
        NoteAtlas.Glow.Draw(
            canvas,
            NotePaints.ForTint(Colors.Color, Strength * alpha, isLight: true),
            1.05f + 0.25f * Strength * spread
        );
        JudgeOutline.Draw(canvas, 0.94f * FlashSize, 0.52f * FlashSize, NotePaints.ForColor(Colors.Light, coreAlpha));
        JudgeOutline.Draw(
            canvas,
            0.82f * FlashSize,
            0.4f * FlashSize,
            NotePaints.ForColor(direction == 0 ? SKColors.White : Colors.Color, coreAlpha)
        );
        JudgeOutline.Draw(
            canvas,
            0.98f + 0.3f * Strength * spread,
            0.56f + 0.36f * Strength * spread,
            NotePaints.ForLine(Colors.Light, 0.012f + 0.06f * Strength * remaining, alpha)
        );
        if (direction == 0)
            PaintStars(canvas, spread, alpha);
        else
            PaintArrows(canvas, spread, alpha);
    }

    void PaintStars(SKCanvas canvas, float spread, float alpha)
    {
        float starSize = 0.4f + 0.6f * Strength;
        for (int i = 0; i < starAngles.Length; i++)
        {
            bool isLarge = i % 2 == 1;
            var (sin, cos) = MathF.SinCos(starAngles[i] * MathF.PI / 180);
            float distance = 0.34f + spread * (isLarge ? 0.44f : 0.3f);
            float size = starSize * (isLarge ? 1 : 0.67f) * MathF.Sin(MathF.PI * (0.15f + 0.85f * Progress));
            DrawStar(
                canvas,
                cos * (distance + 0.14f),
                sin * distance,
                size,
                rotation: Progress * 70 + i * 9,
                isLarge ? SKColors.White : Colors.Light,
                alpha
            );
        }
    }

    void PaintArrows(SKCanvas canvas, float spread, float alpha)
    {
        canvas.Scale(-direction, 1);
        canvas.Translate(-0.3f * spread, 0);
        for (int i = 0; i < arrows.Length; i++)
            canvas.DrawPath(arrows[i], NotePaints.ForColor(SKColors.White, alpha * (0.5f + i * 0.25f)));
    }
}
