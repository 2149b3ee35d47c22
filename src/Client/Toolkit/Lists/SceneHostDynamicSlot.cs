namespace Velmora;

/// <summary>A list entry for lists of moderate length, in which each item has its own slot.</summary>
public abstract class SceneHostDynamicSlot<TData, TSlot> : SceneHostSlot<TData, TSlot>
    where TSlot : SceneHostDynamicSlot<TData, TSlot>
{
    /// <summary>
    /// Updates a list of slots to show a list of items. Existing slots are reused; slots are only added and removed at
    /// the end.
    /// </summary>
    /// <param name="createSlot">Creates a slot that shows an item, and adds it to the layout.</param>
    /// <param name="createBulkSlot">
    /// Creates a number of slots at once for the next items of the enumerator. If null, slots are created one by one.
    /// </param>
    public sealed class Grid(
        Func<TData, TSlot> createSlot,
        Action<TSlot> destroySlot,
        Func<IEnumerator<TData>, int, TSlot[]>? createBulkSlot = null
    )
    {
        readonly List<TSlot> slots = [];

        public void ApplyList(IEnumerable<TData> collection)
        {
            int used = 0;
            using (var items = collection.GetEnumerator())
            {
                while (used < slots.Count && items.MoveNext())
                    slots[used++].UpdateData(items.Current, immediate: false);
                if (used == slots.Count)
                    used += CreateMissing(items, collection);
            }
            var surplus = slots[used..];
            slots.RemoveRange(used, surplus.Count);
            surplus.ForEach(destroySlot);
        }

        public void ForEach(Action<TSlot> action) => slots.ForEach(action);

        public TSlot[] ToArray() => [.. slots];

        public TSlot? FindSlot(Predicate<TSlot> predicate) => slots.Find(predicate);

        /// <summary>Returns the index of the first matching slot, or -1.</summary>
        public int FindIndex(Predicate<TSlot> predicate) => slots.FindIndex(predicate);

        public TSlot GetSlotAt(int index) => slots[index];

        public int Count() => slots.Count;

        int CreateMissing(IEnumerator<TData> items, IEnumerable<TData> collection)
        {
            int oldCount = slots.Count;
            if (createBulkSlot == null)
            {
                while (items.MoveNext())
                    slots.Add(createSlot(items.Current));
            }
            else
            {
                int missing = collection.Count() - oldCount;
                if (missing > 0)
                    slots.AddRange(createBulkSlot(items, missing));
            }
            return slots.Count - oldCount;
        }
    }
}
