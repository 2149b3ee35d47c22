/*
 * Builds the widgets and the clips that Open, Close and OnImageLoaded play. The iris closes over
 * the old scene before the scenery appears on it, and Close runs this in reverse. The sign of side
 * mirrors the layout: with 1, the idol stands at x = 400 and the texts at -380.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class LoadingSection
{
    const float FigureWidth = 432;
    const float FigureHeight = 972;
    const float MoonSize = 700;
    const float IdolOffsetX = 400;
    const float TextOffsetX = 380;
    const float TextWidth = 860;

    readonly StarIris iris = new();
    readonly Widget scenery = new();
    readonly Widget idol = new();
    readonly Image idolImage = new() { Width = FigureWidth, Height = FigureHeight };
    readonly Shape moon = new(MoonSize, MoonSize, Theme.Pink, Shape.Round) { Alpha = 0.55f };
    readonly Label elementLabel = Title("", SKColors.White);

    readonly Label nameLabel = new()
    {
        Size = 130,
        Color = SKColors.White,
        Outline = (Theme.Night, 12),
        Width = TextWidth,
        Height = 180,
        Overflow = Overflow.Shrink,
    };

    readonly HoppingStar goldenStar = new();

    protected override void Build()
    {
        var mountains = new Mountains();
        var texts = Column(0, nameLabel, elementLabel);
        // The moon is placed before the mountains and outside idol, so ShowIdol has to switch it
        // separately.
        Object.With(
            iris,
            scenery.With(
                new Sparkles(),
                moon.At(side * IdolOffsetX, 0),
                mountains,
                goldenStar,
                idol.With(texts.At(-side * TextOffsetX, 40), idolImage.At(side * IdolOffsetX, 0))
            )
        );

        animations = Object.Add<AnimationPlayer>();
        // Because of the ease-out, the hole has shrunk to about 2% by 0.25, when the scenery
        // starts to appear.
        animations.Add(
            new Clip("Open", 0.55)
                .Animate(SetIrisOpening, 1, 0, Ease.OutCubic, (0, 0.35))
                .Fade(scenery, 0, 1, during: (0.25, 0.4))
                .Slide(mountains, new(0, -260), default, Ease.OutCubic, (0.25, 0.55))
                .Scale(scenery, 0.7f, 1, Ease.OutBack, (0.25, 0.55))
        );
        animations.Add(
            new Clip("Close", 0.6)
                .Fade(scenery, 1, 0, during: (0, 0.18))
                .Scale(scenery, 1, 1.3f, Ease.InCubic, (0, 0.2))
                .Animate(SetIrisOpening, 0, 1, Ease.InCubic, (0.12, 0.6))
        );

        idolAnimations = idol.Object.Add<AnimationPlayer>();
        idolAnimations.Add(HoppingStar.CreateHopAnimation(idolImage, 46));
        // She enters in two hops, the first from 620 further out. The second ends at offset zero,
        // where the looping Hop clip starts, so there is no jump between them.
        idolAnimations.Add(
            new Clip("Enter", 0.7)
                .Slide(idolImage, new(side * 620, 0), new(side * 310, 110), Ease.OutQuad, (0, 0.18))
                .Slide(idolImage, new(side * 310, 110), default, Ease.InQuad, (0.18, 0.36))
                .Slide(idolImage, default, new(0, 60), Ease.OutQuad, (0.4, 0.55))
                .Slide(idolImage, new(0, 60), default, Ease.InQuad, (0.55, 0.7))
                .Scale(moon, 0, 1, Ease.OutBack, (0.1, 0.45))
                .Fade(texts, 0, 1, during: (0.3, 0.5))
                .Slide(texts, new(0, -40), default, Ease.OutCubic, (0.3, 0.6))
        );
    }

    /// <summary>
    /// At 0 the sky covers the whole window, at 1 the hole is larger than it. At 0.5 the star has
    /// half its maximum radius and is turned by 25 degrees.
    /// </summary>
    void SetIrisOpening(float fraction)
    {
        iris.HoleRadius = fraction * StarIris.MaxHoleRadius;
        iris.RotationDegrees = fraction * 50;
    }
}
