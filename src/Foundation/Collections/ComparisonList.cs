namespace Orrik.Foundation;

/// <summary>Combines several comparisons. The first one that distinguishes two items determines their order.</summary>
public sealed class ComparisonList<T>(List<Comparison<T>?> comparisonList)
{
    /// <summary>Compares two items. Can be passed to <see cref="List{T}.Sort(Comparison{T})"/>.</summary>
    public int Compare(T left, T right)
    {
        foreach (var comparison in comparisonList)
        {
            int result = comparison?.Invoke(left, right) ?? 0;
            if (result != 0)
                return result;
        }
        return 0;
    }

    /// <summary>Adds a comparison that takes precedence over all others.</summary>
    public void AddFront(Comparison<T> comparison) => comparisonList.Insert(0, comparison);

    /// <summary>
    /// Sorts the list in place. Items that compare as equal keep their order, so sorting a list again changes nothing.
    /// </summary>
    public void Sort(List<T> items)
    {
        T[] sorted = [.. items.Order(Comparer<T>.Create(Compare))];
        for (int i = 0; i < sorted.Length; i++)
            items[i] = sorted[i];
    }
}
