using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Progress bar for a score. It is full at the highest grade, and a line marks the beginning of each grade.
/// </summary>
public sealed class ScoreGuage : Widget
{
    const float BarHeight = 22;
    const float LetterSize = 36;
    const float LetterOffsetY = 34;
    const float FillSeconds = 1;
    const float SpringStrength = 5;
    const float MinDistance = 0.01f;

    readonly Bar bar;
    readonly Widget[] gradeMarks;
    int score_SS;

    public ScoreGuage(float width)
    {
        SetSize(width, BarHeight);
        bar = new Bar
        {
            Width = width,
            Height = BarHeight,
            Track = new Shape(0, BarHeight, Theme.BadgeStyles.TrackColor, Shape.Round),
            Fill = new Shape(0, BarHeight, new(90, (0, Theme.Rgb(0xff8cc6)), (1, Theme.Rgb(0xffb52e))), Shape.Round),
        };
        gradeMarks =
        [
            .. Enumerable
                .Range(0, (int)ClassType.MaxClassType)
                .Select(static grade =>
                    new Widget().With(
                        new Shape(4, BarHeight, SKColors.White),
                        new ClassLetter(LetterSize, (ClassType)grade).At(0, -LetterOffsetY)
                    )
                ),
        ];
        this.With(bar).With(gradeMarks);
    }

    /// <param name="scores">
    /// The scores that the grades from C to SS require. If the list is empty, the bar stays empty, too.
    /// </param>
    public void Initialize(IReadOnlyList<int> scores)
    {
        score_SS = scores.Count == gradeMarks.Length ? scores[^1] : 0;
        for (int i = 0; i < gradeMarks.Length; i++)
        {
            gradeMarks[i].Object.Active = score_SS > 0;
            if (score_SS > 0)
                gradeMarks[i].Object.X = ((float)scores[i] / score_SS - 0.5f) * Width;
        }
        bar.Value = 0;
    }

    public void SetValue(int targetScore) => bar.Value = GetRatio(targetScore);

    /// <summary>Fills the bar from 0 to a score within one second of the game's time.</summary>
    /// <param name="useSpringLerp">Whether to move the bar from its current value instead, slower and slower.</param>
    public void StartAni(int targetScore, bool useSpringLerp = false, Action? finishEvent = null) =>
        Run(useSpringLerp ? Glide(GetRatio(targetScore), finishEvent) : Fill(GetRatio(targetScore), finishEvent));

    float GetRatio(int score) => score_SS > 0 ? (float)score / score_SS : 0;

    IEnumerator<object?> Fill(float ratio, Action? finishEvent)
    {
        for (double progress = 0; progress < 1; progress += Clock.DeltaTime / FillSeconds)
        {
            bar.Value = ratio * (float)progress;
            yield return null;
        }
        bar.Value = ratio;
        finishEvent?.Invoke();
    }

    IEnumerator<object?> Glide(float ratio, Action? finishEvent)
    {
        while (Math.Abs(ratio - bar.Value) > MinDistance)
        {
            yield return null;
            bar.Value = Spring.Approach(bar.Value, ratio, SpringStrength, Clock.DeltaTime);
        }
        bar.Value = ratio;
        finishEvent?.Invoke();
    }
}
