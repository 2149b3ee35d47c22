using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

partial class UIInGame_Score
{
    readonly ClassLetter classLetter = new();
    readonly Shape bestScoreObject = new(0, 0, Theme.Gold) { Path = SKPath.ParseSvgPathData("M-9 0 H9 L0 14 Z") };

    public UIInGame_Score()
        : base(
            gaugeWidth: 464,
            Enumerable
                .Range(0, (int)ClassType.MaxClassType)
                .Select(static grade => new GradeGoal(ClassLetter.GetLetter((ClassType)grade)))
        ) { }

    protected override void Build()
    {
        base.Build();
        Panel.With(bestScoreObject.At(0, -62), classLetter.At(546, -64));
        bestScoreObject.Object.Active = false;
        ShowGrade(null);
    }

    /// <summary>Shows a grade, or a pale C if none has been reached yet.</summary>
    void ShowGrade(ClassType? grade)
    {
        classLetter.Show(grade ?? ClassType.ClassC);
        classLetter.Alpha = grade == null ? 0.25f : 1;
    }

    sealed class GradeGoal : ScoreGoal
    {
        static readonly SKColor dimTick = Theme.Rgb(0xa99fd0);

        readonly Shape tick = new(6, 22, dimTick, Shape.Round);
        readonly Label name;

        public GradeGoal(string text) =>
            this.With(tick, name = Text(text, Theme.FontSizes.Chip, Theme.White(0x80)).At(0, -23));

        public override bool IsReached
        {
            set
            {
                tick.Fill = value ? SKColors.White : dimTick;
                name.Color = value ? SKColors.White : Theme.White(0x80);
            }
        }
    }
}
