using Velmora.Data;

namespace Velmora.Tests;

public sealed class StaffTests : IDisposable
{
    // Inventory IDs of the staff members, which are 10 higher than the IDs of their rows in the table.
    const int Teacher = 11;
    const int Singer = 12;
    const int Coach = 13;
    const int Friend = 14;
    const int Unknown = 15;

    /// <summary>The inventory ID of a star who is trained.</summary>
    const int Star = 7;

    readonly PlayerFixture fixture = new();
    readonly QuestConditionRecorder goals = [];
    readonly VLUStaffManager staff = new();

    public StaffTests()
    {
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
        staff.StaffList =
        [
            .. new[] { Teacher, Singer, Coach, Friend, Unknown }.Select(static id => new UserStaff
            {
                StaffId = id - 10,
                StaffInvenId = id,
            }),
        ];
    }

    public void Dispose() => fixture.Dispose();

    [Fact]
    public void Staff_members_train_a_star_and_leave_afterwards()
    {
        foreach (int member in (int[])[Teacher, Singer, Coach, 99])
            staff.TrainingStart(member, Star);
        Assert.Equal(new(100, 50, 20), staff.GetExpByCharacter(Star));
        Assert.Equal((100, 10), (staff.GetCompleteTimeByCharacter(Star), staff.GetCompleteCost(Star)));
        staff.TrainingComplete(Star);
        Assert.Equal(
            [
                (1, GoalSubType.GST_LEVEL_EXP),
                (1, GoalSubType.GST_ATTRIBUTE_EXP),
                (1, GoalSubType.GST_SKILL_EXP),
                (3, GoalSubType.GST_NONE),
            ],
            goals.Select(static goal => (goal.GoalCount, goal.SubType))
        );
        Assert.Equal([Friend, Unknown], staff.StaffList.Select(static member => member.StaffInvenId));
    }

    [Fact]
    public void Staff_members_without_a_supported_type_are_counted_but_give_no_experience()
    {
        staff.TrainingStart(Friend, Star);
        staff.TrainingStart(Unknown, Star);
        Assert.Equal(default, staff.GetExpByCharacter(Star));
        staff.TrainingComplete(Star);
        staff.TrainingComplete(Star + 1); // This star has no training.
        Assert.Equal([2, 0], goals.Select(static goal => goal.GoalCount));
    }

    [Fact]
    public void Staff_members_stay_after_a_cancelled_training()
    {
        staff.TrainingStart(Teacher, Star);
        staff.TrainingCancel(Star);
        Assert.Empty(staff.GetStaffListByCharacterInvenID(Star));
        Assert.Equal(5, staff.GetStaffCount());
    }

    [Fact]
    public void New_staff_members_need_space_in_the_inventory()
    {
        VLUUserManager account = new();
        account.SetUserAsset(new() { StaffInvenCount = 7 });
        StaffInvenChecker checker = new(staff, account);
        Assert.True(checker.Check(2));
        Assert.False(checker.Check(3));
        Assert.Equal(["OVER_POSSESSION_LIMIT"], fixture.UI.Shown);
    }
}
