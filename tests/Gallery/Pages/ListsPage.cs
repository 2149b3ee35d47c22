using Orrik.Host;
using SkiaSharp;

namespace Velmora.Gallery;

/// <summary>
/// Scrolling lists: rows with a scroll bar, pages that snap to the middle, a grid, and an endless wheel of numbers.
/// </summary>
sealed class ListsPage : Page
{
    internal static readonly (string Song, string Idol, SKColor Color, string Icon)[] songs =
    [
        ("Saturn Sugar", "Noa & Mira", Theme.Elements.Dance, "dance"),
        ("Higher Than Night", "Mira", Theme.Elements.Vocal, "vocal"),
        ("Tide of Gold", "Suni", Theme.Elements.Session, "session"),
        ("Petal Parade", "Fern", Theme.Elements.Vocal, "vocal"),
        ("Rooftop Signal", "Rue", Theme.Elements.Dance, "dance"),
        ("Glass Weather", "Lumi", Theme.Elements.Support, "support"),
    ];

    readonly ScrollView rows = new() { Size = new(680, 740) };
    readonly ScrollView pages = new() { Size = new(930, 330), Axes = Axes.X };
    readonly ScrollView wheel = new() { Size = new(200, 330) };

    protected override void Build()
    {
        var list = new Column { Gap = Theme.ListGap };
        for (int i = 0; i < 24; i++)
            list.With(Row(i));

        var cards = new Row { Gap = 24 };
        foreach (var song in songs)
            cards.With(Card(song));
        cards.Object.Add<Centering>();

        var rewards = new Grid
        {
            CellWidth = Theme.BadgeStyles.RewardSize,
            CellHeight = Theme.BadgeStyles.RewardSize,
            CellsPerLine = 4,
            Gap = 14,
        };
        for (int i = 1; i <= 8; i++)
            rewards.With(Reward(i));

        var numbers = new VirtualizedList { CellLength = 110 };
        for (int i = 0; i < 5; i++)
            numbers.With(new Label { Size = 72, Color = Theme.TextColor });
        numbers.CellChanged += static (cell, item) => cell.Get<Label>()!.Text = $"{(item % 10 + 10) % 10}";
        numbers.Object.Add<Centering>();

        var bar = new ScrollBar
        {
            Width = 8,
            Height = 740,
            Thumb = new Shape(8, 0, Theme.Pink, Shape.Round) { Depth = 1 },
        };
        rows.VerticalBar = bar.With(new Shape(8, 740, Theme.BadgeStyles.TrackColor, Shape.Round));
        pages.HorizontalBar = new ScrollBar
        {
            IsVertical = false,
            Width = 300,
            Height = 8,
            Thumb = new Shape(0, 8, Theme.Pink, Shape.Round),
        };

        Object.With(
            new TitledCard("Rows", 760, 860).At(-532, 0).With(rows.With(list).At(-14, -36), bar.At(350, -36)),
            new TitledCard("Pages that come to the middle", 1000, 440)
                .At(412, 210)
                .With(pages.With(cards).At(0, -26), pages.HorizontalBar.At(0, -205)),
            new TitledCard("Grid", 560, 396).At(192, -232).With(rewards.At(0, -26)),
            new TitledCard("Endless", 416, 396).At(704, -232).With(wheel.With(numbers).At(0, -26))
        );
    }

    static Widget Row(int index)
    {
        var (name, idol, color, icon) = songs[index % songs.Length];
        var row = new Row
        {
            Width = 660,
            Height = Theme.Lists.SongHeight,
            Padding = new(14, 0, 28, 0),
            MainAlign = Align.Stretch,
        };
        row.Object.Add<Trigger>();
        return new Stack().With(
            new Shape(660, Theme.Lists.SongHeight, Theme.BoxColor, Theme.Cards.Radius),
            row.With(
                new Row { Gap = 22 }.With(
                    new Shape(94, 94, color, 22).With(new Icon(icon, 52)),
                    new Column { Gap = 4, Align = Align.Start }.With(
                        new Label(name) { Color = Theme.TextColor },
                        new Label(idol) { Size = Theme.FontSizes.Small, Color = Theme.SecondaryTextColor }
                    )
                ),
                new Label($"{index + 1}") { Color = Theme.SecondaryTextColor }
            )
        );
    }

    static Widget Card((string Song, string Idol, SKColor Color, string Icon) song) =>
        new Shape(300, 300, song.Color, Theme.Cards.LargeRadius).With(
            new Column { Gap = 20 }.With(new Icon(song.Icon, 110), new Label(song.Song) { Color = SKColors.White })
        );

    static Widget Reward(int count) =>
        new Shape(
            Theme.BadgeStyles.RewardSize,
            Theme.BadgeStyles.RewardSize,
            Theme.BoxColor,
            Theme.BadgeStyles.RewardRadius
        ).With(
            new Column { Gap = 2 }.With(
                new Icon("gem", 48, Theme.Elements.Support),
                new Label($"{count * 10}") { Size = Theme.FontSizes.Chip, Color = Theme.TextColor }
            )
        );

    /// <summary>The list is clipped at its region, and the first page is in the middle.</summary>
    protected internal override void Check(Pixels pixels)
    {
        Assert.Equal(SKColors.White, pixels[-532, -416]);
        Assert.Equal(songs[0].Color, pixels[412, 60]);
    }
}
