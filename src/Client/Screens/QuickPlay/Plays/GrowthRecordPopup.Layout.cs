using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class GrowthRecordPopup
{
    const float SheetWidth = 1500;
    const float SheetHeight = 900;
    const float InnerWidth = SheetWidth - 2 * Theme.Popups.SheetPaddingSide;
    const float GraphHeight = GrowthRecordGraphSlot.BoardHeight;
    const float GraphPadding = 20;
    const float DetailHeight = 256;
    const float BestWidth = GrowthRecordGraphSlot.SlotWidth + 2 * GraphPadding;
    const float GraphWidth = InnerWidth - BestWidth - Theme.Gap;
    const float CardScale = 0.86f;
    const float ScoreFontSize = 58;
    const float LineWidth = 3;

    /// <summary>Background of the best play.</summary>
    public static readonly SKColor BestColor = Theme.Rgb(0xfff3d6);

    readonly Label songName = Title("");
    readonly Label settingInfo = Text("", Theme.FontSizes.Body, Theme.SecondaryTextColor);
    readonly Label date = SmallText("");
    readonly Label score = Text("", ScoreFontSize);
    readonly Label noClassLabel = Text("N", ScoreFontSize, Theme.SecondaryTextColor);
    readonly IconLabel element = Chip("vocal", "", Theme.Elements.None);
    readonly ClassLetter classLetter = new();
    readonly StarCard[] stars = [new(), new(), new(), new()];
    readonly Row bestBar = new();
    readonly Row graph = new() { Gap = Theme.ListGap, Align = Align.End };
    readonly Shape bestLine = CreateDashedLine(InnerWidth, Theme.Stars.CrownColor);
    readonly Shape lastLine = new(GraphWidth, LineWidth, Theme.Pink.WithAlpha(0x80), Shape.Round);
    readonly Column contents = new() { Gap = Theme.Gap };
    readonly Label emptyMessage = Message("QUICKPLAY_NO_RECORD".UiLocalize(), InnerWidth, Theme.SecondaryTextColor);
    readonly Stack emptyArea = new Stack().Sized(InnerWidth, GraphHeight + DetailHeight);
    Row details = null!;

    protected override void Build()
    {
        var scroll = new ScrollView { Axes = Axes.X, Size = new(GraphWidth - 2 * GraphPadding, GraphHeight) }.With(
            graph
        );
        var board = new Widget()
            .Sized(InnerWidth, GraphHeight)
            .With(
                Background(BestWidth, BestColor).At((BestWidth - InnerWidth) / 2, 0),
                Background(GraphWidth, Theme.BoxColor).At((InnerWidth - GraphWidth) / 2, 0),
                bestLine.At(0, GetLineY(1)),
                lastLine.At((InnerWidth - GraphWidth) / 2, 0),
                bestBar.At((BestWidth - InnerWidth) / 2, 0),
                scroll.At((InnerWidth - GraphWidth) / 2, 0)
            );
        bestLine.IsTouchable = false;
        lastLine.IsTouchable = false;

        details = Row(
                Theme.Gap,
                Column(0, date, score).AlignStart(),
                Stack(classLetter, noClassLabel),
                Row(Theme.ListGap, [.. stars.Select(ScaleDown)])
            )
            .Spread(InnerWidth - 2 * Theme.Cards.Padding)
            .Sized(InnerWidth, DetailHeight)
            .Padded(Theme.Cards.Padding, 0)
            .WithBackground(new(0, 0, Theme.BoxColor, Theme.Cards.Radius));
        details
            .Object.Add<AnimationPlayer>()
            .Add(new Clip("Choose", 0.2).Fade(score, 0, 1).Scale(classLetter, 1.4f, 1, Ease.OutBack));

        var sheet = PopupSheet(
            SheetWidth,
            SheetHeight,
            Row(Theme.Gap, songName, element, settingInfo),
            contents.With(board, details),
            emptyArea.With(emptyMessage)
        );
        CloseButton(sheet).OnClick(Close);
        SetContent(sheet);

        static Shape Background(float width, SKColor color) => new(width, GraphHeight, color, Theme.Cards.Radius);
        static Widget ScaleDown(StarCard card)
        {
            card.Object.Scale = new(CardScale);
            return new Widget().Sized(card.Width * CardScale, card.Height * CardScale).With(card);
        }
    }

    /// <summary>
    /// Returns the vertical position of a line at the top of a bar, relative to the center of the board.
    /// </summary>
    static float GetLineY(float ratio) =>
        GrowthRecordGraphSlot.GetBarHeight(ratio) + GrowthRecordGraphSlot.BarBottom - GraphHeight / 2;

    static Shape CreateDashedLine(float width, SKColor color)
    {
        const float dash = 16;
        using var line = new SKPathBuilder();
        for (float x = 0; x < width; x += 2 * dash)
            line.AddRect(SKRect.Create(x - width / 2, -LineWidth / 2, dash, LineWidth));
        return new() { Path = line.Detach(), Fill = color };
    }
}

/// <summary>A play in the diagram. The height of the bar is the ratio of its score to the best one.</summary>
sealed class GrowthRecordGraphSlot : Widget
{
    public const float SlotWidth = 110;
    public const float BoardHeight = 420;
    public const float BarBottom = 54;
    const float MaxBarHeight = 300;
    const float BarWidth = 62;
    const float BarRadius = 18;
    const float TextOffset = 22;

    static readonly Gradient normalFill = new(180, (0, Theme.Rgb(0xb9a8ff)), (1, Theme.Rgb(0x8c7bff)));
    static readonly Gradient bestFill = new(180, (0, Theme.Rgb(0xffdf80)), (1, Theme.Rgb(0xffa531)));

    readonly Shape bar;
    readonly Label grade;

    public GrowthRecordGraphSlot(SongScoreHistoryModel play)
    {
        Play = play;
        SetSize(SlotWidth, BoardHeight);
        float height = GetBarHeight(play.BestRatio);
        float barBottomY = BarBottom - BoardHeight / 2;
        bar = new(BarWidth, Math.Max(height, 4), null, Math.Min(BarRadius, height / 2));
        grade = Text(GrowthRecordPopup.GetGradeText(play.Grade), Theme.FontSizes.Tab);
        var score = new Label($"{play.Highscore:N0}")
        {
            Size = Theme.FontSizes.Chip,
            Color = Theme.TextColor,
            Outline = (play.IsBestEntry ? GrowthRecordPopup.BestColor : Theme.BoxColor, 8),
            MaxWidth = SlotWidth,
        };
        this.With(
            bar.At(0, barBottomY + height / 2),
            score.At(0, barBottomY + height + TextOffset),
            grade.At(0, barBottomY + Math.Max(height - TextOffset, TextOffset)),
            new Label(GrowthRecordPopup.FormatDate(play))
            {
                Size = Theme.FontSizes.Smallest,
                Color = Theme.SecondaryTextColor,
                MaxWidth = SlotWidth,
            }.At(0, barBottomY - BarBottom / 2)
        );
        IsSelected = false;
    }

    public SongScoreHistoryModel Play { get; }

    public bool IsSelected
    {
        set
        {
            var unselectedFill = Play.IsBestEntry ? bestFill : normalFill;
            var fill = value ? Theme.PrimaryGradient : unselectedFill;
            bar.Fill = fill;
            grade.Color = Contrast.GetTextColor(fill);
        }
    }

    public static float GetBarHeight(float ratio) => MathF.Truncate(MaxBarHeight * ratio);
}
