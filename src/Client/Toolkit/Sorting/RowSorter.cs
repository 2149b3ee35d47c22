using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Base class for sorters of lists. A sorter has a comparison for each key, and a list of comparisons for each option
/// that the player can choose. Screens set the functions that read the keys of a row; keys without a function are
/// ignored.
/// </summary>
public abstract class RowSorter<T> : SortBase<T>
{
    /// <summary>Compares a key in the sorter's direction: the largest one comes first in descending order.</summary>
    protected int CompareInOrder<TKey>(T l, T r, Func<T, TKey>? key) => key == null ? 0 : CompareAction(l, r, key);

    /// <summary>
    /// Compares a key against the sorter's direction: the smallest one comes first in descending order.
    /// </summary>
    protected int CompareInReverseOrder<TKey>(T l, T r, Func<T, TKey>? key) => -CompareInOrder(l, r, key);

    /// <summary>
    /// Compares a key regardless of the sorter's direction: the smallest one always comes first, and false before true.
    /// </summary>
    protected static int CompareAscending<TKey>(T l, T r, Func<T, TKey>? key) =>
        key == null ? 0 : Comparer<TKey>.Default.Compare(key(l), key(r));
}
