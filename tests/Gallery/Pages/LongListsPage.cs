using Orrik.Host;
using SkiaSharp;

namespace Velmora.Gallery;

/// <summary>
/// Ten thousand songs in eight rows, of which one is chosen, a bag of two thousand gifts, and pages with dots.
/// </summary>
sealed class LongListsPage : Page
{
    static readonly (string Song, string Idol, SKColor Color, string Icon)[] songs = ListsPage.songs;

    const float ChosenExtra = 24;

    readonly LongList rows;
    readonly LongList bag = new(560, 260, Theme.Marks.Gift, static () => new GiftCell(), columns: 4);

    public LongListsPage() =>
        rows = new(740, 756, Theme.Lists.LineHeight, () => new SongCell(Choose))
        {
            ChosenExtra = ChosenExtra,
            Chosen = 1,
        };

    protected override void Build()
    {
        rows.Show(Enumerable.Range(0, 10_000).Select(static _ => new Item()));
        bag.Show(Enumerable.Range(0, 2_000).Select(static _ => new Item()));
        Object.With(
            Card(
                    800,
                    900,
                    Row(
                        16,
                        Button("Row 7,000", Look.Cool, height: 72).Then(() => rows.Center(6_999)),
                        Button("First", height: 72).Then(() => rows.ScrollView.ResetPosition()),
                        Button("Shorter", height: 72).Then(() => rows.Height = rows.Height > 500 ? 400 : 756)
                    ),
                    rows
                )
                .At(-508, 0),
            new Sheet("A bag of 2,000 gifts", 900, 400).At(400, 250).With(bag.At(0, -20)),
            new Sheet("Pages", 900, 470)
                .At(400, -215)
                .With(new PageView(560, 290, [.. songs.Select(PageOf)]).At(0, -20))
        );
    }

    void Choose(int index) => rows.Chosen = index;

    static Shape PageOf((string Song, string Idol, SKColor Color, string Icon) song) =>
        new Shape(560, 290, song.Color, Theme.Cards.Radius).With(
            Column(16, new Icon(song.Icon, 110), Title(song.Song, SKColors.White))
        );

    /// <summary>
    /// The list is cut at its view, but not the ring of its chosen row; and the first page stands in the middle.
    /// </summary>
    protected internal override void Check(Pixels pixels)
    {
        Assert.Equal(SKColors.White, pixels[-508, -430]);
        Assert.True(pixels[-880.5f, 140].Green < 0x80);
        Assert.Equal(songs[0].Color, pixels[400, -100]);
    }

    sealed class Item : IReuseCellData
    {
        public int Index { get; set; }
    }

    sealed class SongCell : UIReuseScrollViewCell
    {
        readonly Shape picture = new(
            Theme.Lists.LinePicture,
            Theme.Lists.LinePicture,
            null,
            Theme.Lists.LinePictureRadius
        );
        readonly Icon icon = new("", 44);
        readonly ListLine line;
        int index;

        public SongCell(Action<int> choose)
        {
            line = ListRow(716, picture.With(icon), " ", " ");
            line.Object.Need<Trigger>().Clicked.Add(() => choose(index));
        }

        public override int Index => index;

        protected override void Build() => Object.With(line);

        public override void UpdateData(IReuseCellData? data)
        {
            index = data!.Index;
            var song = songs[index % songs.Length];
            (picture.Fill, icon.Name, line.Title, line.Words) = (
                song.Color,
                song.Icon,
                song.Song,
                $"{song.Idol} · {index + 1:N0}"
            );
            line.State =
                IsChosen ? LineState.Selected
                : index % 10 == 5 ? LineState.Locked
                : LineState.Plain;
            line.Height = Theme.Lists.LineHeight + (IsChosen ? ChosenExtra : 0);
        }
    }

    sealed class GiftCell : UIReuseScrollViewCell
    {
        readonly Label count = Text("", Theme.Text.Chip);

        protected override void Build() =>
            Object.With(
                new Shape(Theme.Marks.Gift, Theme.Marks.Gift, Theme.Box, Theme.Marks.GiftRadius).With(
                    new Icon("gem", 50, Theme.Gem).At(0, 12),
                    count.At(0, -34)
                )
            );

        public override void UpdateData(IReuseCellData? data) => count.Text = $"{(data!.Index + 1) * 10:N0}";
    }
}
