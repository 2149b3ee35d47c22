using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>A golden star that hops while something is being loaded.</summary>
public sealed class HoppingStar : Shape
{
    const float StarSize = 230;

    public HoppingStar()
        : base(StarSize, StarSize, new(180, (0, Theme.Rgb(0xfff6c2)), (0.9f, Theme.Rgb(0xffb52e))))
    {
        Path = Icons.Find("star");
        PathBox = SKRect.Create(Icons.Size, Icons.Size);
        Stroke = new(14, SKColors.White);
        Shadows = [new(0, 0, Theme.Rgb(0x5a23c4)) { Spread = 18 }, new(0, 120, Theme.Pink) { Spread = 30 }];
        var animations = Object.Add<AnimationPlayer>();
        // The star turns by a fifth of a circle, after which it looks the same, so the loop has no visible jump.
        animations.Add(CreateHopAnimation(this, 130).Rotate(this, 0, -72, Ease.InOutSine, (0, 0.8)));
        animations.DefaultClip = "Hop";
    }

    /// <summary>Creates an endless animation in which a widget hops.</summary>
    public static Clip CreateHopAnimation(Widget widget, float height) =>
        new Clip("Hop", 0.9, Repeat.Loop)
            .Slide(widget, default, new(0, height), Ease.OutQuad, (0, 0.4))
            .Slide(widget, new(0, height), default, Ease.InQuad, (0.4, 0.8));
}
