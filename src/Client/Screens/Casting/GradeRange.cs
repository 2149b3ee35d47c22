using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// From the lowest to the highest grade that can come; one alone where both are the same. Teachers have letters.
/// </summary>
public sealed class GradeRange : Row
{
    readonly float size;
    readonly SKColor ink;
    (int, int, bool) shown;

    public GradeRange(float size = Theme.Stars.GradeSize, SKColor? ink = null) =>
        (this.size, this.ink, Gap) = (size, ink ?? Theme.SoftInk, Theme.ListGap);

    public void Show(GachaUI entry) => Show(entry.LowGrade, entry.HighGrade, entry.UIType == GachaUIType.STAFF_SCOUT);

    public void Show(int low, int high, bool isStaff = false)
    {
        if (shown == (low, high, isStaff))
            return;
        shown = (low, high, isStaff);
        foreach (var old in Object.Children.ToArray())
            old.Destroy();
        this.With(Mark(low));
        if (high != low)
            this.With(new Shape(size / 2, size / 7, ink, Shape.Round), Mark(high));

        Widget Mark(int grade) =>
            isStaff ? new GradeLetter(size * 1.5f, (ClassType)(grade - 1)) : new GradeMark(size, grade);
    }
}
