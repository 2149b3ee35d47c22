using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Large button with an image. A title and a description are at its lower edge.</summary>
public sealed class ImageCard : VL2ButtonDirection
{
    const float TextMargin = 30;
    const float ShadedFraction = 0.5f;
    const float LockIconSize = 96;

    /// <summary>Below this height, the image only covers the right part of the card.</summary>
    const float MinFullImageHeight = 200;

    /// <summary>From this height on, the title can have two lines.</summary>
    const float MinTwoLineHeight = 400;
    const float TwoLineHeight = 2 * Theme.FontSizes.LineHeight * Theme.FontSizes.Title;

    static readonly Gradient shade = new(180, (0, Theme.Night.WithAlpha(0)), (1, Theme.Night.WithAlpha(0xe0)));

    readonly Image image = new() { Radius = Theme.Cards.Radius };
    readonly Widget footer;

    public ImageCard(float width, float height, string title, string description)
        : this(
            width,
            height,
            title,
            new Label(description)
            {
                Size = Theme.FontSizes.Tab,
                Color = Theme.White(0xd0),
                MaxWidth = width - 2 * TextMargin,
            }
        ) => footer.Object.Active = description != "";

    /// <param name="footer">Widget below the title.</param>
    public ImageCard(float width, float height, string title, Widget footer)
    {
        this.footer = footer;
        SetSize(width, height);
        var pressedOverlay = CreateOverlay(Theme.Night.WithAlpha(0x40));
        var lockedOverlay = CreateOverlay(Theme.Popups.OverlayColor).With(new Icon("lock", LockIconSize));
        PressedObject = pressedOverlay.Object;
        LockedObject = lockedOverlay.Object;
        var titleLabel = new Label(title)
        {
            Size = Theme.FontSizes.Title,
            Color = SKColors.White,
            Align = TextAlign.Left,
            Pivot = Pivot.BottomLeft,
            Width = width - 2 * TextMargin,
            // A height of 0 fits one line. On a low card, a second one would hide the faces in the image.
            Height = height < MinTwoLineHeight ? 0 : TwoLineHeight,
        };
        this.With(
            new Shape(width, height, Theme.SecondaryGradient, Theme.Cards.Radius) { Shadows = [Theme.Cards.Shadow] },
            height < MinFullImageHeight ? image.FadedToLeft(width, height) : ShadeImage(),
            Column(2, titleLabel, footer).AlignStart().AnchoredInParent(left: TextMargin, bottom: TextMargin),
            lockedOverlay,
            pressedOverlay
        );
        this.WithSound(eSoundList.SFX_Com_Btn);

        Shape CreateOverlay(SKColor color) => new(width, height, color, Theme.Cards.Radius);

        // Darkens the lower part of the image, so that the text on it is readable.
        Widget ShadeImage()
        {
            var shadeShape = new Shape(width, height * ShadedFraction, shade, Theme.Cards.Radius);
            return image.Sized(width, height).With(shadeShape.At(0, -height * (1 - ShadedFraction) / 2));
        }
    }

    /// <summary>Receives the texture to show on the card, cropped to fill it.</summary>
    public TextureTarget ImageTarget => TextureTarget.CropToFill(image);
}
