using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// While a note is held: its outline in the colour of its kind, a white core, and small stars that rise. Each step of
/// combo keeps it alive.
/// </summary>
public sealed class HoldGlow(NoteColors colors) : HitPicture(colors, seconds: 0.15)
{
    const int Stars = 8;

    float loop;

    protected override void Moved() => loop = (float)(Clock.Time * 2 % 1);

    protected override void Paint(SKCanvas canvas)
    {
        float shown = 1 - Time * Time;
        float beat = 0.04f * MathF.Sin(loop * 2 * MathF.PI);
        canvas.Scale(Size, -Size);
        NoteSheet.Glow.Draw(canvas, NoteInk.Tinted(Colors.Color, 0.9f * shown, isLight: true), 1.15f + beat);
        JudgeOutline.Draw(canvas, 0.96f, 0.54f, NoteInk.Plain(Colors.Color, shown));
        JudgeOutline.Draw(canvas, 0.8f, 0.38f, NoteInk.Plain(SKColors.White, shown));
        JudgeOutline.Draw(canvas, 1.1f + beat, 0.68f + beat, NoteInk.Line(Colors.Light, 0.025f, 0.9f * shown));
        for (int i = 0; i < Stars; i++)
        {
            float up = (loop + i * 0.37f) % 1;
            DrawStar(
                canvas,
                (i * 0.29f % 1 - 0.5f) * 0.9f,
                0.3f + up * 0.62f,
                0.5f * (1 - up * 0.5f),
                i * 20,
                i % 2 == 1 ? Colors.Light : SKColors.White,
                shown * (1 - up * up)
            );
        }
    }
}
