/*
 * Composes one busy scene from a large figure in a spotlight, a row of three plates and widgets at
 * the window's edges. Build fills the images through the game's own helpers and the texture
 * loader, and then adds everything to the page in a single call. The sample game is created with
 * the page and disposed with it.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora.Gallery;

/// <summary>
/// Effects for special moments: a spotlight, confetti, and stars with a halo or less saturation. Also widgets that are
/// anchored to the edges of the window.
/// </summary>
sealed class EffectsPage : Page
{
    const float PlateWidth = 250;
    const float PlateHeight = 420;

    readonly SampleGame game = new();
    readonly Image sky = new();
    /// <summary>
    /// The same proportions as the figures on the plates: 456 by 1026 and 186 by 420 are both about
    /// 0.44 wide for a height of 1.
    /// </summary>
    readonly Image winner = new()
    {
        Width = 456,
        Height = 1026,
        Halo = new(0, 40, SKColors.White),
    };

    protected internal override double SecondsBeforeScreenshot => 2;

    protected override void Build()
    {
        var plates = Row(Theme.Gap);
        // Each entry has the id of a star, its saturation from full colour down to grey, and the
        // caption for the plate.
        foreach (
            var (star, saturation, caption) in ((int, float, string)[])
                [(2, 1, "Saturation 1"), (3, 0.35f, "0.35"), (5, 0, "0")]
        )
        {
            var figure = new Image
            {
                Width = 186,
                Height = PlateHeight,
                Saturation = saturation,
                Halo = new(10, 20, Theme.TextColor.WithAlpha(0x90)),
            };
            VL2Util.SetCharacterFullImage(figure, star, costume: null);
            plates.With(
                new Shape(PlateWidth, PlateHeight, Theme.Elements.Dance, Theme.Cards.Radius)
                    .WithGlow()
                    .With(figure, SmallText(caption, SKColors.White).AnchoredInParent(bottom: 14))
            );
        }
        VL2Util.SetCharacterFullImage(winner, 1, costume: null);
        // The image is handed over as the target of the texture, so it needs no source of its own.
        OnDemandTextureLoader.Instance.LoadTexture("Textures/Scene/city", sky);
        var cover = new Image
        {
            Width = Theme.Popups.PopupIconInnerSize,
            Height = Theme.Popups.PopupIconInnerSize,
            Radius = Shape.Round,
        };
        VL2Util.SetAlbumImage(cover, "saturn_sugar");
        // The sky covers the window, so it comes first and the others lie over it. The gold bar at
        // the end has a width of 0, because its anchors at the left and right edges stretch it
        // across the window.
        Object.With(
            sky.CoveringWindow(plates, parallaxFactor: 0.2f, maxOffset: 60),
            new Spotlight(900).At(-480, 60),
            winner.At(-480, -60),
            plates.WithPopupIcon(PopupIcon(cover)).At(440, 0),
            new Confetti(),
            Title("Left, top", SKColors.White).Anchored(left: Theme.Margin, top: Theme.TopBarTop),
            RoundButton("close").Anchored(top: Theme.TopBarTop, right: Theme.Margin),
            Button("Right, bottom", ButtonStyles.Primary).Anchored(right: Theme.Margin, bottom: Theme.Margin),
            new Shape(0, 12, Theme.Gold).Anchored(left: 0, right: 0, bottom: 0)
        );
    }

    protected override void Destroyed() => game.Dispose();
}
