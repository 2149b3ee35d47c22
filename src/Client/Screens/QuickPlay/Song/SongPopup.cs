/*
 * Gives popups about one song a common card with a framed cover, the title, and a row for element
 * and artist. A subclass calls SongCard to lay out these controls and Show to fill them with a
 * song. Both use the same view, whose controls exist from the constructor on, so Show does not
 * depend on the layout.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Base class of popups about a song. The cover of the song extends over the upper edge of the card.</summary>
public abstract class SongPopup : DataPopup
{
    const float FrameSize = 2 * Theme.Popups.PopupIconSize;
    /// <summary>
    /// The border comes off on both sides here and once off the jacket's radius, so the rounded
    /// corners of cover and frame stay concentric.
    /// </summary>
    const float JacketSize = FrameSize - 2 * Theme.Popups.PopupIconBorder;

    readonly Image jacket = new()
    {
        Width = JacketSize,
        Height = JacketSize,
        Radius = Theme.Cards.LargeRadius - Theme.Popups.PopupIconBorder,
    };
    /// <summary>
    /// Assigned in the constructor because a field initializer cannot refer to jacket.
    /// </summary>
    readonly QuickPlayStageSlotViewBase view;

    protected SongPopup() =>
        view = new()
        {
            ThumbnailTexture = jacket,
            SongNameLabel = Title(""),
            ArtistNameLabel = SmallText(""),
            ElementLabel = Chip("vocal", "", Theme.Elements.None),
        };

    protected void Show(Data.SongBase song)
    {
        view.UpdateBaseUI(song);
        view.UpdateBaseThumbnailTexture(song);
    }

    protected Column SongCard(float saturation, params ReadOnlySpan<Component> children)
    {
        jacket.Saturation = saturation;
        var frame = new Shape(FrameSize, FrameSize, SKColors.White, Theme.Cards.LargeRadius).With(
            new Shape(JacketSize, JacketSize, Theme.BoxColor, jacket.Radius),
            jacket
        );
        return PopupCard(frame, view.SongNameLabel!, Row(Theme.ListGap, view.ElementLabel!, view.ArtistNameLabel!))
            .With(children)
            .Padded(
                Theme.Popups.PaddingSide,
                Theme.Popups.PaddingTop + Theme.Popups.PopupIconSize / 2,
                Theme.Popups.PaddingSide,
                Theme.Popups.PaddingBottom
            );
    }
}
