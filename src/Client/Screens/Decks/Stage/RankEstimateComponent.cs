using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Shows the grade that a deck is expected to achieve, on a gauge with the scores that each grade requires.
/// </summary>
public sealed class RankEstimateComponent : Widget
{
    const float GaugeWidth = 700;
    const float GaugeHeight = 26;
    const float MarkWidth = 5;
    const float MarkHeight = 36;
    const float LetterOffsetY = 32;
    const float LetterSize = 34;
    const float GradeSize = 108;
    const float UnreachedAlpha = 0.4f;
    const float FillSeconds = 1;

    static readonly Gradient fill = new(90, (0, Theme.Rgb(0xff8cc6)), (1, Theme.Rgb(0xffd75e)));

    readonly ClassLetter classLetter = new(GradeSize);
    readonly Bar gauge = new()
    {
        Width = GaugeWidth,
        Height = GaugeHeight,
        Track = new Shape(0, GaugeHeight, Theme.Night.WithAlpha(0x70), Shape.Round),
        Fill = new Shape(0, GaugeHeight, fill, Shape.Round),
    };
    readonly (ClassType Grade, Widget Mark, ClassLetter Letter)[] marks =
    [
        .. Enumerable
            .Range((int)ClassType.ClassB, 4)
            .Select(static type => ((ClassType)type, new Widget(), new ClassLetter(LetterSize, (ClassType)type))),
    ];

    public RankEstimateComponent()
    {
        SetSize(GaugeWidth + 44 + GradeSize * 1.2f, GradeSize);
        foreach (var (_, mark, letter) in marks)
            gauge.With(
                mark.With(
                    new Shape(MarkWidth, MarkHeight, SKColors.White, Shape.Round),
                    letter.At(0, LetterOffsetY + GaugeHeight / 2)
                )
            );
        this.With(
            new Label("DECK_EXPECTED".UiLocalize())
            {
                Size = Theme.FontSizes.Small,
                Color = SKColors.White,
                Pivot = Pivot.Left,
            }.At(-Width / 2, LetterOffsetY - 6),
            gauge.At((GaugeWidth - Width) / 2, -18),
            classLetter.At((Width - GradeSize * 1.2f) / 2, 0)
        );
    }

    /// <summary>
    /// Updates the estimate. It is hidden for adventures, which have no grades, and for stages without a chart.
    /// </summary>
    public void UpdateUI(StageModeType mode, IDeckMapper decks, StageData stage)
    {
        Object.Active = mode != StageModeType.Adventure && stage.StageBase.CurrentPattern != null;
        if (Object.Active)
            Show(DeckEstimate.GetScore(decks.CreateDummyDeck(), stage.StageBase), stage.StageBase.CurrentPattern!);
    }

    void Show(float score, SongPatternBase pattern)
    {
        var reached = DeckEstimate.GetGrade(score, pattern);
        Debug.Log($"Expected score of the deck: {score:N0} ({reached})");
        classLetter.Show(reached);
        int[] requiredScores =
        [
            pattern.scoreBaseForB,
            pattern.scoreBaseForA,
            pattern.scoreBaseForS,
            pattern.scoreBaseForSS,
        ];
        foreach (var ((markedGrade, mark, letter), requiredScore) in marks.Zip(requiredScores))
        {
            mark.At(GaugeWidth * (GetFraction(requiredScore) - 0.5f), 0);
            letter.Alpha = reached >= markedGrade ? 1 : UnreachedAlpha;
        }
        WidgetTweenProgressBar.Begin(gauge.Object, FillSeconds, GetFraction(score));

        float GetFraction(float points) =>
            pattern.scoreBaseForSS > 0 ? Math.Clamp(points / pattern.scoreBaseForSS, 0, 1) : 0;
    }
}
