/*
 * Checks the arithmetic of lesson plans and running lessons on hand-made objects. SchedulePlan
 * gets its teachers from CreateTeacher or a VLUStaffManager, and its totals are compared with sums
 * worked out by hand. RunningLessons comes from CreateLessons, which ties a star to three
 * teachers, and is asked about times that the tests pass in.
 */
using Orrik.Foundation;
using Velmora.Data;
using static Velmora.StaffPopupTotalPage.DayOfWeek;

namespace Velmora.Tests;

/// <summary>Tests the totals of planned lessons and the progress of running ones.</summary>
public sealed class LessonPlanTests : IDisposable
{
    /// <summary>
    /// Inventory ID of the star. CreateLessons sets it on the star and on the teachers, which links
    /// them to each other.
    /// </summary>
    const int Star = 7;

    readonly PlayerFixture fixture = new();

    public void Dispose() => fixture.Dispose();

    static StaffData CreateTeacher(StaffExpType type, int value, int seconds = 600, int inventoryId = 1) =>
        new()
        {
            StaffBase = new()
            {
                Name = $"{type}",
                Type = type,
                ResultValue = value,
                CompleteTime = seconds,
                UseCost = 1000,
                CompleteCost = 500,
            },
            UserStaff = new() { StaffInvenId = inventoryId },
        };

    [Fact]
    public void Plans_add_up_their_lessons_and_have_one_teacher_a_day()
    {
        var plan = new SchedulePlan();
        Assert.True(plan.Add(CreateTeacher(StaffExpType.SKILL_EXP, 120, inventoryId: 4), Tuesday));
        Assert.True(plan.Add(CreateTeacher(StaffExpType.LOVE_EXP, 77, seconds: 60, inventoryId: 9), Friday));
        Assert.False(plan.Add(CreateTeacher(StaffExpType.EXP, 300), Friday));
        // The rejected teacher leaves no trace: 600 + 60 seconds, 2 × 1000 to start and 2 × 500 to
        // complete. The LOVE_EXP lesson counts for time and cost, but its 77 are not part of
        // TotalGain.
        Assert.Equal(
            (660, 2000, 1000, new(0, 0, 120), "SKILL_EXP\nLOVE_EXP\n"),
            (plan.TotalSeconds, plan.UseCost, plan.CompleteCost, plan.TotalGain, plan.TeacherNames)
        );
        Assert.Equal([4, 9], plan.TeacherIds);
        plan.Remove(Tuesday);
        // Nobody teaches on Wednesday, so this call must change nothing.
        plan.Remove(Wednesday);
        Assert.Equal((60, default(LessonGain), null), (plan.TotalSeconds, plan.TotalGain, plan.GetTeacher(Tuesday)));

        // Six of the nine teachers count, which gives 6 × 600 seconds and 6 × 10 experience. They
        // share inventory ID 1, which doesn't keep them out.
        var running = SchedulePlan.Of(
            Enumerable.Range(0, 9).Select(static _ => CreateTeacher(StaffExpType.DANCER_EXP, 10))
        );
        Assert.Equal((6 * 600, new(0, 60, 0)), (running.TotalSeconds, running.TotalGain));
    }

    /// <summary>After the plan was made, one teacher has started to teach, and another one has been sold.</summary>
    [Fact]
    public void Plans_keep_only_teachers_who_are_still_available()
    {
        var staff = new VLUStaffManager();
        staff.Initialize(new TenMinuteLessons(), new QuestConditionRecorder());
        staff.StaffList =
        [
            .. Enumerable.Range(1, 3).Select(static id => new UserStaff { StaffId = 1, StaffInvenId = id }),
        ];
        // The plan has to be made before the teachers change. It starts with all three, and
        // RemoveUnavailable then drops 1, who teaches, and 2, who is gone.
        var plan = SchedulePlan.Of(staff.GetStaffList());
        staff.TrainingStart(1, Star);
        staff.RemoveStaff(2);
        plan.RemoveUnavailable(staff);
        Assert.Equal([3], plan.TeacherIds);
    }

    /// <summary>The star takes three lessons of ten minutes.</summary>
    [Theory]
    [InlineData(0, 0, "600 600 600", 0)]
    [InlineData(599, 0, "1 600 600", 33)]
    [InlineData(600, 1, "0 600 600", 33)]
    [InlineData(700, 1, "0 500 600", 38)]
    [InlineData(1800, 3, "0 0 0", 100)]
    [InlineData(9000, 3, "0 0 0", 100)]
    public void Lessons_are_completed_one_after_another(
        int passedSeconds,
        int currentIndex,
        string secondsLeft,
        int percent
    )
    {
        var (lessons, start) = CreateLessons("20260501100000", "20260501103000");
        var now = start.AddSeconds(passedSeconds);
        // After 700 seconds, the first lesson is over and the second has run for 100, which leaves
        // 500 and a progress of 700 / 1800, cut to 38 percent. The index equals the number of
        // completed lessons, so at the end it is 3, past the last teacher. Adding 0.01 keeps a
        // float just below a whole percent from being cut to the one before.
        Assert.Equal(
            (currentIndex, secondsLeft, percent, Math.Max(0, 1800 - passedSeconds)),
            (
                lessons.GetCurrentIndex(now),
                string.Join(' ', lessons.Teachers.Select((_, i) => lessons.GetSecondsLeft(now, i))),
                (int)(lessons.GetProgress(now) * 100 + 0.01f),
                (int)lessons.GetSecondsLeft(now)
            )
        );
    }

    [Theory]
    [InlineData("20260501100000", "never")]
    [InlineData("", "20260501100000")]
    [InlineData("20260501100000", "20260501090000")]
    public void Lessons_with_invalid_dates_count_as_completed(string begin, string end)
    {
        var (lessons, _) = CreateLessons(begin, end);
        // Midnight is before each date that can be parsed, so the lessons count as completed
        // because of the dates and not because time has passed.
        Assert.Equal(
            (0, 1f, 3),
            (
                lessons.GetSecondsLeft(new(2026, 5, 1)),
                lessons.GetProgress(new(2026, 5, 1)),
                lessons.GetCurrentIndex(new(2026, 5, 1))
            )
        );
    }

    (RunningLessons, DateTime) CreateLessons(string begin, string end)
    {
        var star = CharacterDataFactory.Create(
            new UserCharacter
            {
                CharacterId = 1,
                CharacterInvenId = Star,
                Grade = 5,
                Level = 1,
                StaffTrainingStartDate = begin,
                StaffTrainingEndDate = end,
            },
            PlayerFixture.Tables
        );
        var staff = new VLUStaffManager();
        staff.Initialize(new TenMinuteLessons(), new QuestConditionRecorder());
        staff.StaffList =
        [
            .. Enumerable
                .Range(1, 3)
                .Select(static id => new UserStaff
                {
                    StaffId = 1,
                    StaffInvenId = id,
                    CharacterInvenId = Star,
                }),
        ];
        return (new(star, staff), begin.TryParseDateTime() ?? default);
    }

    /// <summary>
    /// Returns the same row for each ID, so lessons take 600 seconds whoever teaches. The tests
    /// share the row and mustn't change it.
    /// </summary>
    sealed class TenMinuteLessons : IStaffMapper
    {
        static readonly StaffBase row = new() { StaffId = 1, CompleteTime = 600 };

        public StaffBase? GetStaffBase(int staffId) => row;

        public IReadOnlyList<StaffBase> GetReadOnlyStaffList() => [row];
    }
}
