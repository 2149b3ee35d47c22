/*
 * Builds the widgets of a score display whose subclass supplies the goal markers. The constructor
 * fixes the number of goals and creates the gauge, and Build assembles the panel and the bonus
 * clip. InitializeScoreData must then supply the scores before the markers get their places on the
 * gauge.
 */
using Orrik.Host;
using SkiaSharp;
using static Velmora.InGameLayout;

namespace Velmora;

partial class UIInGame_GaugedScore
{
    const string BonusClip = "Bonus";
    const float GaugeLeft = 28;
    const float GaugeY = -87;

    readonly float gaugeWidth;
    readonly ScoreGoal[] goals;
    readonly AnimationPlayer animation = new();
    readonly Label scoreText = new("0") { Size = 54, Color = SKColors.White };
    readonly Label bonusScoreLabel = new() { Size = Theme.FontSizes.Input, Color = Theme.Gold };
    readonly GainedValueLabel nowNumberLabel = new();
    readonly Bar gauge;

    /// <param name="goals">Markers of the goals, from the lowest to the highest.</param>
    private protected UIInGame_GaugedScore(float gaugeWidth, IEnumerable<ScoreGoal> goals)
    {
        this.gaugeWidth = gaugeWidth;
        this.goals = [.. goals];
        // InitializeScoreData ignores an array with fewer scores than there are markers, and
        // copies no more than this many.
        goalScores = new int[this.goals.Length];
        gauge = Gauge(
            gaugeWidth,
            14,
            Theme.White(0x2e),
            new Gradient(90, (0, Theme.Rgb(0xff8cc6)), (0.7f, Theme.Pink), (1, Theme.Rgb(0xffd75e)))
        );
    }

    protected Shape Panel { get; } = InGamePanel(600, 128).AtTopLeft(48, 28);

    protected override void Build()
    {
        Object.With(
            animation,
            Panel.With(
                Row(18, scoreText, bonusScoreLabel, nowNumberLabel).WithPivot(Pivot.Left).At(GaugeLeft, -40),
                gauge.At(GaugeLeft + gaugeWidth / 2, GaugeY)
            )
        );
        // InitializeScoreData later changes only X, with GetGaugeX. On a gauge 530 wide, half of
        // m_ScoreMax is at 28 + 265 = 293.
        foreach (var goal in goals)
            Panel.With(goal.At(GaugeLeft, GaugeY));
        // Lasts as long as BonusSeconds, so each bonus has faded out when BonusScoreAddtionLoop
        // shows the next. Change both together.
        animation.Add(
            new Clip(BonusClip, 2)
                .Scale(bonusScoreLabel, 1.6f, 1, Ease.OutBack, (0, 0.25))
                .Fade(bonusScoreLabel, 1, 0, during: (1.7, 2))
        );
        bonusScoreLabel.Object.Active = false;
    }

    /// <summary>Returns the horizontal position of a score on the gauge.</summary>
    protected float GetGaugeX(int score) => GaugeLeft + gaugeWidth * score / m_ScoreMax;
}

/// <summary>Marks the score of a goal on the gauge.</summary>
abstract class ScoreGoal : Widget
{
    public abstract bool IsReached { set; }
}
