namespace Orrik.Foundation;

/// <summary>
/// The direction in which a sorter sorts. Comparisons created earlier also follow it when it changes.
/// </summary>
public class SortOrder
{
    public enum OrderType
    {
        ASC,
        DESC,
    }

    public OrderType order = OrderType.DESC;
}

/// <summary>Compares items by a key, in the current direction.</summary>
public class SortBase<T> : SortOrder
{
    /// <summary>
    /// Compares two numbers and returns their difference, or the reverse in descending order. The result is limited to
    /// the range of integers that can be negated.
    /// </summary>
    public int CompareOrder(int left, int right)
    {
        long difference = (long)left - right;
        return ApplyDirection((int)Math.Clamp(difference, -int.MaxValue, int.MaxValue));
    }

    public int CompareAction(T left, T right, Func<T, int> key) => CompareOrder(key(left), key(right));

    /// <summary>Compares two keys. Strings are compared by the rules of the current culture.</summary>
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
