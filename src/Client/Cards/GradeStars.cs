using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Shows the grade of a star as a row of small star icons. They are golden, or violet if the star is awakened.
/// </summary>
public sealed class GradeStars : Shape
{
    public const int MaxGrade = 6;

    static readonly SKPath[] rows = [.. Enumerable.Range(0, MaxGrade + 1).Select(CreateStarRow)];

    readonly float size;

    /// <summary>Maximum width. A row that would be wider gets smaller icons.</summary>
    public float MaxWidth { get; init; } = float.MaxValue;

    public GradeStars(float size = Theme.Stars.GradeSize, int grade = 0, bool awakened = false)
    {
        this.size = size;
        Shadows = [new(0, 0, SKColors.White) { Spread = size * Theme.Stars.GradeOutlineFraction }];
        Set(grade, awakened);
    }

    public void Set(int grade, bool awakened)
    {
        grade = Math.Clamp(grade, 0, MaxGrade);
        Path = rows[grade];
        Fill = awakened ? Theme.Stars.AwakenedGradeFill : Theme.Stars.GradeFill;
        PathBox = SKRect.Create(GetRowWidth(grade), Icons.Size);
        float height = Math.Min(size, MaxWidth * Icons.Size / PathBox.Width);
        SetSize(PathBox.Width * height / Icons.Size, height);
    }

    static float GetRowWidth(int grade) =>
        grade == 0 ? 0 : Icons.Size + (grade - 1) * (Icons.Size - Theme.Stars.GradeOverlap);

    static SKPath CreateStarRow(int grade)
    {
        var star = Icons.Find("star")!;
        using var row = new SKPathBuilder();
        for (int i = 0; i < grade; i++)
            row.AddPath(star, i * (Icons.Size - Theme.Stars.GradeOverlap), 0);
        return row.Detach();
    }
}
