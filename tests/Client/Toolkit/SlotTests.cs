/*
 * Checks how a grid of dynamic slots follows a changing list and how a single slot is updated on
 * request. The slots write what happens to them into a static list: a letter for new data, "again"
 * for a repeated update and "-" for a removal. Each test compares this log with the expected text.
 */
namespace Velmora.Tests;

/// <summary>Slots that show a list of items.</summary>
public sealed class SlotTests
{
    /// <summary>
    /// The list is static so that slots and static lambdas can reach it; the constructor empties it
    /// for each test case.
    /// </summary>
    static readonly List<string> events = [];

    sealed class Item(string name) : SceneHostSlotData
    {
        public override string ToString() => name;
    }

    sealed class Slot : SceneHostDynamicSlot<Item, Slot>
    {
        public override void OnSetData(Item data) => events.Add(invalidate ? $"{data}" : $"{data} again");
    }

    readonly Item[] items = [.. "ABCDE".Select(static letter => new Item($"{letter}"))];

    public SlotTests() => events.Clear();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Slots_are_only_added_and_removed_at_the_end_of_the_list(bool inBulk)
    {
        var grid = new SceneHostDynamicSlot<Item, Slot>.Grid(
            Create,
            static slot => events.Add($"-{slot.GetData()}"),
            inBulk ? CreateAll : null
        );
        (Item[] Items, string Expected)[] steps =
        [
            (items[..3], "A, B, C"),
            (items, "D, E"),
            ([items[1], items[0]], "B, A, -C, -D, -E"),
            ([items[1], items[0]], ""),
            ([], "-B, -A"),
        ];
        // Slots are reused by position, not by item. Going from A-E to B, A gives the first two
        // slots new data and removes the other three; applying the same items again causes no
        // event.
        foreach (var (shown, expected) in steps)
        {
            events.Clear();
            grid.ApplyList(shown);
            Assert.Equal((expected, shown.Length), (string.Join(", ", events), grid.Count()));
        }

        static Slot Create(Item item)
        {
            var slot = new Slot();
            slot.SetData(item);
            return slot;
        }

        static Slot[] CreateAll(IEnumerator<Item> next, int count)
        {
            var slots = new Slot[count];
            // The count is checked before MoveNext, so no item beyond the requested ones is taken
            // from the enumerator.
            for (int i = 0; i < count && next.MoveNext(); i++)
                slots[i] = Create(next.Current);
            return slots;
        }
    }

    [Fact]
    public void An_item_can_request_an_update_of_its_slot()
    {
        var clicks = new List<Item>();
        var slot = new Slot();
        slot.OnClick(); // Does nothing without a handler.
        slot.SetData(items[0], (_, item) => clicks.Add(item));
        // One request is good for one update: the two UpdateData calls log "A again" only once.
        // InvalidateData then makes the slot treat its item as new.
        items[0].Invalidate = true;
        slot.UpdateData(items[0], immediate: false);
        slot.UpdateData(items[0], immediate: false);
        slot.InvalidateData();
        slot.OnClick();
        Assert.Equal(["A", "A again", "A"], events);
        Assert.Equal([items[0]], clicks);
    }
}
