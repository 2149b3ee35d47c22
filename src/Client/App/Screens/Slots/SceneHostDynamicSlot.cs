namespace Velmora;

/// <summary>A slot that its screen makes and destroys, as many as there are items.</summary>
public abstract class SceneHostDynamicSlot<TData, TSlot> : SceneHostSlot<TData, TSlot> where TSlot : SceneHostDynamicSlot<TData, TSlot>
{
    /// <summary>Keeps a list of slots in line with a list of items.</summary>
    public sealed class Grid(Func<TData, TSlot> createSlot, Action<TSlot> destroySlot)
    {
        readonly Func<TData, TSlot> createSlot = createSlot;
        readonly Action<TSlot> destroySlot = destroySlot;

        public void ApplyList(IEnumerable<TData> collection) => throw new NotImplementedException();
        public void ForEach(Action<TSlot> action) => throw new NotImplementedException();
        public TSlot[] ToArray() => throw new NotImplementedException();
        public TSlot? FindSlot(Predicate<TSlot> predicate) => throw new NotImplementedException();
        public int FindIndex(Predicate<TSlot> predicate) => throw new NotImplementedException();
        public TSlot GetSlotAt(int index) => throw new NotImplementedException();
        public int Count() => throw new NotImplementedException();
    }
}
