/*
 * Draws a large poster of one song. The constructor arranges the record, cover, texts and
 * equalizer without any song, and Show then fills them and sets the background, so it has to be
 * called before the poster has something to present. It can be called again for another song,
 * because it replaces the background and updates the same widgets through the view.
 */
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Shows a song during its preview: the cover in front of a spinning record, in the color of the song's element.
/// </summary>
sealed class SongPoster : Shape
{
    public const float PosterWidth = 750;
    public const float PosterHeight = 640;

    const float JacketSize = 340;
    const float RecordSize = 300;
    const float JacketOffsetX = 84;
    const float JacketOffsetY = 100;
    const float SideMargin = 44;
    const float NameSize = 46;
    const int EqualizerBars = 32;
    const int EqualizerHeight = 40;
    const int EqualizerBarWidth = 6;

    readonly Image jacket = new()
    {
        Width = JacketSize,
        Height = JacketSize,
        Radius = Theme.Cards.Radius,
    };
    readonly QuickPlayStageSlotViewBase view;

    public SongPoster(float radius, Corners rounded)
        : base(PosterWidth, PosterHeight, null, radius)
    {
        RoundedCorners = rounded;
        view = new()
        {
            ThumbnailTexture = jacket,
            SongNameLabel = new()
            {
                Size = NameSize,
                Color = SKColors.White,
                MaxWidth = PosterWidth - 2 * SideMargin,
            },
            ArtistNameLabel = Text("", Theme.FontSizes.Input, SKColors.White),
            ElementLabel = Chip("vocal", "", Theme.Elements.None),
        };
        // Positions count from the center of the poster. The record comes first so that the cover
        // lies in front of it: its center is at x = 170 - 10 = 160, while the cover ends at -84 +
        // 170 = 86. The texts are at y = -320 + 138 = -182, below the cover's lower edge at -70.
        this.With(
            new SpinningRecord(RecordSize).At(JacketSize / 2 - 10, JacketOffsetY),
            new Shape(JacketSize, JacketSize, Theme.BoxColor, Theme.Cards.Radius) { Shadows = [Theme.Cards.Shadow] }
                .With(jacket)
                .At(-JacketOffsetX, JacketOffsetY),
            new Column { Gap = 14 }
                .With(
                    view.SongNameLabel!,
                    Row(Theme.ListGap, view.ElementLabel!, view.ArtistNameLabel!),
                    Equalizer(EqualizerBars, EqualizerHeight, SKColors.White, EqualizerBarWidth)
                )
                .At(0, -PosterHeight / 2 + 138)
        );
    }

    public void Show(SongBase song)
    {
        var color = song.Element.GetColor();
        // The element's color grows stronger along the gradient: 30 % mixed into the night color
        // at the start, 55 % into the lighter one at 0.55, and pure at the end.
        Fill = new Gradient(
            150,
            (0, Blend.Lerp(Theme.Night, color, 0.3f)),
            (0.55f, Blend.Lerp(Theme.LightNight, color, 0.55f)),
            (1, color)
        );
        view.UpdateBaseUI(song);
        view.UpdateBaseThumbnailTexture(song);
    }
}
