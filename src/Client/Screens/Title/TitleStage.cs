using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Seven idols in front of mountains. They rise one after another, from the sides to the center. Afterwards, each sways
/// at her own pace under slowly moving beams of light.
/// </summary>
public sealed class TitleStage : Component
{
    /// <summary>Maximum number of seconds to wait for the images.</summary>
    const double ImageTimeout = 2;

    /// <summary>Seconds between two idols.</summary>
    const double RiseInterval = 0.08;

    /// <summary>Seconds that each idol takes to rise.</summary>
    const double RiseSeconds = 0.7;

    /// <summary>
    /// The ID, horizontal center, top edge and width of each idol, in the order in which they appear. The last one is
    /// in front.
    /// </summary>
    static readonly (int StarId, float X, float Top, float Width)[] idols =
    [
        (135, -764, 570, 350),
        (146, 764, 570, 350),
        (5, -520, 530, 380),
        (220, 520, 530, 380),
        (2, -266, 500, 410),
        (107, 266, 500, 410),
        (1, 0, 476, 450),
    ];

    /// <summary>The largest stars in the sky, around the game's title.</summary>
    static readonly (float X, float Y, float Size)[] largeStars =
    [
        (-540, 410, 68),
        (540, 444, 76),
        (600, 140, 52),
        (-588, 110, 44),
        (730, 290, 40),
        (-710, 290, 36),
        (-400, 478, 36),
        (426, 372, 36),
    ];

    static readonly (float X, float Angle)[] beamPositions =
    [
        (-900, 16),
        (-540, 30),
        (-260, 12),
        (260, -12),
        (540, -30),
        (900, -16),
    ];

    readonly Widget glow = new() { Alpha = 0 };
    readonly LightBeam[] beams = [.. beamPositions.Select(static light => new LightBeam().At(light.X, -560))];
    readonly Shape[] stars = [.. largeStars.Select(static star => Sparkles.CreateStar(star.Size).At(star.X, star.Y))];
    readonly Image[] images =
    [
        .. idols.Select(static idol => new Image
        {
            Width = idol.Width,
            Height = idol.Width * StarPortrait.HeightToWidth,
            Pivot = Pivot.Bottom,
        }),
    ];
    readonly Widget[] idolAnchors = new Widget[idols.Length];
    int loadedCount;

    /// <summary>
    /// Loads the images of the idols, and lets them rise. An image that takes too long appears later.
    /// </summary>
    /// <param name="prepared">Called when the idols start to rise.</param>
    public void ShowIdols(Action prepared) => Run(LoadAndRaiseIdols(prepared));

    protected override void Build()
    {
        var pink = Theme.Rgb(0xff8cc6);
        var glowGradient = new Gradient(
            0,
            (0, Theme.Rgb(0xffd9ec)),
            (0.4f, pink.WithAlpha(0x99)),
            (1, pink.WithAlpha(0))
        );
        Object.With(
            new NightSky(),
            glow.With(CreateGlow(760, -100), CreateGlow(230, 432)),
            new Sparkles { LargeCount = 0 }
        );
        Object.With(stars);
        Object.With(new Mountains());
        Object.With(beams);
        foreach (var (index, idol) in idols.Index())
        {
            idolAnchors[index] = new Widget { Alpha = 0 }.At(
                idol.X,
                Screen.Height / 2f - idol.Top - idol.Width * StarPortrait.HeightToWidth
            );
            Object.With(idolAnchors[index].With(images[index]));
        }
        Object.With(
            new Shape(
                0,
                280,
                new(180, (0, Theme.Rgb(0x1a0a45, 0)), (0.5f, Theme.Rgb(0x1a0a45, 0xdb)), (1, Theme.Rgb(0x1a0a45)))
            ).Anchored(left: 0, right: 0, bottom: 0)
        );

        Shape CreateGlow(float radius, float y) =>
            new Shape(
                2 * radius,
                2 * radius,
                glowGradient with
                {
                    Around = (0.5f, 0.5f, radius, radius),
                },
                Shape.Round
            ).At(0, y);
    }

    protected override void Frame()
    {
        float time = (float)Clock.Time;
        for (int i = 0; i < images.Length; i++)
            images[i].Object.EulerAngles = new(0, 0, 1.1f * MathF.Sin(time * (0.9f + 0.13f * i) + 2.1f * i));
        for (int i = 0; i < stars.Length; i++)
            stars[i].Alpha = 0.7f + 0.3f * MathF.Sin(time * (1.3f + 0.17f * i) + 2.4f * i);
        for (int i = 0; i < beams.Length; i++)
            beams[i].Object.EulerAngles = new(
                0,
                0,
                beamPositions[i].Angle + 7 * MathF.Sin(time * (0.21f + 0.03f * i) + 1.7f * i)
            );
    }

    IEnumerator<object?> LoadAndRaiseIdols(Action prepared)
    {
        for (int i = 0; i < idols.Length; i++)
            VL2Util.SetCharacterFullImage(images[i], idols[i].StarId, costume: null, () => loadedCount++);
        double deadline = Clock.Time + ImageTimeout;
        while (loadedCount < idols.Length && Clock.Time < deadline)
            yield return null;

        var clip = new Clip("Come", RiseSeconds + RiseInterval * idols.Length, Repeat.Hold).Fade(glow, 0, 1);
        foreach (var beam in beams)
            clip.Fade(beam, 0, 1);
        foreach (var (index, anchor) in idolAnchors.Index())
        {
            double startTime = RiseInterval * index;
            clip.Fade(anchor, 0, 1, during: (startTime, startTime + 0.2))
                .Slide(anchor, new(0, -420), default, Ease.OutBack, (startTime, startTime + RiseSeconds));
        }
        var animations = Object.Add<AnimationPlayer>();
        animations.Add(clip);
        animations.Play(clip.Name);
        prepared();
    }

    /// <summary>A soft beam of light that shines upwards.</summary>
    sealed class LightBeam : CachedDrawing
    {
        static readonly Gradient light = new(0, (0, Theme.Rgb(0xffb3dc, 0x62)), (0.9f, Theme.Rgb(0xb18cff, 0)));

        public LightBeam()
        {
            SetSize(300, 1200);
            Pivot = Pivot.Bottom;
            Alpha = 0;
        }

        protected override void Draw(SKCanvas canvas)
        {
            using var colors = light.CreateShader(new(0, 0, Width, Height));
            using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 8);
            using var paint = new SKPaint
            {
                IsAntialias = true,
                Shader = colors,
                MaskFilter = blur,
            };
            using var beam = SKPath.ParseSvgPathData("M134 1200 L40 30 H260 L166 1200 Z");
            canvas.DrawPath(beam, paint);
        }
    }
}
