using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>An arrow that hops next to a complete line until the player continues.</summary>
sealed class ContinueArrow : Widget
{
    public const float ArrowWidth = 52;
    public const float ArrowHeight = 44;
    const float HopHeight = 8;

    static readonly SKPath arrowPath = SKPath.ParseSvgPathData("M8 8 H44 L26 36 Z");

    public ContinueArrow()
    {
        SetSize(ArrowWidth, ArrowHeight);
        var arrow = new Shape(ArrowWidth, ArrowHeight, Theme.Pink)
        {
            Path = arrowPath,
            PathBox = SKRect.Create(ArrowWidth, ArrowHeight),
            Stroke = new(10, Theme.Pink),
            IsTouchable = false,
        };
        this.With(arrow);
        var animations = arrow.Object.Add<AnimationPlayer>();
        animations.Add(
            new Clip("Next", 0.8, Repeat.Loop).Move(arrow, default, new(0, -HopHeight, 0), Ease.ThereAndBack)
        );
        animations.DefaultClip = "Next";
    }
}
