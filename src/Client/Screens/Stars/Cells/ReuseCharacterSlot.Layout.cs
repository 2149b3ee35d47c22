/*
 * Builds the widgets of a list cell once and routes its touches. The constructor stacks three
 * looks in the same place: the star card, the dashed remove field, and a plate that holds the
 * pixel figure and the silhouette. OnSetData later switches them on and off, at most one of the
 * three at a time, so a reused cell needs no new widgets. A single trigger receives the touches,
 * and the current data decides which click handler runs.
 */
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class ReuseCharacterSlot
{
    /// <summary>Twice the size of the pixel art.</summary>
    const float FigureSize = 128;
    /// <summary>
    /// The silhouette is lower than the cell and stands on its bottom edge. Its source rectangle
    /// spans 1 - 2 * 0.1 = 0.8 of the image's width, and the bottom of that rectangle is derived
    /// from this height, so that the image keeps its proportions.
    /// </summary>
    const float SilhouetteHeight = 214;
    const float SilhouetteSide = 0.1f; // The part of the image on each side that is cut off.
    const float RemoveIconSize = 64;

    /// <summary>
    /// Static, so that all cells share one path. It has the size and radius of an unscaled card.
    /// </summary>
    static readonly SKPath dashes = DashedBorder.CreatePath(
        Theme.Lists.StarWidth,
        Theme.Lists.StarHeight,
        Theme.Lists.StarRadius
    );

    /// <summary>Color of the silhouettes of stars that the player has never met.</summary>
    static readonly SKColor silhouetteColor = SKColors.Black.WithAlpha(0x30);

    readonly Widget touchArea;
    readonly StarCard card = new();
    readonly Shape remove = new(
        Theme.Lists.StarWidth,
        Theme.Lists.StarHeight,
        Theme.White(0x80),
        Theme.Lists.StarRadius
    );
    readonly Shape figurePlate = new(
        Theme.Lists.StarWidth,
        Theme.Lists.StarHeight,
        Theme.BoxColor,
        Theme.Lists.StarRadius
    );
    readonly Image figure = new Image { IsPixelArt = true }.Sized(FigureSize, FigureSize);

    /// <summary>Takes the place of the card of a star that the player has never met.</summary>
    readonly Image silhouette = new()
    {
        Width = Theme.Lists.StarWidth,
        Height = SilhouetteHeight,
        SourceRect = new(
            SilhouetteSide,
            0,
            1 - SilhouetteSide,
            SilhouetteHeight * (1 - 2 * SilhouetteSide) / (Theme.Lists.StarWidth * StarPortrait.HeightToWidth)
        ),
        Color = silhouetteColor,
        Radius = Theme.Lists.StarRadius,
        RoundedCorners = Corners.Bottom,
    };

    ReuseCharacterSlot(float scale)
    {
        // Lies outside the contents and is not affected by their scale, so its size is multiplied
        // here. Both must use the same factor, or the touch area and the visible cell differ.
        touchArea = Object.Add<Widget>().Sized(Theme.Lists.StarWidth * scale, Theme.Lists.StarHeight * scale);
        var contents = new Widget().With(
            card,
            remove.With(
                new Shape { Path = dashes, Fill = Theme.Controls.CheckboxBorderColor },
                Column(
                    Theme.ListGap,
                    new Icon("close", RemoveIconSize, Theme.SecondaryTextColor),
                    Text("CARD_REMOVE".UiLocalize(), Theme.FontSizes.Small, Theme.SecondaryTextColor)
                )
            ),
            figurePlate.With(figure, silhouette.At(0, (SilhouetteHeight - Theme.Lists.StarHeight) / 2))
        );
        contents.Object.Scale = new(scale);
        Object.With(contents);

        var trigger = Object.Add<Trigger>();
        trigger.Clicked.Add(OnTouch);
        trigger.LongPressed.Add(OnLongPress);
    }

    void OnTouch()
    {
        // A cell without data yields null, which is not equal to true, and so takes the OnClick
        // branch.
        if (GetData()?.BlackOut == true)
            OnBlackOutClick();
        else
            OnClick();
    }
}
