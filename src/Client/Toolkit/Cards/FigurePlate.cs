using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>A star in her light, from head to knees: the plate cuts off what doesn't fit. What stands before her is cut as well.</summary>
public sealed class FigurePlate : Shape
{
    /// <summary>Of a figure, for each unit of its width.</summary>
    public const float Tallness = 1278f / 568;

    readonly Panel front = new() { Clipping = Clipping.Hard, Depth = 1 };
    readonly Image figure;

    /// <param name="figureTop">How far her head is below the upper edge.</param>
    public FigurePlate(float width, float height, Gradient fill, float figureWidth, float figureTop, Corners rounded) : base(width, height, fill, Theme.Popups.SheetRadius)
    {
        Rounded = rounded;
        front.RegionSize = new(width, height);
        figure = new() { Width = figureWidth, Height = figureWidth * Tallness, Pivot = Pivot.Top };
        this.Lit().With(front.With(figure.At(0, height / 2 - figureTop)));
    }

    public FigurePlate Before(params ReadOnlySpan<Component> things)
    {
        front.With(things);
        return this;
    }

    public void Show(string starSprite) => VL2Util.SetCharacterFullImage(figure, starSprite, null);
}
