using SkiaSharp;

namespace Velmora;

/// <summary>The body of a vibrato: a wave on a strip as wide as its lane.</summary>
public sealed class VLNote3DElementVibratoLine() : VLNote3DElementLine2(NoteColors.Vibrato)
{
    const int Steps = 96;
    const float Frequency = 5.2f;
    const float Amplitude = 0.22f;

    /// <summary>
    /// Keeps the wave solid for longer where notes fade, so that its bright edges don't show through its surface.
    /// </summary>
    const int LayerCount = 6;

    readonly SKPoint[] wave = new SKPoint[Steps + 1];

    protected override void PaintLayer(SKCanvas canvas, int depth, float from, float to)
    {
        if (depth == PlayDepth.BodyGlow)
        {
            canvas.DrawRect(
                new SKRect(-0.46f * Size, from, 0.46f * Size, to),
                NotePaints.ForShader(NoteMaterial.Shared.GetShader(CurrentColors.Color), 0.2f)
            );
            PaintGlow(canvas, from, to);
            return;
        }
        // The phase is measured from the far end, so that the wave keeps its shape while its near end disappears.
        // Towards the far end, it becomes flat.
        float end = Object.WorldPosition.Z + Length / 2;
        for (int i = 0; i <= Steps; i++)
        {
            float z = from + (to - from) * i / Steps;
            float distance = (end - z) / Size;
            wave[i] = new(Amplitude * Size * MathF.Sin(distance * Frequency) * Math.Min(1, distance), z);
        }
        bool isEdge = depth == PlayDepth.BodyEdges;
        var paint = NotePaints.ForShader(NoteMaterial.Shared.GetShader(isEdge ? EdgeColor : SurfaceColor, LayerCount));
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = (isEdge ? 0.38f : 0.28f) * Size;
        // DrawPoints would draw each segment separately, which is very slow in perspective.
        using var builder = new SKPathBuilder();
        builder.AddPoly(wave, close: false);
        using var path = builder.Detach();
        canvas.DrawPath(path, paint);
    }
}
