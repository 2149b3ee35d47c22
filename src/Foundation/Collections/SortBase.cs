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
    public int CompareOrder(int left, int right) =>
        ApplyDirection((int)Math.Clamp((long)left - right, -int.MaxValue, int.MaxValue));

    public int CompareAction(T left, T right, Func<T, int> key) => CompareOrder(key(left), key(right));

    /// <summary>Texts go by the rules of the language.</summary>
    public int CompareOrder<TKey>(TKey left, TKey right) => ApplyDirection(Comparer<TKey>.Default.Compare(left, right));

    public int CompareAction<TKey>(T left, T right, Func<T, TKey> key) => CompareOrder(key(left), key(right));

    int ApplyDirection(int ascending) =>
        order switch
        {
            OrderType.ASC => ascending,
            OrderType.DESC => -ascending,
            _ => 0,
        };
}
