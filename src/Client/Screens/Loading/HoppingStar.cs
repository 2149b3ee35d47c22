/*
 * Draws a gold star whose constructor takes the looping clip from Hop, adds a turn to it and makes
 * it the default.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>A star of gold that hops until something is ready.</summary>
public sealed class HoppingStar : Shape
{
    const float Side = 230;

    public HoppingStar()
        : base(Side, Side, new(180, (0, Theme.Rgb(0xfff6c2)), (0.9f, Theme.Rgb(0xffb52e))))
    {
        (Path, PathBox, Stroke) = (Icons.Find("star"), SKRect.Create(Icons.Size, Icons.Size), new(14, SKColors.White));
        Shadows = [new(0, 0, Theme.Rgb(0x5a23c4)) { Spread = 18 }, new(0, 120, Theme.Pink) { Spread = 30 }];
        var clips = Object.Add<ClipPlayer>();
        clips.Add(Hop(this, 130).Turn(this, 0, -72, Ease.InOutSine, (0, 0.8)));
        // Must match the name that Hop gives the clip.
        clips.DefaultClip = "Hop";
    }

    /// <summary>
    /// Rises for 0.4 s, falls for 0.4 s, then rests 0.1 s before repeating.
    /// </summary>
    public static Clip Hop(Widget who, float height) =>
        new Clip("Hop", 0.9, Repeat.Loop)
            .Slide(who, default, new(0, height), Ease.OutQuad, (0, 0.4))
            .Slide(who, new(0, height), default, Ease.InQuad, (0.4, 0.8));
}
