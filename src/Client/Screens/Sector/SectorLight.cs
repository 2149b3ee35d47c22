using System.Numerics;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>A region on the map: a light with an emblem, and below it the name and the percentage of players.</summary>
public sealed class SectorLight : Widget
{
    const float GlowSize = 380;
    const float EmblemSize = 132;
    const float Size = 200;
    const float NameOffset = 104;
    const float PercentageOffset = 142;

    readonly Image emblem = Sprite("", EmblemSize, EmblemSize);
    readonly Widget labels = new();

    /// <param name="mapPosition">Position on the map. The greater the Z value, the farther away is the light.</param>
    public SectorLight(Vector3 mapPosition, SKColor color)
    {
        MapPosition = mapPosition;
        LightColor = color;
        SetSize(Size, Size);
        var glow = new Gradient(0, (0, color.WithAlpha(0xd0)), (0.4f, color.WithAlpha(0x60)), (1, color.WithAlpha(0)))
        {
            Around = (0.5f, 0.5f, GlowSize / 2, GlowSize / 2),
        };
        this.With(
            new Shape(GlowSize, GlowSize, glow) { IsAdditive = true },
            emblem,
            labels.With(NameLabel.At(0, -NameOffset), PercentageLabel.At(0, -PercentageOffset))
        );
    }

    public Vector3 MapPosition { get; }
    public SKColor LightColor { get; }
    public Label NameLabel { get; } = CreateLabel(Theme.FontSizes.Body);
    public Label PercentageLabel { get; } = CreateLabel(Theme.FontSizes.Tab);

    /// <summary>The region that is shown. Null until it is set.</summary>
    public SectorInfoSet? SectorInfoSet
    {
        get;
        set
        {
            field = value;
            NameLabel.Text = value?.Info.SectorName ?? "";
            emblem.SpriteName = value?.Info.IconPath ?? "";
        }
    }

    /// <summary>The part of the light's scale that results from its distance to the camera.</summary>
    public float PerspectiveScale { get; set; } = 1;

    public int Members { get; set; }

    /// <summary>Whether the region is full, so that nobody can move there.</summary>
    public bool isLimited { get; set; }

    /// <summary>Whether the name and the percentage are visible.</summary>
    public bool ShowsLabels
    {
        set => labels.Object.Active = value;
    }

    /// <summary>Creates a white label with a soft shadow, which makes it readable on the light.</summary>
    static Label CreateLabel(float size) =>
        new()
        {
            Size = size,
            Color = SKColors.White,
            Shadow = (Theme.Night, 0, 2, 10),
        };
}
