using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>A star's exp in her level, over the striped exp that she would have.</summary>
sealed class ExpBars : Widget
{
    const float BarHeight = 32;

    public ExpBars(float width)
    {
        SetSize(width, BarHeight);
        Expected = Gauge(new Stripes(), new Shape(0, BarHeight, Theme.Marks.Track, Shape.Round));
        Current = Gauge(new Shape(0, BarHeight, new Gradient(90, (0, Theme.Rgb(0x8c7bff)), (1, Theme.Violet)), Shape.Round), null);
        this.With(Expected, Current);

        Guage Gauge(Widget fill, Widget? track)
        {
            fill.Height = BarHeight;
            var bar = new Bar { Width = width, Height = BarHeight, Track = track, Fill = fill };
            var gauge = bar.Object.Add<Guage>();
            gauge.GuageBar = bar;
            return gauge;
        }
    }

    public Guage Current { get; }
    public Guage Expected { get; }

    /// <summary>Pink stripes that lean, in a round bar.</summary>
    sealed class Stripes : Widget
    {
        const float Step = 18, Lean = 15;

        static readonly SKPaint paint = new() { IsAntialias = true };
        static readonly SKColor dark = Theme.Rgb(0xff9bcb), light = Theme.Rgb(0xffb7d9);

        protected override void Paint(SKCanvas canvas)
        {
            if (Width < 1) return;
            int saved = canvas.Save();
            using var edge = new SKRoundRect(Box, Height / 2);
            canvas.ClipRoundRect(edge, antialias: true);
            paint.Color = dark.WithAlpha(Shade.Alpha);
            canvas.DrawRect(Box, paint);
            (paint.Color, paint.StrokeWidth, paint.Style) = (light.WithAlpha(Shade.Alpha), Step, SKPaintStyle.Stroke);
            for (float x = Box.Left; x < Box.Right + Lean; x += 2 * Step) canvas.DrawLine(x - Lean / 2, Box.Bottom + Step, x + Lean / 2, Box.Top - Step, paint);
            paint.Style = SKPaintStyle.Fill;
            canvas.RestoreToCount(saved);
        }
    }
}
