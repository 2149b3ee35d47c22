using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>The dotted road along which the planets of the story move.</summary>
public sealed class StoryRoad : CachedDrawing
{
    const float RoadHeight = 300;
    const float Step = 20;
    const float RoadWidth = 30;
    const float DotWidth = 7;
    const float DotGap = 24;
    const float WaveLength = 1240;
    const float Amplitude = 45;
    const float Slope = 0.03f;
    const float CenterHeight = 145;

    /// <summary>How far the center of the list of planets is above the center of the screen.</summary>
    internal const float PlanetListHeight = 114;

    /// <summary>
    /// Returns the height of the road above the center of the screen. It is lowest near the center, where the largest
    /// planet is.
    /// </summary>
    /// <param name="x">Horizontal distance from the center of the screen.</param>
    public static float GetHeight(float x) =>
        CenterHeight - Amplitude * MathF.Cos(x / WaveLength * MathF.Tau) + Slope * x;

    /// <summary>Creates the light in the sky, which has another color in each chapter.</summary>
    public static Shape CreateGlow(uint color) =>
        new(
            Screen.Width,
            Screen.Height,
            new(0, (0, Theme.Rgb(color, 0x90)), (1, Theme.Rgb(color, 0))) { Around = (0.5f, 0.43f, 900, 520) }
        )
        {
            IsTouchable = false,
        };

    protected override void Created() => UpdateLayout();

    protected override void LateFrame() => UpdateLayout();

    protected override void Draw(SKCanvas canvas)
    {
        using var builder = new SKPathBuilder();
        float half = PaintBounds.Width / 2;
        builder.MoveTo(0, GetDrawnY(-half));
        for (float x = Step; x <= PaintBounds.Width + Step; x += Step)
            builder.LineTo(x, GetDrawnY(x - half));
        using var road = builder.Detach();
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = RoadWidth,
            Color = Theme.White(0x1a),
        };
        canvas.DrawPath(road, paint);
        using var dots = SKPathEffect.CreateDash([2, DotGap], 0);
        paint.StrokeWidth = DotWidth;
        paint.StrokeCap = SKStrokeCap.Round;
        paint.Color = Theme.White(0xe6);
        paint.PathEffect = dots;
        canvas.DrawPath(road, paint);

        // In the drawing, y starts at the upper edge and points down.
        static float GetDrawnY(float x) => RoadHeight / 2 + CenterHeight - GetHeight(x);
    }

    void UpdateLayout()
    {
        SetSize(Screen.VisibleWidth, RoadHeight);
        Object.Y = CenterHeight;
    }
}

/// <summary>A shooting star, which is invisible until it falls.</summary>
public sealed class Meteor : Widget
{
    const float TailLength = 300;
    const float HeadSize = 16;
    const float FallDistance = 620;
    const float FallSeconds = 0.9f;
    const float Angle = 32;

    static readonly Gradient tailGradient = new(90, (0, SKColors.White), (1, Theme.Rgb(0xffd9ec, 0)));

    readonly Shape meteor;
    readonly AnimationPlayer fallAnimation = new();

    /// <summary>Creates a shooting star that disappears at a point.</summary>
    /// <param name="x">Horizontal distance of the point from the left edge of the screen.</param>
    /// <param name="y">Vertical distance of the point from the upper edge of the screen.</param>
    public Meteor(float x, float y, float size)
    {
        meteor = new Shape(TailLength, HeadSize / 2, tailGradient, Shape.Round) { IsTouchable = false, Alpha = 0 }.With(
            new Shape(HeadSize, HeadSize, SKColors.White, Shape.Round).At(-TailLength / 2, 0)
        );
        this.AtTopLeft(x, y).With(meteor, fallAnimation);
        Object.EulerAngles = new(0, 0, Angle);
        Object.Scale = new(size, size, 1);
        fallAnimation.Add(
            new Clip(nameof(Fall), FallSeconds)
                .Slide(meteor, new(FallDistance, 0), new(0, 0), Ease.Linear)
                .Fade(meteor, 0, 1, during: (0, 0.2))
                .Fade(meteor, 1, 0, during: (0.5, FallSeconds))
        );
    }

    public void Fall()
    {
        if (IsOn)
            fallAnimation.Play();
    }
}
