namespace Velmora;

/// <summary>A slot that its screen makes and destroys, as many as there are items.</summary>
public abstract class SceneHostDynamicSlot<TData, TSlot> : SceneHostSlot<TData, TSlot>
    where TSlot : SceneHostDynamicSlot<TData, TSlot>
{
    /// <summary>
    /// Keeps a list of slots in line with a list of items. Slots stay; only the end of the list grows and shrinks.
    /// </summary>
    /// <param name="createSlot">Makes a slot that shows the item, and puts it into the layout.</param>
    /// <param name="createBulkSlot">Makes so many slots at once, for the items that come next.</param>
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

        /// <summary>-1 when there is none.</summary>
        public int FindIndex(Predicate<TSlot> predicate) => slots.FindIndex(predicate);

        public TSlot GetSlotAt(int index) => slots[index];

        public int Count() => slots.Count;

        int CreateMissing(IEnumerator<TData> items, IEnumerable<TData> collection)
        {
            int oldCount = slots.Count;
            if (createBulkSlot == null)
                while (items.MoveNext())
                    slots.Add(createSlot(items.Current));
            else if (collection.Count() - oldCount is > 0 and var missing)
                slots.AddRange(createBulkSlot(items, missing));
            return slots.Count - oldCount;
        }
    }
}
