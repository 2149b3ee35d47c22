using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// A day of the plan as one line in the colour of its lesson. The plan itself shows
/// <see cref="StaffScheduleComponent"/>.
/// </summary>
public sealed class StaffPopupScheduleDailyView : Shape
{
    const float Side = 24;
    const float DayWidth = 150;
    const float LessonWidth = 800;
    const float FactWidth = 170;

    readonly Label day;
    readonly Label lesson = White(LessonWidth);
    readonly Label exp = White(FactWidth);
    readonly Label time = White(FactWidth);
    readonly Label cost = White(FactWidth);
    readonly Row on;

    public StaffPopupScheduleDailyView(string day)
        : base(
            DayWidth + LessonWidth + 3 * FactWidth + 2 * Side,
            Theme.Buttons.Height,
            SKColors.White,
            Theme.Popups.Radius
        )
    {
        this.day = Text(day, Theme.Text.Tab);
        on = Row(0, lesson, exp, time, cost).Inside(right: Side);
        this.With(this.day.Inside(left: Side), on);
        ApplyDailyInfo(null);
    }

    /// <param name="teacher">Null for a free day.</param>
    public void ApplyDailyInfo(StaffData? teacher)
    {
        on.Object.Active = teacher != null;
        (Fill, day.Color) =
            teacher == null ? (SKColors.White, Theme.SoftInk) : (teacher.StaffBase.Type.Color(), SKColors.White);
        if (teacher?.StaffBase is not { } row)
            return;
        (lesson.Text, exp.Text, cost.Text) = (row.Description, $"+{row.ResultValue:N0}", $"{row.UseCost:N0}");
        time.SetStaffTime(row.CompleteTime);
    }

    static Label White(float width) =>
        new("")
        {
            Size = Theme.Text.Tab,
            Color = SKColors.White,
            Width = width,
        };
}
