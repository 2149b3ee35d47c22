using Orrik.Host;
using SkiaSharp;
using Velmora.Data;
using static Velmora.InGameLayout;
using static Velmora.Layout;

namespace Velmora;

partial class UIInGame_Score
{
    const string NowNumber = "Now_Number", Bonus = "Bonus";
    const float GaugeLeft = 28, GaugeWidth = 464, GaugeMiddle = -87;

    readonly GradeMark[] marks = [.. Enumerable.Range(0, (int)ClassType.MaxClassType).Select(static grade => new GradeMark(GradeLetter.NameOf((ClassType)grade)))];
    readonly ClipPlayer animation = new();
    Label scoreText = null!, bonusScoreText = null!, nowNumberLabel = null!;
    readonly GradeLetter gradeLetter = new();
    Bar gauge = null!;
    Shape bestScoreObject = null!;

    protected override void Build()
    {
        var panel = InGamePanel(600, 128).From(48, 28);
        Object.With(panel.With(
            Row(18,
                scoreText = new Label("0") { Size = 54, Color = SKColors.White },
                bonusScoreText = new Label { Size = 26, Color = Theme.Gold },
                nowNumberLabel = new Label { Size = 26, Color = SKColors.White }).Standing(Pivot.Left).At(GaugeLeft, -40),
            gauge = Gauge(GaugeWidth, 14, Theme.White(0x2e), new Gradient(90, (0, Theme.Rgb(0xff8cc6)), (0.7f, Theme.Pink), (1, Theme.Rgb(0xffd75e)))).At(GaugeLeft + GaugeWidth / 2, GaugeMiddle),
            bestScoreObject = new Shape(0, 0, Theme.Gold) { Path = SKPath.ParseSvgPathData("M-9 0 H9 L0 14 Z") }.At(0, -62),
            gradeLetter.At(546, -64)));
        foreach (var mark in marks) panel.With(mark.At(0, GaugeMiddle));
        animation.Add(new Clip(NowNumber, 0.3).Scale(nowNumberLabel, 1.5f, 1, Ease.OutBack));
        animation.Add(new Clip(Bonus, 2).Scale(bonusScoreText, 1.6f, 1, Ease.OutBack, (0, 0.25)).Fade(bonusScoreText, 1, 0, during: (1.7, 2)));
        Object.With(animation);
        bonusScoreText.Object.Active = nowNumberLabel.Object.Active = false;
        ShowGrade(null);
    }

    /// <summary>Before the first grade there is a pale C.</summary>
    void ShowGrade(ClassType? grade)
    {
        gradeLetter.Show(grade ?? ClassType.ClassC);
        gradeLetter.Alpha = grade == null ? 0.25f : 1;
    }

    /// <summary>Where a grade begins on the gauge.</summary>
    sealed class GradeMark : Widget
    {
        readonly Shape tick = new(6, 22, dimTick, Shape.Round);
        readonly Label name;

        static readonly SKColor dimTick = Theme.Rgb(0xa99fd0);

        public GradeMark(string text) => this.With(tick, name = new Label(text) { Size = Theme.Text.Chip, Color = Theme.White(0x80) }.At(0, -23));

        public bool IsReached
        {
            set
            {
                tick.Fill = value ? SKColors.White : dimTick;
                name.Color = value ? SKColors.White : Theme.White(0x80);
            }
        }
    }
}
