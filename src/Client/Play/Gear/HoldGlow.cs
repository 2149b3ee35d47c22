using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// The effect of a held note: its outline in the color of its type, a white core, and small rising stars. It is
/// restarted about eight times per second while the note is held, and disappears soon afterwards.
/// </summary>
public sealed class HoldGlow(NoteColors colors) : HitEffect(colors, seconds: 0.3)
{
    const int StarCount = 8;

    /// <summary>
    /// The progress at which the effect begins to fade. It is usually restarted before that, so it doesn't flicker.
    /// </summary>
    const float FadeStart = 0.55f;

    float phase;

    protected override void OnProgress() => phase = (float)(Clock.Time * 2 % 1);

    protected override void Paint(SKCanvas canvas)
    {
        float alpha = Math.Min(1, (1 - Progress) / (1 - FadeStart));
        float pulse = 0.04f * MathF.Sin(phase * 2 * MathF.PI);
        canvas.Scale(Size, -Size);
        NoteAtlas.Glow.Draw(canvas, NotePaints.ForTint(Colors.Color, 0.9f * alpha, isLight: true), 1.15f + pulse);
        JudgeOutline.Draw(canvas, 0.96f, 0.54f, NotePaints.ForColor(Colors.Color, alpha));
        JudgeOutline.Draw(canvas, 0.8f, 0.38f, NotePaints.ForColor(SKColors.White, alpha));
        JudgeOutline.Draw(canvas, 1.1f + pulse, 0.68f + pulse, NotePaints.ForLine(Colors.Light, 0.025f, 0.9f * alpha));
        for (int i = 0; i < StarCount; i++)
        {
            float height = (phase + i * 0.37f) % 1;
            DrawStar(
                canvas,
                (i * 0.29f % 1 - 0.5f) * 0.9f,
                0.3f + height * 0.62f,
                0.5f * (1 - height * 0.5f),
                rotation: i * 20,
                i % 2 == 1 ? Colors.Light : SKColors.White,
                alpha * (1 - height * height)
            );
        }
    }
}
