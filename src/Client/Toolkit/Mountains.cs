using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// The peaks along the window's lower edge, in front of the night sky: a dark body, a lit side and snow on top.
/// </summary>
public sealed class Mountains : KeptDrawing
{
    const float Foot = 1100; // below the field's lower edge

    static readonly (float X, float Top, float Reach, SKColor Dark, SKColor Lit)[] peaks =
    [
        (170, 560, 420, Theme.Rgb(0x5a34b8), Theme.Rgb(0x8a5ce0)),
        (1770, 520, 460, Theme.Rgb(0x5a34b8), Theme.Rgb(0x8a5ce0)),
        (520, 690, 330, Theme.Rgb(0x6a3ac0), Theme.Rgb(0xa56ae6)),
        (1430, 680, 340, Theme.Rgb(0x6a3ac0), Theme.Rgb(0xa56ae6)),
    ];

    static readonly Gradient ground = new(
        180,
        (0, Theme.Rgb(0x1a0a45, 0)),
        (0.5f, Theme.Rgb(0x1a0a45, 0xdb)),
        (1, Theme.Rgb(0x1a0a45))
    );

    protected override void Created() => Fit();

    protected override void LateFrame() => Fit();

    void Fit() => SetSize(Screen.VisibleWidth, Screen.VisibleHeight);

    protected override void Draw(SKCanvas canvas)
    {
        canvas.Translate(0, Height - Screen.Height);
        using var paint = new SKPaint { IsAntialias = true };
        foreach (var (place, top, reach, dark, lit) in peaks)
        {
            float x = place < Screen.Width / 2 ? place : place + Width - Screen.Width; // as far from its side as ever
            float rise = Foot - top;
            Fill(dark, (x, top), (x + reach, Foot), (x - reach, Foot));
            Fill(
                lit,
                (x, top),
                (x - reach, Foot),
                (x - reach * 0.2f, Foot),
                (x + reach * 0.06f, top + reach * 0.55f),
                (x - reach * 0.07f, top + reach * 0.36f)
            );
            Fill(
                Theme.Rgb(0xffe9f5),
                (x, top),
                (x + reach * 0.19f, top + rise * 0.19f),
                (x + reach * 0.09f, top + rise * 0.16f),
                (x + reach * 0.02f, top + rise * 0.23f),
                (x - reach * 0.07f, top + rise * 0.17f),
                (x - reach * 0.19f, top + rise * 0.19f)
            );
        }

        var shade = new SKRect(0, 800, Width, Screen.Height);
        using var colors = ground.Over(shade);
        paint.Shader = colors;
        canvas.DrawRect(shade, paint);

        void Fill(SKColor color, params ReadOnlySpan<(float X, float Y)> corners)
        {
            using var builder = new SKPathBuilder();
            builder.MoveTo(corners[0].X, corners[0].Y);
            foreach (var (x, y) in corners[1..])
                builder.LineTo(x, y);
            paint.Color = color;
            canvas.DrawPath(builder.Detach(), paint);
        }
    }
}
