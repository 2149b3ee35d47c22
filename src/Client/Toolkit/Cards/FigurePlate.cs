using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// A star in her light, from head to knees: the plate cuts off what doesn't fit. What stands before her is cut as well.
/// </summary>
public sealed class FigurePlate : Shape
{
    /// <summary>Of a figure, for each unit of its width.</summary>
    public const float Tallness = 1278f / 568;

    readonly Panel front = new() { Clipping = Clipping.Hard, Depth = 1 };
    readonly Image figure;

    /// <param name="figureTop">How far her head is below the upper edge.</param>
    public FigurePlate(float width, float height, Gradient fill, float figureWidth, float figureTop, Corners rounded)
        : base(width, height, fill, Theme.Popups.SheetRadius)
    {
        Rounded = rounded;
        front.RegionSize = new(width, height);
        figure = new()
        {
            Width = figureWidth,
            Height = figureWidth * Tallness,
            Pivot = Pivot.Top,
        };
        this.Lit().With(front.With(figure.At(0, height / 2 - figureTop)));
    }

    public FigurePlate Before(params ReadOnlySpan<Component> things)
    {
        front.With(things);
        return this;
    }

    /// <summary>Dark and grey, for what the player doesn't have.</summary>
    public bool IsAway
    {
        set => (figure.Saturation, figure.Color) = value ? (0.25f, Theme.Lists.Arrow) : (1, SKColors.White);
    }

    /// <summary>The star of a costume, in it.</summary>
    public void Show(CostumeBase costume) => VL2Util.SetCharacterFullImage(figure, costume);

    public void Show(string starSprite) => VL2Util.SetCharacterFullImage(figure, starSprite, null);

    /// <summary>A teacher; null for nobody.</summary>
    public void Show(StaffBase? teacher)
    {
        figure.Object.Active = teacher != null;
        Fill = teacher?.Type.Color() ?? Theme.Elements.None;
        if (teacher != null)
            figure.ApplyFullImage(teacher);
    }
}
