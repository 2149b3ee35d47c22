using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Shows a star or a teacher from head to knees on a plate with light. The plate clips the figure and everything in
/// front of it.
/// </summary>
public sealed class StarPortrait : Shape
{
    /// <summary>Height of a full-body image divided by its width.</summary>
    public const float HeightToWidth = 1278f / 568;

    readonly Panel foreground = new() { Clipping = Clipping.Hard, Depth = 1 };
    readonly Image figure;

    /// <param name="figureTop">Distance from the upper edge of the plate to the head.</param>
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

    /// <summary>Adds components in front of the figure, and returns the portrait.</summary>
    public StarPortrait WithForeground(params ReadOnlySpan<Component> components)
    {
        foreground.With(components);
        return this;
    }

    /// <summary>Whether the figure is dark and gray, as for stars and costumes that the player doesn't own.</summary>
    public bool IsUnavailable
    {
        set
        {
            figure.Saturation = value ? 0.25f : 1;
            figure.Color = value ? Theme.Stars.UnavailableTint : SKColors.White;
        }
    }

    /// <summary>Shows a star in one of her costumes.</summary>
    public void Show(CostumeBase costume) => VL2Util.SetCharacterFullImage(figure, costume);

    public void Show(string starSprite) => VL2Util.SetCharacterFullImage(figure, starSprite, costume: null);

    /// <summary>Shows a teacher in front of the color of their subject, or an empty plate for null.</summary>
    public void Show(StaffBase? teacher)
    {
        figure.Object.Active = teacher != null;
        Fill = teacher?.Type.GetColor() ?? Theme.Elements.None;
        if (teacher != null)
            figure.ApplyFullImage(teacher);
    }
}
