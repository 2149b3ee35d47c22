using Orrik.Foundation;

namespace Velmora.Tests;

public class SortingTests
{
    [Fact]
    public void The_first_comparison_that_finds_a_difference_decides()
    {
        var list = new ComparisonList<int>([(_, _) => 0, null, (_, _) => -3, (_, _) => 8]);
        Assert.Equal(-3, list.Compare(1, 2));

        list.AddFront((_, _) => 5);
        Assert.Equal(5, list.Compare(1, 2));

        Assert.Equal(0, new ComparisonList<int>([]).Compare(1, 2));
    }

    [Theory]
    [InlineData(SortOrder.OrderType.DESC, 3, 7, 4)]
    [InlineData(SortOrder.OrderType.ASC, 3, 7, -4)]
    [InlineData((SortOrder.OrderType)2, 3, 7, 0)]
    [InlineData(SortOrder.OrderType.ASC, int.MinValue, int.MaxValue, -int.MaxValue)] // The difference exceeds the range of int.
    [InlineData(SortOrder.OrderType.DESC, int.MinValue, 1, int.MaxValue)]
    public void Keys_are_compared_in_the_direction_of_the_sorter(
        SortOrder.OrderType order,
        int left,
        int right,
        int result
    )
    {
        var sorter = new SortBase<string> { order = order };

        Assert.Equal(result, sorter.CompareAction($"{left}", $"{right}", int.Parse));
    }

    [Fact]
    public void A_new_sorter_sorts_in_descending_order() =>
        Assert.Equal(SortOrder.OrderType.DESC, new SortOrder().order);
}
