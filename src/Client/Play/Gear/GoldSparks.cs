using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Golden sparks that rise from the judge circles of a set of lanes.</summary>
public sealed class GoldSparks : Component
{
    const float RatePerCircle = 14; // Sparks per second.

    /// <param name="size">Scale of notes and effects on these lanes.</param>
    /// <param name="anchors">The centers of the judge circles.</param>
    public GoldSparks(float size, SceneObject[] anchors)
    {
        Object.Parent = anchors[0].Parent;
        foreach (var anchor in anchors)
        {
            var sparks = new Particles(32)
            {
                Rate = RatePerCircle,
                Lifetime = (0.4f, 0.9f),
                Speed = (0.4f * size, 1.1f * size),
                Directions = (70, 110),
                Sizes = (0.09f * size, 0.02f * size),
                Colors = (Theme.Gold, SKColors.White.WithAlpha(0)),
                Source = new(0.9f * size, 0.3f * size),
                Depth = PlayDepth.Hits,
            };
            sparks.Object.EulerAngles = new(PlayField.CameraPitch, 0, 0);
            Object.With(sparks.At(anchor.Position.X, anchor.Position.Y, anchor.Position.Z));
        }
    }
}
