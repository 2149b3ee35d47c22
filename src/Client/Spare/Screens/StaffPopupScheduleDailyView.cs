using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// A day of a lesson plan, displayed as a row in the color of its lesson. The plan itself uses
/// <see cref="StaffScheduleComponent"/> instead.
/// </summary>
public sealed class StaffPopupScheduleDailyView : Shape
{
    const float Padding = 24;
    const float DayWidth = 150;
    const float LessonWidth = 800;
    const float ValueWidth = 170;

    readonly Label day;
    readonly Label lesson = CreateLabel(LessonWidth);
    readonly Label exp = CreateLabel(ValueWidth);
    readonly Label time = CreateLabel(ValueWidth);
    readonly Label cost = CreateLabel(ValueWidth);
    readonly Row lessonRow;

    public StaffPopupScheduleDailyView(string dayName)
        : base(
            DayWidth + LessonWidth + 3 * ValueWidth + 2 * Padding,
            Theme.Buttons.Height,
            SKColors.White,
            Theme.Popups.Radius
        )
    {
        day = Text(dayName, Theme.FontSizes.Tab);
        lessonRow = Row(0, lesson, exp, time, cost).AnchoredInParent(right: Padding);
        this.With(day.AnchoredInParent(left: Padding), lessonRow);
        ApplyDailyInfo(null);
    }

    /// <param name="teacher">The teacher of the day, or null if it is free.</param>
    public void ApplyDailyInfo(StaffData? teacher)
    {
        lessonRow.Object.Active = teacher != null;
        if (teacher == null)
        {
            Fill = SKColors.White;
            day.Color = Theme.SecondaryTextColor;
            return;
        }
        var row = teacher.StaffBase;
        Fill = row.Type.GetColor();
        day.Color = SKColors.White;
        lesson.Text = row.Description;
        exp.Text = $"+{row.ResultValue:N0}";
        cost.Text = $"{row.UseCost:N0}";
        time.SetStaffTime(row.CompleteTime);
    }

    static Label CreateLabel(float width) =>
        new("")
        {
            Size = Theme.FontSizes.Tab,
            Color = SKColors.White,
            Width = width,
        };
}
