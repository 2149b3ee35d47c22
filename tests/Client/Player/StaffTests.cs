/*
 * Follows teachers through lessons: TrainingStart assigns them to a star, the getters sum their
 * table values, and TrainingComplete or TrainingCancel ends the lessons. The constructor loads a
 * four-row table and gives the player five teachers, one of whom has no row. Goals reported by the
 * manager are collected in the recorder, so tests compare both the remaining teachers and the
 * reported progress.
 */
using Velmora.Data;

namespace Velmora.Tests;

public sealed class StaffTests : IDisposable
{
    // Inventory IDs of the teachers, which are 10 higher than the IDs of their rows in the table.
    const int LevelTeacher = 11;
    const int VocalTeacher = 12;
    const int SkillTeacher = 13;
    const int LoveTeacher = 14;
    const int UnknownTeacher = 15;

    /// <summary>The inventory ID of a star who has lessons.</summary>
    const int Star = 7;

    readonly PlayerFixture fixture = new();
    readonly QuestConditionRecorder goals = [];
    readonly VLUStaffManager staff = new();

    public StaffTests()
    {
        // The four types differ on purpose: the first three give experience that GetExpByCharacter
        // returns, while LOVE_EXP does not.
        staff.Initialize(
            new VLMStaffManager().With(
                (
                    "Staff/vl2_bt_staff_cn",
                    """
                    staff_id,type,result_value,complete_time,complete_cost,sell_cost,use_cost,status
                    1,EXP,100,60,7,5,3,Y
                    2,VOCAL_EXP,50,30,2,5,3,Y
                    3,SKILL_EXP,20,10,1,5,3,Y
                    4,LOVE_EXP,9,1,1,5,3,Y

                    """
                )
            ),
            goals
        );
        // Inventory ID 15 becomes staff ID 5, for which the table has no row.
        staff.StaffList =
        [
            .. new[] { LevelTeacher, VocalTeacher, SkillTeacher, LoveTeacher, UnknownTeacher }.Select(
                static id => new UserStaff { StaffId = id - 10, StaffInvenId = id }
            ),
        ];
    }

    public void Dispose() => fixture.Dispose();

    [Fact]
    public void Teachers_give_lessons_to_a_star_and_leave_afterwards()
    {
        // The player has no teacher 99, so this call must add nothing to the totals below.
        foreach (int teacher in (int[])[LevelTeacher, VocalTeacher, SkillTeacher, 99])
            staff.TrainingStart(teacher, Star);
        Assert.Equal(new(100, 50, 20), staff.GetExpByCharacter(Star));
        // Time is 60 + 30 + 10 = 100 and cost is 7 + 2 + 1 = 10, so lessons add up instead of
        // running in parallel.
        Assert.Equal((100, 10), (staff.GetCompleteTimeByCharacter(Star), staff.GetCompleteCost(Star)));
        staff.TrainingComplete(Star);
        // One goal is expected for each kind of experience given, then one with the number of
        // teachers, here 3.
        Assert.Equal(
            [
                (1, GoalSubType.GST_LEVEL_EXP),
                (1, GoalSubType.GST_ATTRIBUTE_EXP),
                (1, GoalSubType.GST_SKILL_EXP),
                (3, GoalSubType.GST_NONE),
            ],
            goals.Select(static goal => (goal.GoalCount, goal.SubType))
        );
        // Completing the lessons uses up the three assigned teachers; the others stay.
        Assert.Equal([LoveTeacher, UnknownTeacher], staff.StaffList.Select(static teacher => teacher.StaffInvenId));
    }

    [Fact]
    public void Teachers_without_a_supported_type_are_counted_but_give_no_experience()
    {
        staff.TrainingStart(LoveTeacher, Star);
        staff.TrainingStart(UnknownTeacher, Star);
        Assert.Equal(default, staff.GetExpByCharacter(Star));
        staff.TrainingComplete(Star);
        staff.TrainingComplete(Star + 1); // This star has no lessons.
        // Both teachers count in a single goal without experience goals, and the star without
        // lessons still reports a goal with count 0.
        Assert.Equal([2, 0], goals.Select(static goal => goal.GoalCount));
    }

    [Fact]
    public void Teachers_stay_after_canceled_lessons()
    {
        staff.TrainingStart(LevelTeacher, Star);
        staff.TrainingCancel(Star);
        Assert.Empty(staff.GetStaffListByCharacterInvenID(Star));
        // Canceling ends the assignment but keeps all five teachers in the inventory.
        Assert.Equal(5, staff.GetStaffCount());
    }

    [Fact]
    public void New_teachers_need_space_in_the_inventory()
    {
        VLUUserManager account = new();
        // Five of the seven places are taken, so two more teachers fit and three do not. Only the
        // failing check shows a popup.
        account.SetUserAsset(new() { StaffInvenCount = 7 });
        StaffInvenChecker checker = new(staff, account);
        Assert.True(checker.Check(2));
        Assert.False(checker.Check(3));
        Assert.Equal(["OVER_POSSESSION_LIMIT"], fixture.UI.Shown);
    }
}
