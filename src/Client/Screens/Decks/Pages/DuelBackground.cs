using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Background of duels: two colors, one for each player, that meet at a slanting line.</summary>
public sealed class DuelBackground : Shape
{
    const float Slant = 110;
    const float VersusSize = 110;

    static readonly Gradient leftFill = new(135, (0, Theme.Rgb(0xd0407f)), (1, Theme.Rgb(0x4b1f8f)));
    static readonly Gradient rightFill = new(135, (0, Theme.Rgb(0x4b32c0)), (1, Theme.Rgb(0x2a86d8)));

    public DuelBackground()
        : base(Screen.Width, Screen.Height, leftFill) => Resized += UpdateHalves;

    /// <summary>Creates the "VS" between the two players.</summary>
    public static Label CreateVersusLabel() =>
        new("VS")
        {
            Size = VersusSize,
            Italic = true,
            Gradient = (SKColors.White, Theme.Gold),
            Outline = (Theme.Stars.LockColor, 16),
        };

    protected override void Build() => UpdateHalves();

    void UpdateHalves()
    {
        Object.DestroyAllChildren();
        float x = Width / 2;
        float y = Height / 2;
        using var rightHalf = new SKPathBuilder();
        rightHalf.AddPoly([new(Slant, -y), new(x, -y), new(x, y), new(-Slant, y)], close: true);
        this.With(
            new Shape { Path = rightHalf.Detach(), Fill = rightFill },
            Line(new(12, SKColors.White), new(Slant, -y), new(-Slant, y))
        );
    }
}
