using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>A message about one song: its jacket looks over the upper edge of the card.</summary>
public abstract class SongPopup : DataPopup
{
    const float Jacket = 2 * Theme.Popups.Disc;
    const float Inside = Jacket - 2 * Theme.Popups.DiscRing;

    readonly Image jacket = new()
    {
        Width = Inside,
        Height = Inside,
        Radius = Theme.Cards.LargeRadius - Theme.Popups.DiscRing,
    };
    readonly QuickPlayStageSlotViewBase view;

    protected SongPopup() =>
        view = new()
        {
            ThumbnailTexture = jacket,
            SongNameLabel = Title(""),
            ArtistNameLabel = Small(""),
            ElementMark = Chip("vocal", "", Theme.Elements.None),
        };

    protected void Show(Data.SongBase song)
    {
        view.UpdateBaseUI(song);
        view.UpdateBaseThumbnailTexture(song);
    }

    protected Column SongCard(float saturation, params ReadOnlySpan<Component> words)
    {
        jacket.Saturation = saturation;
        var disc = new Shape(Jacket, Jacket, SKColors.White, Theme.Cards.LargeRadius).With(
            new Shape(Inside, Inside, Theme.Box, jacket.Radius),
            jacket
        );
        return PopupCard(disc, view.SongNameLabel!, Row(Theme.ListGap, view.ElementMark!, view.ArtistNameLabel!))
            .With(words)
            .Padded(
                Theme.Popups.PaddingSide,
                Theme.Popups.PaddingTop + Theme.Popups.Disc / 2,
                Theme.Popups.PaddingSide,
                Theme.Popups.PaddingBottom
            );
    }
}
