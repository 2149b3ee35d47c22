/*
 * Checks how the item manager looks up, counts and exchanges items, with a single exchange row as
 * its table. xUnit creates the class anew for each test case, so the counts changed in one case do
 * not reach the next.
 */
using Velmora.Data;

namespace Velmora.Tests;

public sealed class ItemTests
{
    readonly VLUItemManager items = new();

    public ItemTests() =>
        items.Initialize(
            new VLMItemManager().With(
                (
                    "Item/vl2_bt_item_exchange",
                    "item_exchange_id,from_item_id,from_count,to_item_id,to_count,cost\n7,10,5,11,1,100\n"
                )
            )
        );

    [Fact]
    public void An_item_that_the_player_does_not_own_has_the_count_zero()
    {
        // Both entries have ID 3. The expected count 2 shows that the first one is used and the 9
        // is neither added nor preferred.
        items.ItemList = [new() { Id = 3, Count = 2 }, new() { Id = 3, Count = 9 }];
        Assert.Equal((2, 0), (items.GetItem(3).Count, items.GetItem(5).Count));
        // The lookup of the unknown ID 5 keeps its placeholder, which is why the list below
        // contains 5 as well.
        Assert.Same(items.GetItem(5), items.GetItem(5));
        Assert.Equal(
            [(null, 3), (null, 5)],
            items.GetItemDataList().Select(static item => (item.ItemBase, item.UserItem.Id))
        );
    }

    [Fact]
    public void Subscribers_are_notified_of_casting_tickets()
    {
        List<(int, int)> changes = [];
        items.ItemList = [new() { Id = 1, Count = 1 }];
        items.RegisterSubscriber((_, before, now) => changes.Add((before, now)), "SuperCastingTicket");
        items.AddItem(1, -1);
        items.AddItem(1, 3);
        items.AddItem(7, 3);
        // The count is not clamped at zero: 3 - 4 is reported as -1.
        items.AddItem(1, -4);
        Assert.Equal([(1, 0), (0, 3), (3, -1)], changes);
    }

    [Theory]
    [InlineData(7, 200, -10, 2)]
    [InlineData(8, 0, 0, 0)]
    public void Items_can_be_exchanged_for_others_at_a_price_in_gold(
        int exchange,
        int price,
        int fromCount,
        int toCount
    )
    {
        // Exchange 7 done twice costs 2 * 100 and turns 2 * 5 of item 10 into 2 * 1 of item 11.
        // Exchange 8 has no row, so it costs nothing and changes nothing.
        Assert.Equal(price, items.ExchangeItem(exchange, 2));
        Assert.Equal((fromCount, toCount), (items.GetItem(10).Count, items.GetItem(11).Count));
    }
}
