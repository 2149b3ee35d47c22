using Orrik.Host;
using SkiaSharp;

namespace Velmora.Gallery;

/// <summary>
/// Virtualized lists, which need only a few cells: 10,000 songs, of which one is selected, and a grid of 2,000 gifts.
/// Also pages with dots.
/// </summary>
sealed class LongListsPage : Page
{
    static readonly (string Song, string Idol, SKColor Color, string Icon)[] songs = ListsPage.songs;

    const float SelectedExtraHeight = 24;

    readonly VirtualList rows;
    readonly VirtualList rewards = new(
        560,
        260,
        Theme.BadgeStyles.RewardSize,
        static () => new RewardCell(),
        columns: 4
    );

    public LongListsPage() =>
        rows = new(740, 756, Theme.Lists.ListRowHeight, () => new SongCell(Select))
        {
            SelectedExtraSize = SelectedExtraHeight,
            SelectedIndex = 1,
        };

    protected override void Build()
    {
        rows.Show(Enumerable.Range(0, 10_000).Select(static _ => new Item()));
        rewards.Show(Enumerable.Range(0, 2_000).Select(static _ => new Item()));
        Object.With(
            Card(
                    800,
                    900,
                    Row(
                        16,
                        Button("Row 7,000", ButtonStyles.Secondary, height: 72).OnClick(() => rows.Center(6_999)),
                        Button("First", height: 72).OnClick(() => rows.ScrollView.ResetPosition()),
                        Button("Shorter", height: 72).OnClick(() => rows.Height = rows.Height > 500 ? 400 : 756)
                    ),
                    rows
                )
                .At(-508, 0),
            new TitledCard("A bag of 2,000 gifts", 900, 400).At(400, 250).With(rewards.At(0, -20)),
            new TitledCard("Pages", 900, 470)
                .At(400, -215)
                .With(new PageView(560, 290, [.. songs.Select(CreatePage)]).At(0, -20))
        );
    }

    void Select(int index) => rows.SelectedIndex = index;

    static Shape CreatePage((string Song, string Idol, SKColor Color, string Icon) song) =>
        new Shape(560, 290, song.Color, Theme.Cards.Radius).With(
            Column(16, new Icon(song.Icon, 110), Title(song.Song, SKColors.White))
        );

    /// <summary>
    /// The list is clipped at its view, except for the outline of the selected row, and the first page is in the
    /// middle.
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
        readonly Shape image = new(
            Theme.Lists.ListRowImageSize,
            Theme.Lists.ListRowImageSize,
            null,
            Theme.Lists.ListRowImageRadius
        );
        readonly Icon icon = new("", 44);
        readonly ListRow row;
        int index;

        public SongCell(Action<int> select)
        {
            row = ListRow(716, image.With(icon), " ", " ");
            row.Object.GetOrAdd<Trigger>().Clicked.Add(() => select(index));
        }

        public override int Index => index;

        protected override void Build() => Object.With(row);

        public override void UpdateData(IReuseCellData? data)
        {
            index = data!.Index;
            var song = songs[index % songs.Length];
            image.Fill = song.Color;
            icon.Name = song.Icon;
            row.Title = song.Song;
            row.Subtitle = $"{song.Idol} · {index + 1:N0}";
            row.State = GetState();
            row.Height = Theme.Lists.ListRowHeight + (IsSelected ? SelectedExtraHeight : 0);
        }

        ListRowState GetState()
        {
            if (IsSelected)
                return ListRowState.Selected;
            return index % 10 == 5 ? ListRowState.Locked : ListRowState.Normal;
        }
    }

    sealed class RewardCell : UIReuseScrollViewCell
    {
        readonly Label count = Text("", Theme.FontSizes.Chip);

        protected override void Build() =>
            Object.With(
                new Shape(
                    Theme.BadgeStyles.RewardSize,
                    Theme.BadgeStyles.RewardSize,
                    Theme.BoxColor,
                    Theme.BadgeStyles.RewardRadius
                ).With(new Icon("gem", 50, Theme.Gem).At(0, 12), count.At(0, -34))
            );

        public override void UpdateData(IReuseCellData? data) => count.Text = $"{(data!.Index + 1) * 10:N0}";
    }
}
