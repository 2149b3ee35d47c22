using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// A star in her light, from head to knees: the plate cuts off what doesn't fit. What stands before her is cut as well.
/// </summary>
public sealed class StarPortrait : Shape
{
    /// <summary>Of a figure, for each unit of its width.</summary>
    public const float HeightToWidth = 1278f / 568;

    readonly Panel foreground = new() { Clipping = Clipping.Hard, Depth = 1 };
    readonly Image figure;

    /// <param name="figureTop">How far her head is below the upper edge.</param>
    public StarPortrait(float width, float height, Gradient fill, float figureWidth, float figureTop, Corners rounded)
        : base(width, height, fill, Theme.Popups.SheetRadius)
    {
        RoundedCorners = rounded;
        foreground.RegionSize = new(width, height);
        figure = new()
        {
            Width = figureWidth,
            Height = figureWidth * HeightToWidth,
            Pivot = Pivot.Top,
        };
        this.WithGlow().With(foreground.With(figure.At(0, height / 2 - figureTop)));
    }

    public StarPortrait WithForeground(params ReadOnlySpan<Component> components)
    {
        foreground.With(components);
        return this;
    }

    /// <summary>Dark and grey, for what the player doesn't have.</summary>
    public bool IsUnavailable
    {
        set => (figure.Saturation, figure.Color) = value ? (0.25f, Theme.Lists.ArrowColor) : (1, SKColors.White);
    }

    /// <summary>The star of a costume, in it.</summary>
    public void Show(CostumeBase costume) => VL2Util.SetCharacterFullImage(figure, costume);

    public void Show(string starSprite) => VL2Util.SetCharacterFullImage(figure, starSprite, null);

    /// <summary>A teacher; null for nobody.</summary>
    public void Show(StaffBase? teacher)
    {
        figure.Object.Active = teacher != null;
        Fill = teacher?.Type.GetColor() ?? Theme.Elements.None;
        if (teacher != null)
            figure.ApplyFullImage(teacher);
    }
}
