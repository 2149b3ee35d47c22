/*
 * Builds a pressable card from a picture, a title and a foot below it, with veils over everything
 * for the pressed and the locked state. The constructor that takes words wraps them in a label and
 * passes it on as the foot to the other one, which does all the building. The height decides the
 * layout: under 200 the picture stands beside the words, from 200 it fills the card under a shade,
 * and from 400 the title has room for two lines. Whoever uses the card loads its image through
 * Picture.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>A large picture to press, with a name and a few words at its foot.</summary>
public sealed class PictureCard : VL2ButtonDirection
{
    const float Inwards = 30;
    const float ShadeShare = 0.5f;
    const float LockIcon = 96;
    const float LowHeight = 200;
    const float HighHeight = 400;
    /// <summary>
    /// Two lines of the title, each reckoned at 1.2 times the text size.
    /// </summary>
    const float TwoLines = 2 * 1.2f * Theme.Text.Title;

    static readonly Gradient shade = new(180, (0, Theme.Night.WithAlpha(0)), (1, Theme.Night.WithAlpha(0xe0)));

    readonly Image image = new() { Radius = Theme.Cards.Radius };
    readonly Widget foot;

    /// <summary>
    /// The body runs after the other constructor has set foot, so a label without words can be
    /// switched off here.
    /// </summary>
    public PictureCard(float width, float height, string title, string words)
        : this(
            width,
            height,
            title,
            new Label(words)
            {
                Size = Theme.Text.Tab,
                Color = Theme.White(0xd0),
                MaxWidth = width - 2 * Inwards,
            }
        ) => foot.Object.Active = words != "";

    /// <param name="foot">Stands below the title.</param>
    public PictureCard(float width, float height, string title, Widget foot)
    {
        this.foot = foot;
        SetSize(width, height);
        var held = Veil(Theme.Night.WithAlpha(0x40));
        // The veils are as large as the card and are added last, so that they also cover title and
        // foot. The base class gets their objects as its pressed and locked ones.
        var locked = Veil(Theme.Popups.Veil).With(new Icon("lock", LockIcon));
        (PressedObject, LockedObject) = (held.Object, locked.Object);
        // The shade covers the lower half: on a card 400 high it is 200 high and its middle lies
        // 100 below the card's middle.
        this.With(
            new Shape(width, height, Theme.Cool, Theme.Cards.Radius) { Shadows = [Theme.Cards.Shadow] },
            height < LowHeight
                ? image.BesideWords(width, height)
                : image
                    .Sized(width, height)
                    .With(
                        new Shape(width, height * ShadeShare, shade, Theme.Cards.Radius).At(
                            0,
                            -height * (1 - ShadeShare) / 2
                        )
                    ),
            Column(
                    2,
                    new Label(title)
                    {
                        Size = Theme.Text.Title,
                        Color = SKColors.White,
                        Align = TextAlign.Left,
                        Pivot = Pivot.BottomLeft,
                        Width = width - 2 * Inwards,
                        Height = height < HighHeight ? 0 : TwoLines, // on a low picture a second one would hide the faces
                    },
                    foot
                )
                .AlignStart()
                .Inside(left: Inwards, bottom: Inwards),
            locked,
            held
        );
        this.Sounding(eSoundList.SFX_Com_Btn);

        Shape Veil(SKColor color) => new(width, height, color, Theme.Cards.Radius);
    }

    /// <summary>Where the picture goes.</summary>
    public PictureTarget Picture => PictureTarget.Filling(image);
}
