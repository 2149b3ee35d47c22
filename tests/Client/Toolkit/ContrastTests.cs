using System.Reflection;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Small texts must be readable on what is behind them, also on small screens and for weak eyes.</summary>
public sealed class ContrastTests
{
    /// <summary>Where texts are shown in the colors of <see cref="Theme.TextColors"/>.</summary>
    static readonly (string Name, SKColor Color)[] lightBackgrounds =
    [
        ("card", SKColors.White),
        ("box", Theme.BoxColor),
        ("row", Theme.Lists.ListRow.Fill.Stops[0].Color),
        ("selected row", Theme.Lists.SelectedListRow.Fill.Stops[0].Color),
        ("selected menu item", Theme.Controls.MenuSelectedColor),
        ("sheet", Theme.Missions.SheetColor),
    ];

    [Theory]
    [InlineData(0x000000, 0xffffff, 21)]
    [InlineData(0x767676, 0xffffff, 4.54f)] // The lightest gray that is readable on white.
    [InlineData(0xff0000, 0x0000ff, 2.15f)]
    public void Ratio_follows_the_guideline(uint text, uint background, float expected) =>
        Assert.Equal(expected, Contrast.GetRatio(Theme.Rgb(text), Theme.Rgb(background)), 0.01f);

    [Fact]
    public void Text_colors_are_readable_on_cards_and_boxes()
    {
        var bright = typeof(Theme.TextColors).GetFields().Select(static field => (field.Name, Get(field)));
        (string Name, SKColor Color)[] texts =
        [
            .. bright,
            ("text", Theme.TextColor),
            ("secondary text", Theme.SecondaryTextColor),
            ("old value", Theme.Stars.OldValueColor),
            ("new value", Theme.Stars.NewValueColor),
        ];
        var pairs =
            from text in texts
            from background in lightBackgrounds
            select new Sample($"{text.Name} on {background.Name}", text.Color, background.Color);

        AssertReadable([
            .. pairs,
            new("completed mission", Theme.Missions.Done.TextColor, Theme.Missions.Done.Fill.Stops[0].Color),
            new("hint", Theme.Controls.InputHintColor, Theme.Controls.Input.Fill.Stops[0].Color),
            new("tab", Theme.Controls.TabTextColor, Theme.Controls.TabBarColor),
            new("locked row", Theme.Lists.LockedTextColor, Theme.Lists.LockedListRow.Fill.Stops[0].Color),
            new("price of something free", Theme.BadgeStyles.FreeTextColor, Theme.BadgeStyles.FreeColor),
            .. new[] { Theme.Buttons.Free.Normal, Theme.Buttons.Free.Pressed }.SelectMany(static state =>
                state.Fill.Stops.Select(stop => new Sample("free action", state.TextColor, stop.Color))
            ),
        ]);

        static SKColor Get(FieldInfo field) => (SKColor)field.GetValue(null)!;
    }

    [Fact]
    public void Names_and_levels_of_difficulties_are_readable_on_cards_and_plates()
    {
        var difficulties = Enum.GetValues<StageDifficulty>();
        AssertReadable([
            .. difficulties.Select(static difficulty => new Sample(
                $"{difficulty}",
                difficulty.GetTextColor(),
                Theme.BoxColor
            )),
            .. difficulties.Select(static difficulty => CreateChip($"{difficulty}", difficulty.GetColor())),
        ]);
    }

    [Fact]
    public void Texts_on_chips_are_readable_from_end_to_end()
    {
        var elements = Enum.GetValues<ElementType>();
        AssertReadable([
            .. elements.Select(static element => CreateChip($"{element}", element.GetColor())),
            CreateChip("leader", Theme.Gold),
            CreateChip("new record", Theme.AlertColor),
            CreateChip("auto play", Theme.SecondaryGradient),
            .. Theme.BadgeStyles.GoldGradient.Stops.Select(static stop =>
                CreateChip($"all combo at {stop.At}", Theme.BadgeStyles.GoldGradient) with
                {
                    Background = stop.Color,
                }
            ),
        ]);
    }

    /// <summary>Returns the colors of a chip, with the one in the middle of its plate.</summary>
    static Sample CreateChip(string name, Gradient plate)
    {
        var text = new Label();
        var chip = new IconLabel(Theme.BadgeStyles.ChipSize, Theme.BoxColor, new Icon("star", 20), text);
        chip.SetPlateColor(plate);
        var (first, last) = (plate.Stops[0].Color, plate.Stops[^1].Color);
        return new(name, text.Color, Blend.Lerp(first, last, 0.5f));
    }

    static void AssertReadable(params IEnumerable<Sample> samples) =>
        Assert.Empty(
            from sample in samples
            let ratio = Contrast.GetRatio(sample.Text, sample.Background)
            where ratio < Contrast.MinRatio
            select $"{sample.Name}: {sample.Text} on {sample.Background}, {ratio:0.00}"
        );

    /// <summary>The colors of a text and of what is behind it.</summary>
    sealed record Sample(string Name, SKColor Text, SKColor Background);
}
