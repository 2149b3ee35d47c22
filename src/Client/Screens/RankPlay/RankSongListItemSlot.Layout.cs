using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class RankSongListItemSlot
{
    public const float Width = 700;
    public const float Height = 104;
    public const float Gap = 14;

    /// <summary>Height of the area at each end of a list in which its rows fade out.</summary>
    public const float FadeHeight = 40;

    /// <summary>Additional height of the song in the center of the list.</summary>
    const float CenterExtraHeight = 52;

    /// <summary>Additional width of the song in the center of the list.</summary>
    const float CenterExtraWidth = 48;

    const float Radius = 32;
    const float PaddingLeft = 14;
    const float PartGap = 20;
    const float NumberSize = 76;
    const float LargeNumberSize = 100;
    const float JacketSize = 76;
    const float LargeJacketSize = 116;
    const float JacketRadius = 22;
    const float NameSize = 28;
    const float LargeNameSize = 34;
    const float NameWidth = 270;
    const float NameOffsetY = 24;
    const float ChipsOffsetY = 26;
    const float PaddingRight = 26;
    const float ArrowSize = 40;

    static readonly Gradient clearedFill = Theme.SuccessColor;
    static readonly SKColor clearedNumberColor = Contrast.GetTextColor(clearedFill);
    static readonly SurfaceStyle openStyle = new(
        SKColors.White,
        Theme.TextColor,
        new Shadow(10, 24, Theme.Rgb(0x0b0624, 0x40))
    );
    static readonly SurfaceStyle closedStyle = new(Theme.Rgb(0x2a1466, 0xc8), SKColors.White)
    {
        Border = new(2, Theme.White(0x30)),
    };

    readonly Widget body = new();
    readonly Shape background = new() { Radius = Radius };
    readonly Shape highlight = new() { Radius = Radius };
    readonly Shape numberBadge = new(NumberSize, NumberSize, clearedFill, Shape.Round);
    readonly Label dayLabel = Text("", 38);
    readonly Label name = new()
    {
        Size = NameSize,
        Pivot = Pivot.Left,
        MaxWidth = NameWidth,
    };
    readonly Image jacket = new()
    {
        Width = JacketSize,
        Height = JacketSize,
        Radius = JacketRadius,
    };
    readonly Label cost = Text("", Theme.FontSizes.Chip, Theme.TextColors.Pink);
    readonly Row StaminaNowSale = Row(10);
    readonly Row result = Row(10);
    IconLabel costChip = null!;
    readonly Label ClearScoreRecord = Text("", Theme.FontSizes.Body);
    readonly Icon Cleared = new("check", 32, Theme.SuccessColor);
    readonly Icon NotOpen = new("lock", 36, Theme.Rgb(0xcfc6ee));
    readonly Icon arrow = new("next", ArrowSize, Theme.Pink);

    protected override void Build()
    {
        Object.Add<Widget>().Sized(Width, Height);
        body.Object.Add<Trigger>().Clicked.Add(OnTap);
        StaminaNowSale.Pivot = Pivot.Left;
        result.Pivot = Pivot.Right;
        StaminaNowSale.With(
            new IconLabel(
                Theme.BadgeStyles.TextChipSize,
                Theme.Difficulties.Expert,
                image: null,
                Text("GP_RANK_TODAY".UiLocalize(), Theme.FontSizes.Chip, SKColors.White)
            ),
            costChip = new(
                Theme.BadgeStyles.ChipSize,
                Theme.BoxColor,
                new Icon("ticket", Theme.FontSizes.Tab, Theme.Rgb(0xe63487)),
                cost
            )
        );
        Object.With(
            body.With(
                background,
                highlight,
                numberBadge.With(dayLabel),
                jacket,
                name,
                StaminaNowSale,
                result.With(ClearScoreRecord, Cleared, NotOpen),
                arrow
            )
        );
        UpdateSize(0); // A new row may be drawn before its first LateFrame.
    }

    void ApplyStyle(RankPlayStageDataListItem row, bool isCleared)
    {
        var style = row.IsOpen ? openStyle : closedStyle;
        background.ApplyStyle(style);
        name.Color = style.TextColor;
        var numberFill = GetNumberFill(row, isCleared);
        numberBadge.Fill = numberFill;
        dayLabel.Color = numberFill == clearedFill ? clearedNumberColor : SKColors.White;
        dayLabel.Text = $"{row.Day}";
        jacket.Alpha = row.IsOpen ? 1 : 0.45f;
        Cleared.Object.Active = isCleared;
        NotOpen.Object.Active = !row.IsOpen;
        arrow.Object.Active = row.IsOpen;
        if (row.IsOpen)
        {
            highlight.Fill = new Gradient(90, (0, SKColors.White), (1, Theme.Rgb(0xffe0ee)));
            highlight.Shadows = [new(0, 0, Theme.Rgb(0xff5fa8)) { Spread = 6 }, new(18, 40, Theme.Rgb(0xff2f8a, 0x70))];
        }
        else
        {
            highlight.Fill = Theme.Rgb(0x3b2380);
            highlight.Shadows = [new(0, 0, Theme.White(0x90)) { Spread = 4 }];
        }
    }

    static Gradient GetNumberFill(RankPlayStageDataListItem row, bool isCleared)
    {
        if (row.IsToday)
            return Theme.PrimaryGradient;
        if (!row.IsOpen)
            return Theme.White(0x38);
        return isCleared ? clearedFill : Theme.SecondaryGradient;
    }

    /// <param name="centerFraction">0 for the normal size, 1 for the size in the center of the list.</param>
    void UpdateSize(float centerFraction)
    {
        float height = Height + centerFraction * CenterExtraHeight;
        float width = Width + centerFraction * CenterExtraWidth;
        float left = -Width / 2 + PaddingLeft;
        foreach (var shape in (ReadOnlySpan<Shape>)[background, highlight])
        {
            shape.SetSize(width, height);
            shape.Object.X = centerFraction * CenterExtraWidth / 2;
        }
        // The whole visible area reacts to touches.
        body.SetSize(Width + 2 * centerFraction * CenterExtraWidth, height);
        highlight.Alpha = centerFraction;

        float numberSize = Blend.Lerp(NumberSize, LargeNumberSize, centerFraction);
        float jacketSize = Blend.Lerp(JacketSize, LargeJacketSize, centerFraction);
        SetTransform(numberBadge, left + numberSize / 2, 0, numberSize / NumberSize);
        SetTransform(jacket, left + numberSize + PartGap + jacketSize / 2, 0, jacketSize / JacketSize);

        float textLeft = left + numberSize + jacketSize + 2 * PartGap;
        SetTransform(
            name,
            textLeft,
            StaminaNowSale.Object.Active ? centerFraction * NameOffsetY : 0,
            Blend.Lerp(NameSize, LargeNameSize, centerFraction) / NameSize
        );
        SetTransform(StaminaNowSale, textLeft, -ChipsOffsetY, 1);
        StaminaNowSale.Alpha = centerFraction;

        float right = Width / 2 + centerFraction * CenterExtraWidth - PaddingRight;
        SetTransform(result, right, 0, 1);
        result.Alpha = arrow.Object.Active ? 1 - centerFraction : 1;
        SetTransform(arrow, right - ArrowSize / 2, 0, 1);
        arrow.Alpha = centerFraction;
    }

    static void SetTransform(Widget part, float x, float y, float scale)
    {
        part.Object.Position = new(x, y, 0);
        part.Object.Scale = new(scale, scale, 1);
    }
}
