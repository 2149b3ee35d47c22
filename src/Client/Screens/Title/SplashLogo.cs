using Orrik.Host;

namespace Velmora;

/// <summary>
/// The first logo: a star drops onto the peak of the mountain from the game's title and sparkles. Both then fade out.
/// </summary>
public sealed class SplashLogo : Component
{
    /// <summary>Vertical offset that centers both parts.</summary>
    const float OffsetY = -72;

    /// <summary>Seconds after which the star lands on the peak.</summary>
    const double LandingTime = 0.62;

    /// <summary>Positions and sizes of the sparks around the star.</summary>
    static readonly (float X, float Y, float Size)[] sparks =
    [
        (-120, 250, 46),
        (118, 270, 58),
        (-74, 340, 30),
        (84, 178, 28),
        (150, 350, 24),
        (-160, 170, 26),
    ];

    protected override void Build()
    {
        Logo mountain = new Logo(LogoParts.Mountain).At(0, OffsetY);
        Logo star = new Logo(LogoParts.Star).At(0, OffsetY);
        Object.With(mountain, star);
        var clip = new Clip("Drop", 1.5, Repeat.Hold)
            .Fade(mountain, 0, 1, during: (0, 0.2))
            .Scale(mountain, 0.7f, 1, Ease.OutBack, (0, 0.4))
            .Scale(mountain, 1, 0.95f, Ease.OutQuad, (LandingTime, LandingTime + 0.07))
            .Scale(mountain, 0.95f, 1, Ease.OutBack, (LandingTime + 0.07, LandingTime + 0.3))
            .Slide(star, new(0, 760), default, Ease.InQuad, (0.24, LandingTime))
            .Slide(star, default, new(0, 46), Ease.OutQuad, (LandingTime, LandingTime + 0.14))
            .Slide(star, new(0, 46), default, Ease.InQuad, (LandingTime + 0.14, LandingTime + 0.28))
            .Fade(mountain, 1, 0, during: (1.35, 1.5))
            .Fade(star, 1, 0, during: (1.35, 1.5));
        foreach (var (index, (x, y, size)) in sparks.Index())
        {
            var spark = Sparkles.CreateStar(size * 2).At(x, y);
            double startTime = LandingTime + 0.04 * index;
            clip.Scale(spark, 0, 1, Ease.OutBack, (startTime, startTime + 0.2))
                .Scale(spark, 1, 0, Ease.InQuad, (startTime + 0.3, startTime + 0.5));
            Object.With(spark);
        }
        var animations = Object.Add<AnimationPlayer>();
        animations.Add(clip);
        animations.DefaultClip = clip.Name;
    }
}
