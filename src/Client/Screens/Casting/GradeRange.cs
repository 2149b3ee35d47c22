using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Shows a range of grades, or a single grade if the lowest and the highest are the same. Grades of stars appear as
/// stars, those of teachers as letters.
/// </summary>
public sealed class GradeRange : Row
{
    readonly float size;
    readonly SKColor dashColor;
    (int, int, bool) shownRange;

    /// <param name="dashColor">Color of the dash between the grades.</param>
    public GradeRange(float size = Theme.Stars.GradeSize, SKColor? dashColor = null)
    {
        this.size = size;
        this.dashColor = dashColor ?? Theme.SecondaryTextColor;
        Gap = Theme.ListGap;
    }

    public void Show(GachaUI entry) => Show(entry.LowGrade, entry.HighGrade, entry.UIType == GachaUIType.STAFF_SCOUT);

    public void Show(int low, int high, bool isStaff = false)
    {
        if (shownRange == (low, high, isStaff))
            return;
        shownRange = (low, high, isStaff);
        foreach (var oldChild in Object.Children.ToArray())
            oldChild.Destroy();
        this.With(CreateGrade(low));
        if (high != low)
            this.With(new Shape(size / 2, size / 7, dashColor, Shape.Round), CreateGrade(high));

        Widget CreateGrade(int grade) =>
            isStaff ? new ClassLetter(size * 1.5f, ClassLetter.GetClass(grade)) : new GradeStars(size, grade);
    }
}
