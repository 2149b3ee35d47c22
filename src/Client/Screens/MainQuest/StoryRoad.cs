using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>The road through the sky on which the planets of the story travel.</summary>
public sealed class StoryRoad : KeptDrawing
{
    const float High = 300;
    const float Step = 20;
    const float Breadth = 30;
    const float DotWidth = 7;
    const float DotGap = 24;
    const float Wave = 1240;
    const float Swing = 45;
    const float Slope = 0.03f;
    const float MiddleUp = 145;

    /// <summary>How far the middle of the planets' strip stands above that of the field.</summary>
    internal const float StripUp = 114;

    /// <summary>
    /// How high it runs above the middle of the field, so far beside it: lowest in the middle, where the largest planet
    /// stands.
    /// </summary>
    public static float UpAt(float x) => MiddleUp - Swing * MathF.Cos(x / Wave * MathF.Tau) + Slope * x;

    /// <summary>The light of a chapter.</summary>
    public static Shape Glow(uint color) =>
        new(
            Screen.Width,
            Screen.Height,
            new(0, (0, Theme.Rgb(color, 0x90)), (1, Theme.Rgb(color, 0))) { Around = (0.5f, 0.43f, 900, 520) }
        )
        {
            Touchable = false,
        };

    protected override void Created() => Fit();

    protected override void LateFrame() => Fit();

    protected override void Draw(SKCanvas canvas)
    {
        using var builder = new SKPathBuilder();
        float half = Box.Width / 2;
        builder.MoveTo(0, Down(-half));
        for (float x = Step; x <= Box.Width + Step; x += Step)
            builder.LineTo(x, Down(x - half));
        using var road = builder.Detach();
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = Breadth,
            Color = Theme.White(0x1a),
        };
        canvas.DrawPath(road, paint);
        using var dots = SKPathEffect.CreateDash([2, DotGap], 0);
        (paint.StrokeWidth, paint.StrokeCap, paint.Color, paint.PathEffect) = (
            DotWidth,
            SKStrokeCap.Round,
            Theme.White(0xe6),
            dots
        );
        canvas.DrawPath(road, paint);

        static float Down(float x) => High / 2 + MiddleUp - UpAt(x);
    }

    void Fit()
    {
        SetSize(Screen.VisibleWidth, High);
        Object.Y = MiddleUp;
    }
}

/// <summary>A shooting star.</summary>
public sealed class Meteor : Widget
{
    const float Tail = 300;
    const float Head = 16;
    const float Way = 620;
    const float Seconds = 0.9f;
    const float Angle = 32;

    static readonly Gradient tail = new(90, (0, SKColors.White), (1, Theme.Rgb(0xffd9ec, 0)));

    readonly Shape light;
    readonly ClipPlayer fall = new();

    /// <param name="x">Where it goes out, from the upper left corner of the field.</param>
    public Meteor(float x, float y, float size)
    {
        light = new Shape(Tail, Head / 2, tail, Shape.Round) { Touchable = false, Alpha = 0 }.With(
            new Shape(Head, Head, SKColors.White, Shape.Round).At(-Tail / 2, 0)
        );
        this.From(x, y).With(light, fall);
        (Object.Angles, Object.Scale) = (new(0, 0, Angle), new(size, size, 1));
        fall.Add(
            new Clip(nameof(Fall), Seconds)
                .Slide(light, new(Way, 0), new(0, 0), Ease.Linear)
                .Fade(light, 0, 1, during: (0, 0.2))
                .Fade(light, 1, 0, during: (0.5, Seconds))
        );
    }

    public void Fall()
    {
        if (IsOn)
            fall.Play();
    }
}
