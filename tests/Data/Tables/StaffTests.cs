/*
 * Checks how the rows of the tour table are combined into tours with an element and reward tiers,
 * and that tours and staff keep the order of their tables. The tour manager is static and loaded
 * once, and the tests only read from it.
 */
using Velmora.Data;

namespace Velmora.Tests;

public class StaffTests
{
    static readonly VLMAwakeTourManager tours = new VLMAwakeTourManager().With(
        (
            "Tour/vl2_bt_tour",
            "id,tour_id,weekday,reward_percent_max,reward_id,time_minutes,gold\n"
                + "1,7,3,100,1002,60,300\n2,7,4,50,1003,20,100\n3,7,3,50,5,99,999\n4,7,3,80,1001,40,200\n5,2,1,100,1001,1,1\n6,2,1,100,1005,1,1\n7,4,1,100,2000,1,1\n"
        ),
        ("Tour/vl2_bt_tour_character_count", "id,character_count,use_stamina\n1,4,20\n")
    );

    /// <summary>
    /// Tour 7 keeps weekday 3 although one of its rows has 4. Rewards 1001 and 1005 together give
    /// tour 2 MAX_ELEMENT_TYPE, and 2000 alone gives tour 4 no element.
    /// </summary>
    [Theory]
    [InlineData(7, 3, ElementType.EL_VOCAL)]
    [InlineData(2, 1, ElementType.MAX_ELEMENT_TYPE)]
    [InlineData(4, 1, ElementType.EL_NONE)]
    public void The_element_of_a_tour_depends_on_its_rewards(int tour, int weekday, ElementType element) =>
        Assert.Equal((weekday, element), (tours.GetTourSet(tour)!.Weekday, tours.GetTourSet(tour)!.Element));

    /// <summary>
    /// A tier applies up to and including its percentage, so 80 still gets the 80 tier, and 120
    /// gets the highest. Of the two rows for 50, the first counts.
    /// </summary>
    [Theory]
    [InlineData(30, 50, 20, 100)]
    [InlineData(80, 80, 40, 200)]
    [InlineData(120, 100, 60, 300)]
    public void Higher_performance_reaches_higher_tour_tiers(int performance, int limit, int minutes, int gold)
    {
        var tier = tours.GetTourTier(7, performance)!;
        Assert.Equal((limit, minutes, gold), (tier.PerformancePercentMax, tier.TimeMinutes, tier.Gold));
        Assert.Null(tours.GetTourTier(8, performance));
    }

    [Fact]
    public void Tours_and_staff_are_listed_in_the_order_of_their_tables()
    {
        Assert.Equal([7, 2, 4], tours.GetAllTourSets().Select(tour => tour.TourId));
        // The key is the character count, not the row's id 1.
        Assert.Equal(20, tours.GetTourCharacterCountInfo()[4].UseStamina);

        var staff = new VLMStaffManager().With(
            ("Staff/vl2_bt_staff_cn", "staff_id,name,type\n136,Marlo,SKILL_EXP\n131,Tessa,DANCE_EXP\n")
        );
        Assert.Equal(["Marlo", "Tessa"], staff.GetReadOnlyStaffList().Select(member => member.Name));
        Assert.Equal(StaffExpType.DANCER_EXP, staff.GetStaffBase(131)!.Type);
        Assert.Null(staff.GetStaffBase(1));
    }
}
