using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class GrowthRecordPopup
{
    const float SheetWidth = 1500;
    const float SheetHeight = 900;
    const float Inner = SheetWidth - 2 * Theme.Popups.SheetSide;
    const float GraphHeight = GrowthRecordGraphSlot.BoardHeight;
    const float GraphPadding = 20;
    const float DetailHeight = 256;
    const float BestWidth = GrowthRecordGraphSlot.Step + 2 * GraphPadding;
    const float GraphWidth = Inner - BestWidth - Theme.Gap;
    const float CardScale = 0.86f;
    const float ScoreSize = 58;
    const float LineWidth = 3;

    readonly Label songName = Title("");
    readonly Label settingInfo = Text("", Theme.Text.Body, Theme.SoftInk);
    readonly Label date = Small("");
    readonly Label score = Text("", ScoreSize);
    readonly Label noGrade = Text("N", ScoreSize, Theme.SoftInk);
    readonly Mark element = Chip("vocal", "", Theme.Elements.None);
    readonly GradeLetter grade = new();
    readonly StarCard[] stars = [new(), new(), new(), new()];
    readonly Row bestPlace = new();
    readonly Row graph = new() { Gap = Theme.ListGap, Align = Align.End };
    readonly Shape bestLine = Dashes(Inner, Theme.Stars.Crown);
    readonly Shape lastLine = new(GraphWidth, LineWidth, Theme.Pink.WithAlpha(0x80), Shape.Round);
    readonly Column full = new() { Gap = Theme.Gap };
    readonly Label empty = Message("QUICKPLAY_NO_RECORD".UiLocalize(), Inner, Theme.SoftInk);
    readonly Stack nothing = new Stack().Sized(Inner, GraphHeight + DetailHeight);
    Row details = null!;

    protected override void Build()
    {
        var scroll = new ScrollView { Axes = Axes.X, Size = new(GraphWidth - 2 * GraphPadding, GraphHeight) }.With(
            graph
        );
        var board = new Widget()
            .Sized(Inner, GraphHeight)
            .With(
                Plate(BestWidth, Theme.Rgb(0xfff3d6)).At((BestWidth - Inner) / 2, 0),
                Plate(GraphWidth, Theme.Box).At((Inner - GraphWidth) / 2, 0),
                bestLine.At(0, LineUp(1)),
                lastLine.At((Inner - GraphWidth) / 2, 0),
                bestPlace.At((BestWidth - Inner) / 2, 0),
                scroll.At((Inner - GraphWidth) / 2, 0)
            );
        bestLine.Touchable = lastLine.Touchable = false;

        details = Row(
                Theme.Gap,
                Column(0, date, score).AlignStart(),
                Stack(grade, noGrade),
                Row(Theme.ListGap, [.. stars.Select(Small)])
            )
            .Spread(Inner - 2 * Theme.Cards.Padding)
            .Sized(Inner, DetailHeight)
            .Padded(Theme.Cards.Padding, 0)
            .On(new(0, 0, Theme.Box, Theme.Cards.Radius));
        details
            .Object.Add<ClipPlayer>()
            .Add(new Clip("Choose", 0.2).Fade(score, 0, 1).Scale(grade, 1.4f, 1, Ease.OutBack));

        var sheet = PopupSheet(
            SheetWidth,
            SheetHeight,
            Row(Theme.Gap, songName, element, settingInfo),
            full.With(board, details),
            nothing.With(empty)
        );
        CloseButton(sheet).Then(Close);
        Dress(sheet);

        static Shape Plate(float width, SKColor color) => new(width, GraphHeight, color, Theme.Cards.Radius);
        static Widget Small(StarCard card)
        {
            card.Object.Scale = new(CardScale);
            return new Widget().Sized(card.Width * CardScale, card.Height * CardScale).With(card);
        }
    }

    /// <summary>How high over the middle of the board a bar of this share ends.</summary>
    static float LineUp(float ratio) =>
        GrowthRecordGraphSlot.BarHeight(ratio) + GrowthRecordGraphSlot.Foot - GraphHeight / 2;

    static Shape Dashes(float width, SKColor color)
    {
        const float dash = 16;
        using var line = new SKPathBuilder();
        for (float x = 0; x < width; x += 2 * dash)
            line.AddRect(SKRect.Create(x - width / 2, -LineWidth / 2, dash, LineWidth));
        return new() { Path = line.Detach(), Fill = color };
    }
}

/// <summary>A play as a bar, as high as its score is beside the best one.</summary>
sealed class GrowthRecordGraphSlot : Widget
{
    public const float Step = 110;
    public const float BoardHeight = 420;
    public const float Foot = 54;
    const float Guide = 300;
    const float BarWidth = 62;
    const float BarRadius = 18;
    const float TextUp = 22;

    static readonly Gradient usual = new(180, (0, Theme.Rgb(0xb9a8ff)), (1, Theme.Rgb(0x8c7bff)));
    static readonly Gradient best = new(180, (0, Theme.Rgb(0xffdf80)), (1, Theme.Rgb(0xffa531)));

    readonly Shape bar;

    public GrowthRecordGraphSlot(SongScoreHistoryModel play)
    {
        Play = play;
        SetSize(Step, BoardHeight);
        float height = BarHeight(play.BestRatio);
        float foot = Foot - BoardHeight / 2;
        bar = new(BarWidth, Math.Max(height, 4), null, Math.Min(BarRadius, height / 2));
        var score = new Label($"{play.Highscore:N0}")
        {
            Size = Theme.Text.Chip,
            Color = Theme.Ink,
            Outline = (Theme.Box, 8),
            MaxWidth = Step,
        };
        this.With(
            bar.At(0, foot + height / 2),
            score.At(0, foot + height + TextUp),
            Text(GrowthRecordPopup.GradeText(play.Grade), Theme.Text.Tab, SKColors.White)
                .At(0, foot + Math.Max(height - TextUp, TextUp)),
            new Label(GrowthRecordPopup.DateOf(play))
            {
                Size = Theme.Text.Smallest,
                Color = Theme.SoftInk,
                MaxWidth = Step,
            }.At(0, foot - Foot / 2)
        );
        IsChosen = false;
    }

    public SongScoreHistoryModel Play { get; }

    public bool IsChosen
    {
        set =>
            bar.Fill =
                value ? Theme.Go
                : Play.IsBestEntry ? best
                : usual;
    }

    public static float BarHeight(float ratio) => MathF.Truncate(Guide * ratio);
}
