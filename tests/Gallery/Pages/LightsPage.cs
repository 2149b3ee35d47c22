using Orrik.Host;
using SkiaSharp;

namespace Velmora.Gallery;

/// <summary>
/// What makes a great moment: light and paper, a star with a glow, others in grey, and marks that hang on the window's
/// edges.
/// </summary>
sealed class LightsPage : Page
{
    const float PlateWidth = 250;
    const float PlateHeight = 420;

    readonly SampleWorld world = new();
    readonly Image sky = new();
    readonly Image winner = new()
    {
        Width = 456,
        Height = 1026,
        Halo = new(0, 40, SKColors.White),
    };

    protected internal override double Seconds => 2;

    protected override void Build()
    {
        var plates = Row(Theme.Gap);
        foreach (
            var (star, saturation, words) in ((int, float, string)[])
                [(2, 1, "Saturation 1"), (3, 0.35f, "0.35"), (5, 0, "0")]
        )
        {
            var figure = new Image
            {
                Width = 186,
                Height = PlateHeight,
                Saturation = saturation,
                Halo = new(10, 20, Theme.Ink.WithAlpha(0x90)),
            };
            VL2Util.SetCharacterFullImage(figure, star, costume: null);
            plates.With(
                new Shape(PlateWidth, PlateHeight, Theme.Elements.Dance, Theme.Cards.Radius)
                    .Lit()
                    .With(figure, Small(words, SKColors.White).Inside(bottom: 14))
            );
        }
        VL2Util.SetCharacterFullImage(winner, 1, costume: null);
        OnDemandTextureLoader.Instance.LoadTexture("Textures/Scene/city", sky);
        var cover = new Image
        {
            Width = Theme.Popups.DiscInside,
            Height = Theme.Popups.DiscInside,
            Radius = Shape.Round,
        };
        VL2Util.SetAlbumImage(cover, "saturn_sugar");
        Object.With(
            sky.Covering(plates, share: 0.2f, reach: 60),
            new Spotlight(900).At(-480, 60),
            winner.At(-480, -60),
            plates.Topped(Disc(cover)).At(440, 0),
            new Confetti(),
            Title("Left, top", SKColors.White).Hung(left: Theme.Margin, top: Theme.TopBarTop),
            RoundButton("close").Hung(top: Theme.TopBarTop, right: Theme.Margin),
            Button("Right, bottom", Look.Go).Hung(right: Theme.Margin, bottom: Theme.Margin),
            new Shape(0, 12, Theme.Gold).Hung(left: 0, right: 0, bottom: 0)
        );
    }

    protected override void Destroyed() => world.Dispose();
}
