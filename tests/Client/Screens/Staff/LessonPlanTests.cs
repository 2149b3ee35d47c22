using Orrik.Foundation;
using Velmora.Data;
using static Velmora.StaffPopupTotalPage.DayOfWeek;

namespace Velmora.Tests;

/// <summary>What a week of lessons comes to, and where it stands.</summary>
public sealed class LessonPlanTests : IDisposable
{
    const int Star = 7;

    readonly PlayerWorld world = new();

    public void Dispose() => world.Dispose();

    static StaffData Teacher(StaffExpType type, int value, int time = 600, int number = 1) =>
        new()
        {
            StaffBase = new()
            {
                Name = $"{type}",
                Type = type,
                ResultValue = value,
                CompleteTime = time,
                UseCost = 1000,
                CompleteCost = 500,
            },
            UserStaff = new() { StaffInvenId = number },
        };

    [Fact]
    public void A_plan_sums_its_teachers_and_never_takes_a_day_away()
    {
        var plan = new SchedulePlan();
        Assert.True(
            plan.Add(Teacher(StaffExpType.SKILL_EXP, 120, number: 4), Tuesday)
                && plan.Add(Teacher(StaffExpType.LOVE_EXP, 77, time: 60, number: 9), Friday)
        );
        Assert.False(plan.Add(Teacher(StaffExpType.EXP, 300), Friday));
        Assert.Equal(
            (660, 2000, 1000, new(0, 0, 120), "SKILL_EXP\nLOVE_EXP\n"),
            (plan.Time, plan.UseCost, plan.CompleteCost, plan.Gain, plan.Names)
        );
        Assert.Equal([4, 9], plan.Numbers);
        plan.Remove(Tuesday);
        plan.Remove(Wednesday);
        Assert.Equal((60, default(LessonGain), null), (plan.Time, plan.Gain, plan.On(Tuesday)));

        var running = SchedulePlan.Of(Enumerable.Range(0, 9).Select(static _ => Teacher(StaffExpType.DANCER_EXP, 10)));
        Assert.Equal((6 * 600, new(0, 60, 0)), (running.Time, running.Gain));
    }

    /// <summary>The plan is older than what its teachers do now.</summary>
    [Fact]
    public void A_plan_keeps_who_is_still_free()
    {
        var staff = new VLUStaffManager();
        staff.Initialize(new TenMinutes(), new GoalList());
        staff.StaffList =
        [
            .. Enumerable.Range(1, 3).Select(static number => new UserStaff { StaffId = 1, StaffInvenId = number }),
        ];
        var plan = SchedulePlan.Of(staff.GetStaffList());
        staff.TrainingStart(1, Star);
        staff.RemoveStaff(2);
        plan.Keep(staff);
        Assert.Equal([3], plan.Numbers);
    }

    /// <summary>Three lessons of ten minutes.</summary>
    [Theory]
    [InlineData(0, 0, "600 600 600", 0)]
    [InlineData(599, 0, "1 600 600", 33)]
    [InlineData(600, 1, "0 600 600", 33)]
    [InlineData(700, 1, "0 500 600", 38)]
    [InlineData(1800, 3, "0 0 0", 100)]
    [InlineData(9000, 3, "0 0 0", 100)]
    public void One_lesson_follows_the_other(int passed, int current, string left, int percent)
    {
        var (lessons, start) = Begin("20260501100000", "20260501103000");
        var now = start.AddSeconds(passed);
        Assert.Equal(
            (current, left, percent, Math.Max(0, 1800 - passed)),
            (
                lessons.CurrentAt(now),
                string.Join(' ', lessons.Teachers.Select((_, i) => lessons.LeftAt(now, i))),
                (int)(lessons.ShareAt(now) * 100 + 0.01f),
                (int)lessons.LeftAt(now)
            )
        );
    }

    [Theory]
    [InlineData("20260501100000", "never")]
    [InlineData("", "20260501100000")]
    [InlineData("20260501100000", "20260501090000")]
    public void Dates_that_make_no_sense_are_those_of_lessons_that_are_over(string begin, string end)
    {
        var (lessons, _) = Begin(begin, end);
        Assert.Equal(
            (0, 1f, 3),
            (lessons.LeftAt(new(2026, 5, 1)), lessons.ShareAt(new(2026, 5, 1)), lessons.CurrentAt(new(2026, 5, 1)))
        );
    }

    (RunningLessons, DateTime) Begin(string begin, string end)
    {
        var star = StarPreview.Of(
            new UserCharacter
            {
                CharacterId = 1,
                CharacterInvenId = Star,
                Grade = 5,
                Level = 1,
                StaffTrainingStartDate = begin,
                StaffTrainingEndDate = end,
            },
            PlayerWorld.Tables
        );
        var staff = new VLUStaffManager();
        staff.Initialize(new TenMinutes(), new GoalList());
        staff.StaffList =
        [
            .. Enumerable
                .Range(1, 3)
                .Select(static number => new UserStaff
                {
                    StaffId = 1,
                    StaffInvenId = number,
                    CharacterInvenId = Star,
                }),
        ];
        return (new(star, staff), begin.TryParseDateTime() ?? default);
    }

    sealed class TenMinutes : IStaffMapper
    {
        static readonly StaffBase row = new() { StaffId = 1, CompleteTime = 600 };

        public StaffBase? GetStaffBase(int staffId) => row;

        public IReadOnlyList<StaffBase> GetReadOnlyStaffList() => [row];
    }
}
