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
    const float DayStep = 395;
    const float LineStep = 298;
    const float PlanTop = 82;
    const float LessonScale = 0.82f;
    const float LessonsTop = 176;
    const float TimeSize = 64;
    const int PerLine = 3;
    const int Rings = 9;

    static readonly string[] dayKeys = ["MON", "TUE", "WED", "THUR", "FRI", "SAT"];
    static readonly Gradient wire = new(90, (0, SKColors.White), (1, Theme.Rgb(0xb9aede)));

    readonly StaffScheduleComponent[] days =
    [
        .. dayKeys.Select(static key => new StaffScheduleComponent($"STAFF_SCHEDULE_{key}".UiLocalize())),
    ];
    readonly Label remainTime = Text("", TimeSize);
    readonly Row remaining;

    public StaffPopupSchedulePage()
    {
        remaining = Row(18, new Icon("clock", TimeSize, Theme.Stars.Was), remainTime).Inside(top: BandHeight + 26);
        for (int day = 0; day < days.Length; day++)
        {
            var which = (DayOfWeek)day;
            days[day].AddTouched.Add(() => AddTouched?.Invoke(which));
            days[day].RemoveTouched.Add(() => RemoveTouched?.Invoke(which));
        }
    }

    protected override void Build()
    {
        var sheet = new Shape(SheetWidth, SheetHeight, Theme.Rgb(0xf4f1fd), Theme.Popups.Radius)
        {
            Shadows = [Theme.Popups.SheetShadow],
        }.With(
            new Shape(SheetWidth, BandHeight, Theme.Go, Theme.Popups.Radius) { Rounded = Corners.Top }.Inside(top: 0)
        );
        for (int i = 0; i < Rings; i++)
            sheet.With(
                new Shape(28, 20, Theme.Rgb(0x7a1248), Shape.Round).Inside(left: 92 + i * 126, top: 26),
                new Shape(20, 62, wire, Shape.Round) { Shadows = [new(4, 8, Theme.Rgb(0x2a0a45, 0x80))] }.Inside(
                    left: 96 + i * 126,
                    top: -22
                )
            );
        Object.With(sheet.With(remaining).With(days).From(SheetLeft, SheetTop));
    }

    /// <summary>
    /// The middle of a day on the sheet. A line that isn't full stands in the middle, and so does a lone one.
    /// </summary>
    static Vector3 PlaceOf(int day, int count, float top)
    {
        float scale = top == PlanTop ? 1 : LessonScale;
        int inLine = Math.Min(PerLine, count - day / PerLine * PerLine);
        float line = count <= PerLine ? 0.5f : day / PerLine;
        return new(
            (day % PerLine - (inLine - 1) / 2f) * DayStep * scale,
            SheetHeight / 2 - top - (StaffScheduleComponent.DayHeight / 2 + line * LineStep) * scale,
            0
        );
    }
}
