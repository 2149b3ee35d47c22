using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Stage light behind a star: white rays and a glow over the colour of her element.</summary>
public sealed class Spotlight : Shape
{
    const int Rays = 12;
    const float Tilt = 8, Reach = 1.2f, RayShare = 0.11f;

    public Spotlight(float width, float height) : base(width, height, Theme.Elements.None)
    {
        var glow = new Gradient(0, (0, Theme.White(0xe6)), (1, Theme.White(0))) { Around = (0.5f, Theme.Stars.LightDown, height * Theme.Stars.GlowShare, height * Theme.Stars.GlowShare) };
        this.With(new Shape { Path = RaysIn(width, height), Fill = Theme.White(Theme.Stars.RayAlpha) }, new Shape(width, height, glow));
    }

    /// <summary>From the light's middle outwards, cut at the edges.</summary>
    static SKPath RaysIn(float width, float height)
    {
        float middle = (Theme.Stars.LightDown - 0.5f) * height, reach = height * Reach, half = height * RayShare;
        using var rays = new SKPathBuilder();
        using var edge = new SKPathBuilder();
        edge.AddRect(SKRect.Create(-width / 2, -height / 2, width, height));
        for (int i = 0; i < Rays; i++)
        {
            var turn = SKMatrix.CreateRotationDegrees(i * 360f / Rays + Tilt);
            rays.AddPoly([Turned(0, 0), Turned(-half, -reach), Turned(half, -reach)], close: true);

            SKPoint Turned(float x, float y) => turn.MapPoint(x, y) + new SKPoint(0, middle);
        }
        using SKPath all = rays.Detach(), box = edge.Detach();
        return all.Op(box, SKPathOp.Intersect);
    }
}
