namespace Orrik.Foundation;

/// <summary>The direction of a sorter, which also turns the comparisons it has already given out.</summary>
public class SortOrder
{
    public enum OrderType
    {
        ASC,
        DESC,
    }

    public OrderType order = OrderType.DESC;
}

/// <summary>Compares items by a key, in the sorter's direction.</summary>
public class SortBase<T> : SortOrder
{
    /// <summary>The difference of the keys. It stays within a range whose ends can be negated.</summary>
    public int CompareOrder(int l, int r) => InOrder((int)Math.Clamp((long)l - r, -int.MaxValue, int.MaxValue));

    public int CompareAction(T l, T r, Func<T, int> key) => CompareOrder(key(l), key(r));

    /// <summary>Texts go by the rules of the language.</summary>
    public int CompareOrder<TKey>(TKey l, TKey r) => InOrder(Comparer<TKey>.Default.Compare(l, r));

    public int CompareAction<TKey>(T l, T r, Func<T, TKey> key) => CompareOrder(key(l), key(r));

    int InOrder(int ascending) =>
        order switch
        {
            OrderType.ASC => ascending,
            OrderType.DESC => -ascending,
            _ => 0,
        };
}
