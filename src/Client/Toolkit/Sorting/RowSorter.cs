using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Orders the rows of a list. The screen says how a row's keys are read; a key that it doesn't name makes no
/// difference. Each kind of sorter has one comparison a key, and one list of them for each choice of the player.
/// </summary>
public abstract class RowSorter<T> : SortBase<T>
{
    /// <summary>The largest first while the order descends.</summary>
    protected int CompareInOrder<TKey>(T l, T r, Func<T, TKey>? key) => key == null ? 0 : CompareAction(l, r, key);

    /// <summary>The smallest first while the order descends.</summary>
    protected int CompareInReverseOrder<TKey>(T l, T r, Func<T, TKey>? key) => -CompareInOrder(l, r, key);

    /// <summary>The smallest first in either order; of two flags the one that isn't set.</summary>
    protected static int CompareAscending<TKey>(T l, T r, Func<T, TKey>? key) =>
        key == null ? 0 : Comparer<TKey>.Default.Compare(key(l), key(r));
}
