using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Row for a star who is taking lessons. Each lesson has its own progress bar, whose width grows with its duration.
/// </summary>
public sealed class TotalScheduleSlot : Widget
{
    const float SlotWidth = 1824;
    const float SlotHeight = 170;

    /// <summary>Twice the size of the pixel art.</summary>
    const float FigureSize = 128;
    const float FigureLeft = 30;
    const float NameLeft = 190;
    const float BarLeft = 470;
    const float BarWidth = 860;
    const float BarHeight = 24;
    const float BarGap = 6;

    /// <summary>The width of the time below a bar.</summary>
    const float MinBarWidth = 92;
    const float RightMargin = 44;
    const int FramesPerSecond = 5;

    readonly RunningLessons lessons;
    readonly Shape background = new(SlotWidth, SlotHeight, SKColors.White, Theme.Cards.Radius);
    readonly (Bar Bar, Label Time)[] parts;
    readonly Label remainTime = Text("", 40);
    readonly Label remainPercent = Text("", Theme.FontSizes.Tab, Theme.SecondaryTextColor);
    readonly Row progress;
    readonly Row done;
    int shownSeconds = -1;
    int shownPercent = -1;
    int shownPart = -1;
    int shownPartSeconds;
    bool isComplete;

    public TotalScheduleSlot(CharacterData star, RunningLessons lessons)
    {
        this.lessons = lessons;
        SetSize(SlotWidth, SlotHeight);
        background.ApplyStyle(Theme.Lists.Row);
        var figure = new Image
        {
            Width = FigureSize,
            Height = FigureSize,
            IsPixelArt = true,
        };
        var animation = figure.Object.Add<VL2SpriteAnimation>();
        animation.fps = FramesPerSecond;
        animation.mSnap = false;
        figure.ApplyDotAniImage(animation, star);

        Label name = Text("", 36);
        Label level = Text("", Theme.FontSizes.Tab, Theme.SecondaryTextColor);
        name.ApplyName(star);
        name.MaxWidth = BarLeft - NameLeft - 20;
        level.ApplyLevelOrMax(star);

        float flexibleWidth = BarWidth + BarGap - (MinBarWidth + BarGap) * lessons.Teachers.Count;
        float totalSeconds = Math.Max(1, lessons.Teachers.Sum(static teacher => teacher.StaffBase.CompleteTime));
        parts =
        [
            .. lessons.Teachers.Select(teacher =>
                (
                    CreateBar(
                        MinBarWidth + flexibleWidth * teacher.StaffBase.CompleteTime / totalSeconds,
                        teacher.StaffBase.Type.GetColor()
                    ),
                    SmallText("")
                )
            ),
        ];
        progress = Row(14, remainTime, remainPercent);
        done = Row(10, Text("STAFF_SEE_RESULT".UiLocalize(), Theme.FontSizes.Tab, Theme.Stars.NewValueColor), Arrow());
        this.With(
            background,
            figure.AnchoredInParent(left: FigureLeft),
            Column(2, name, Row(10, level, new GradeStars(24, star.UserCharacter.Grade, star.UserCharacter.IsAwaken)))
                .AlignStart()
                .AnchoredInParent(left: NameLeft),
            Row(BarGap, [.. parts.Select(static part => Column(6, part.Bar, part.Time))])
                .AnchoredInParent(left: BarLeft, top: 62),
            progress.AnchoredInParent(right: RightMargin),
            done.AnchoredInParent(right: RightMargin)
        );
        for (int i = 0; i < parts.Length; i++)
            ShowPartTime(i, lessons.Teachers[i].StaffBase.CompleteTime);
        done.Object.Active = false;
    }

    protected override void Frame()
    {
        if (isComplete)
            return;
        var now = ServerTimeHelper.GetTime();
        int current = lessons.GetCurrentIndex(now);
        int seconds = (int)Math.Ceiling(lessons.GetSecondsLeft(now));
        int percent = (int)(lessons.GetProgress(now) * 100);
        if (seconds <= 0)
            current = parts.Length;
        // Fill the bars of the lessons that have ended since the previous frame.
        for (int i = Math.Max(0, shownPart); i < current; i++)
        {
            parts[i].Bar.Value = 1;
            parts[i].Time.Text = " "; // A space keeps the height of the line.
        }
        shownPart = current;
        if (seconds <= 0)
        {
            Complete();
            return;
        }
        if (current < parts.Length)
        {
            double left = lessons.GetSecondsLeft(now, current);
            parts[current].Bar.Value = (float)(1 - left / lessons.Teachers[current].StaffBase.CompleteTime);
            int partSeconds = (int)Math.Ceiling(left);
            if (partSeconds != shownPartSeconds)
            {
                shownPartSeconds = partSeconds;
                ShowPartTime(current, partSeconds);
            }
        }
        if (seconds != shownSeconds)
        {
            shownSeconds = seconds;
            remainTime.SetRemainTimeHHMMSS(seconds, useCompleteText: false);
        }
        if (percent != shownPercent)
        {
            shownPercent = percent;
            remainPercent.Text = $"{percent}%";
        }
    }

    /// <summary>Highlights the row, because the player can see the result now.</summary>
    void Complete()
    {
        isComplete = true;
        progress.Object.Active = false;
        done.Object.Active = true;
        background.ApplyStyle(Theme.Lists.SelectedRow);
    }

    void ShowPartTime(int part, int seconds) => parts[part].Time.SetRemainTimeHHMMSS(seconds, useCompleteText: false);

    static Bar CreateBar(float width, SKColor color) =>
        new()
        {
            Width = width,
            Height = BarHeight,
            Track = new Shape(0, BarHeight, Theme.BadgeStyles.TrackColor, Shape.Round),
            Fill = new Shape(0, BarHeight, color, Shape.Round),
        };
}
