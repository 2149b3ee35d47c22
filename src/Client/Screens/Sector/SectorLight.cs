using System.Numerics;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>A region on the map: a light with its emblem, and below it who lives there.</summary>
public sealed class SectorLight : Widget
{
    const float GlowSize = 380;
    const float EmblemSize = 132;
    const float Size = 200;
    const float NameDown = 104;
    const float ShareDown = 142;

    readonly Image emblem = Sprite("", EmblemSize, EmblemSize);
    readonly Widget words = new();

    /// <param name="place">On the map; a light that is further off has a larger depth.</param>
    public SectorLight(Vector3 place, SKColor color)
    {
        (Place, Light) = (place, color);
        SetSize(Size, Size);
        var glow = new Gradient(0, (0, color.WithAlpha(0xd0)), (0.4f, color.WithAlpha(0x60)), (1, color.WithAlpha(0)))
        {
            Around = (0.5f, 0.5f, GlowSize / 2, GlowSize / 2),
        };
        this.With(
            new Shape(GlowSize, GlowSize, glow) { Added = true },
            emblem,
            words.With(NameLabel.At(0, -NameDown), ShareLabel.At(0, -ShareDown))
        );
    }

    public Vector3 Place { get; }
    public SKColor Light { get; }
    public Label NameLabel { get; } = Text("", Theme.Text.Body, SKColors.White);
    public Label ShareLabel { get; } = Text("", Theme.Text.Tab, SKColors.White);

    /// <summary>What is known of the region; null before that.</summary>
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

    /// <summary>How large things are where it stands.</summary>
    public float Nearness { get; set; } = 1;

    public int Members { get; set; }
    public bool isLimited { get; set; }
    public bool HasWords
    {
        set => words.Object.Active = value;
    }
}
