using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class GhostPVPBattleListItemSlot
{
    public const float Width = 349;
    public const float Height = 640;
    const float Radius = 40;
    const float ArtHeight = 326;
    const float Side = 24;
    const float BoxSide = 16;
    const float Inner = Width - 2 * BoxSide;
    const float BoxHeight = 92;
    const float ButtonHeight = 70;
    const float TierSize = 72;
    const float WordSize = 44;
    const float WordUp = 22;
    const float WordTilt = 6;
    const float EchoShift = 0.095f;
    const float EchoAlpha = 0.26f;
    const float SignSize = 150;

    /// <summary>Head and shoulders of a whole figure.</summary>
    static readonly SKRect bust = SKRect.Create(0.14f, 0.015f, 0.72f, 0.299f);
    static readonly Shadow[] usualFrame = [Theme.Cards.Shadow];
    static readonly Shadow[] lostFrame =
    [
        new(0, 0, Theme.Rgb(0xff4f6d)) { Spread = 6 },
        new(16, 44, Theme.Rgb(0xff2f5a, 0x80)),
    ];

    readonly Shape frame = new(Width, Height, SKColors.White, Radius);
    readonly Shape light = new Shape(Width, ArtHeight, Theme.Elements.None, Radius) { Rounded = Corners.Top }.Lit();

    /// <summary>The ghost is seen three times: two of them are faint.</summary>
    readonly Image[] figures = [Figure(-EchoShift, EchoAlpha), Figure(EchoShift, EchoAlpha), Figure(0, 1)];
    readonly Shape veil = new(Width, Height, Theme.Ink.WithAlpha(0x30), Radius) { Touchable = false };
    readonly Image tier = Sprite("", TierSize, TierSize);
    readonly Mark tries = new(
        new(44, 12, 16, 8),
        Theme.Rgb(0x1a0f45, 0xc0),
        new Icon("ticket", 26),
        Text("", Theme.Text.Small, SKColors.White)
    );
    readonly Label name = new()
    {
        Size = 34,
        Color = Theme.Ink,
        MaxWidth = 210,
    };
    readonly Label level = Small("");
    readonly Label rating = Text("", Theme.Text.Tab, Theme.Violet);
    readonly Label power = Text("", Theme.Text.Tab);
    readonly SongLine song = new(76, Theme.Text.Small, 205);
    readonly VL2ButtonDirection button = new("", Look.Go, Inner, ButtonHeight)
    {
        BlockClickTriggerWhenDisabled = false,
        releaseWhenDragStart = true,
    };
    readonly Label won = Word("GHOSTPVP_WIN", (Theme.Rgb(0xfff7c9), Theme.Gold), Theme.Rgb(0xa85a00));
    readonly Label lost = Word("GHOSTPVP_LOST", (SKColors.White, Theme.Rgb(0xffc0cc)), Theme.Rgb(0xc2264a));
    readonly Widget rivalCard = new Widget().Sized(Width, Height);
    readonly Widget refreshCard = new Widget().Sized(Width, Height);

    readonly Label priceIcon = Text("", Theme.Text.Tab, SKColors.White);
    readonly Icon gem = new("gem", Theme.Text.Tab);
    readonly Shape priceDot = new(Theme.Marks.PriceDot, Theme.Marks.PriceDot, Theme.Gold, Shape.Round);
    readonly Mark price;
    readonly Mark free = FreeTag("GHOSTPVP_FREE".UiLocalize());

    public GhostPVPBattleListItemSlot() =>
        price = new(
            Theme.Marks.PillSize,
            Theme.Marks.Pill,
            priceDot.With(priceIcon, gem),
            Text("", Theme.Text.Body, SKColors.White)
        );

    protected override void Build()
    {
        const float top = Height / 2;
        foreach (var card in (ReadOnlySpan<Widget>)[rivalCard, refreshCard])
            card.Object.Add<Trigger>().Clicked.Add(OnClick);
        rivalCard.With(
            frame,
            light.With(figures).At(0, top - ArtHeight / 2),
            tier.At(-Width / 2 + 16 + TierSize / 2, top - 14 - TierSize / 2),
            tries.Inside(top: 18, right: 16),
            Column(
                    0,
                    Row(0, name, level).Spread(Width - 2 * Side),
                    Row(0, rating, Row(8, new Icon("deck", 26, Theme.Controls.InputHint), power))
                        .Spread(Width - 2 * Side)
                )
                .At(0, top - 382),
            Row(0, song)
                .Sized(Inner, BoxHeight)
                .On(new(0, 0, Theme.Box, Theme.Cards.Radius))
                .At(0, top - 440 - BoxHeight / 2),
            veil,
            button.Then(OnClick).At(0, 24 + ButtonHeight / 2 - top),
            won.At(0, top - ArtHeight + WordUp),
            lost.At(0, top - ArtHeight + WordUp)
        );
        refreshCard.With(
            new Shape(Width, Height, Theme.Night.WithAlpha(0x70), Radius),
            new Shape { Path = Dashes.Around(Width, Height, Radius), Fill = Theme.White(0x70) },
            Column(
                Theme.Gap,
                new Shape(SignSize, SignSize, Theme.Cool, Shape.Round)
                {
                    Shadows = [new(8, 0, Theme.Rgb(0x3d2aa3)), new(0, 60, Theme.Rgb(0x8c7bff, 0x90))],
                }.With(new Icon("retry", 84)),
                Text("GHOSTPVP_NEW_RIVALS".UiLocalize(), 36, SKColors.White),
                price,
                free
            )
        );
        Object.With(rivalCard, refreshCard);
    }

    static Image Figure(float shift, float alpha) =>
        new()
        {
            Width = Width,
            Height = ArtHeight,
            Part = bust with { Left = bust.Left + shift, Right = bust.Right + shift },
            Radius = Radius,
            Rounded = Corners.Top,
            Alpha = alpha,
        };

    static Label Word(string key, (SKColor, SKColor) fill, SKColor edge)
    {
        var word = new Label(key.UiLocalize())
        {
            Size = WordSize,
            Italic = true,
            Gradient = fill,
            Outline = (edge, 11),
            Shadow = (Theme.Night, 0, 6, 0),
        };
        word.Object.Angles = new(0, 0, WordTilt);
        return word;
    }
}
