/*
 * Builds the calendar sheet with its rings and works out where the days lie on it. The constructor
 * connects the clicks on the days to AddClicked and RemoveClicked, and Build joins the sheet, the
 * remaining time and the days. ShowPlan and ShowLessons later switch the time row and place the
 * days with GetPosition.
 */
using System.Numerics;
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using DayOfWeek = Velmora.StaffPopupTotalPage.DayOfWeek;

namespace Velmora;

partial class StaffPopupSchedulePage
{
    public const float SheetLeft = 640;
    public const float SheetTop = 150;
    public const float SheetWidth = 1232;
    public const float SheetHeight = 694;
    const float BandHeight = 56;
    /// <summary>
    /// A day is 370 wide and 278 high, so these steps leave gaps of 25 and 20 between unscaled
    /// days. A full line takes 370 + 2 * 395 = 1160 of the sheet's 1232.
    /// </summary>
    const float DayStep = 395;
    const float LineStep = 298;
    const float PlanTop = 82;
    const float LessonScale = 0.82f;
    const float LessonsTop = 176;
    const float TimeSize = 64;
    const int DaysPerLine = 3;
    const int RingCount = 9;

    static readonly Gradient wireGradient = new(90, (0, SKColors.White), (1, Theme.Rgb(0xb9aede)));

    /// <summary>
    /// The index of a component is the DayOfWeek value of its day, which the casts in the
    /// constructor and in ShowDay rely on.
    /// </summary>
    readonly StaffScheduleComponent[] days =
    [
        .. DayOfWeekExtension.DayKeys.Select(static key => new StaffScheduleComponent(
            $"STAFF_SCHEDULE_{key}".UiLocalize()
        )),
    ];
    readonly Label remainTime = Text("", TimeSize);
    readonly Row remainingTimeRow;

    public StaffPopupSchedulePage()
    {
        remainingTimeRow = Row(18, new Icon("clock", TimeSize, Theme.Stars.OldValueColor), remainTime)
            .AnchoredInParent(top: BandHeight + 26);
        for (int i = 0; i < days.Length; i++)
        {
            // Each pass needs its own variable. Handlers that captured i would share it and report
            // 6 after the loop. They read AddClicked and RemoveClicked at the click, so the owner
            // can set these later.
            var day = (DayOfWeek)i;
            days[i].AddClicked.Add(() => AddClicked?.Invoke(day));
            days[i].RemoveClicked.Add(() => RemoveClicked?.Invoke(day));
        }
    }

    protected override void Build()
    {
        var sheet = new Shape(SheetWidth, SheetHeight, Theme.Rgb(0xf4f1fd), Theme.Popups.Radius)
        {
            Shadows = [Theme.Cards.Shadow],
        }.With(
            new Shape(SheetWidth, BandHeight, Theme.PrimaryGradient, Theme.Popups.Radius)
            {
                RoundedCorners = Corners.Top,
            }.AnchoredInParent(top: 0)
        );
        for (int i = 0; i < RingCount; i++)
            sheet.With(
                new Shape(28, 20, Theme.Rgb(0x7a1248), Shape.Round).AnchoredInParent(left: 92 + i * 126, top: 26),
                new Shape(20, 62, wireGradient, Shape.Round)
                {
                    Shadows = [new(4, 8, Theme.Rgb(0x2a0a45, 0x80))],
                }.AnchoredInParent(left: 96 + i * 126, top: -22)
            );
        Object.With(sheet.With(remainingTimeRow).With(days).AtTopLeft(SheetLeft, SheetTop));
    }

    /// <summary>
    /// Returns the center of a day on the sheet. Incomplete lines are centered horizontally, and a single line
    /// vertically.
    /// </summary>
    /// <param name="count">Number of days on the sheet.</param>
    /// <param name="isPlan">Whether the days are those of a plan. The days of running lessons are smaller.</param>
    static Vector3 GetPosition(int day, int count, bool isPlan)
    {
        float top = isPlan ? PlanTop : LessonsTop;
        float scale = isPlan ? 1 : LessonScale;
        int lineIndex = day / DaysPerLine;
        int daysInLine = Math.Min(DaysPerLine, count - lineIndex * DaysPerLine);
        // A single line lies halfway between the places of two lines.
        float line = count <= DaysPerLine ? 0.5f : lineIndex;
        float x = (day % DaysPerLine - (daysInLine - 1) / 2f) * DayStep * scale;
        // The y axis points up from the center of the sheet. In a plan, day 0 gets 347 - 82 - 139
        // = 126 and day 3, one line below, gets -172.
        float y = SheetHeight / 2 - top - (StaffScheduleComponent.DayHeight / 2 + line * LineStep) * scale;
        return new(x, y, 0);
    }
}
