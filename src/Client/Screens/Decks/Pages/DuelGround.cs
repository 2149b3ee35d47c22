using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Behind a duel: two colours that meet at a slanting line, one for each player.</summary>
public sealed class DuelGround : Shape
{
    const float Slant = 110;
    const float VersusSize = 110;

    static readonly Gradient left = new(135, (0, Theme.Rgb(0xd0407f)), (1, Theme.Rgb(0x4b1f8f)));
    static readonly Gradient right = new(135, (0, Theme.Rgb(0x4b32c0)), (1, Theme.Rgb(0x2a86d8)));

    public DuelGround()
        : base(Screen.Width, Screen.Height, left) => Resized += Cut;

    /// <summary>The sign between both players.</summary>
    public static Label Versus() =>
        new("VS")
        {
            Size = VersusSize,
            Italic = true,
            Gradient = (SKColors.White, Theme.Gold),
            Outline = (Theme.Stars.Lock, 16),
        };

    protected override void Build() => Cut();

    void Cut()
    {
        Object.DestroyAllChildren();
        float x = Width / 2;
        float y = Height / 2;
        using var half = new SKPathBuilder();
        half.AddPoly([new(Slant, -y), new(x, -y), new(x, y), new(-Slant, y)], close: true);
        this.With(
            new Shape { Path = half.Detach(), Fill = right },
            Line(new(12, SKColors.White), new(Slant, -y), new(-Slant, y))
        );
    }
}
