using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Hops below words that have ended, until a touch leads on.</summary>
sealed class NextMark : Widget
{
    public const float MarkWidth = 52;
    public const float MarkHeight = 44;
    const float Way = 8;

    static readonly SKPath shape = SKPath.ParseSvgPathData("M8 8 H44 L26 36 Z");

    public NextMark()
    {
        SetSize(MarkWidth, MarkHeight);
        var mark = new Shape(MarkWidth, MarkHeight, Theme.Pink)
        {
            Path = shape,
            PathBox = SKRect.Create(MarkWidth, MarkHeight),
            Stroke = new(10, Theme.Pink),
            Touchable = false,
        };
        this.With(mark);
        var clips = mark.Object.Add<ClipPlayer>();
        clips.Add(new Clip("Next", 0.8, Repeat.Loop).Move(mark, default, new(0, -Way, 0), Ease.ThereAndBack));
        clips.DefaultClip = "Next";
    }
}
