using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>A song as its preview plays: the disc turns behind the jacket, in the colour of its element.</summary>
sealed class SongPoster : Shape
{
    public const float PosterWidth = 750;
    public const float PosterHeight = 640;

    const float Jacket = 340;
    const float Record = 300;
    const float Shift = 84;
    const float Up = 100;
    const float Side = 44;
    const float NameSize = 46;
    const int SoundBars = 32;
    const int SoundHeight = 40;
    const int SoundWidth = 6;

    readonly Image jacket = new()
    {
        Width = Jacket,
        Height = Jacket,
        Radius = Theme.Cards.Radius,
    };
    readonly QuickPlayStageSlotViewBase view;

    public SongPoster(float radius, Corners rounded)
        : base(PosterWidth, PosterHeight, null, radius)
    {
        Rounded = rounded;
        view = new()
        {
            ThumbnailTexture = jacket,
            SongNameLabel = new()
            {
                Size = NameSize,
                Color = SKColors.White,
                MaxWidth = PosterWidth - 2 * Side,
            },
            ArtistNameLabel = Text("", Theme.Text.Input, Theme.White(0xd8)),
            ElementMark = Chip("vocal", "", Theme.Elements.None),
        };
        this.With(
            new TurningRecord(Record).At(Jacket / 2 - 10, Up),
            new Shape(Jacket, Jacket, Theme.Box, Theme.Cards.Radius) { Shadows = [Theme.Cards.Shadow] }
                .With(jacket)
                .At(-Shift, Up),
            new Column { Gap = 14 }
                .With(
                    view.SongNameLabel!,
                    Row(Theme.ListGap, view.ElementMark!, view.ArtistNameLabel!),
                    Equalizer(SoundBars, SoundHeight, SKColors.White, SoundWidth)
                )
                .At(0, -PosterHeight / 2 + 138)
        );
    }

    public void Show(SongBase song)
    {
        var color = song.Element.Color();
        Fill = new Gradient(
            150,
            (0, Blend.Mix(Theme.Night, color, 0.3f)),
            (0.55f, Blend.Mix(Theme.LightNight, color, 0.55f)),
            (1, color)
        );
        view.UpdateBaseUI(song);
        view.UpdateBaseThumbnailTexture(song);
    }
}
