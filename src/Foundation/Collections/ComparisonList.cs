namespace Orrik.Foundation;

/// <summary>Compares by the first of several comparisons that tells two items apart.</summary>
public sealed class ComparisonList<T>(List<Comparison<T>?> comparisonList)
{
    /// <summary>Fits <see cref="List{T}.Sort(Comparison{T})"/>.</summary>
    public int Compare(T left, T right)
    {
        foreach (var comparison in comparisonList)
            if (comparison?.Invoke(left, right) is { } result and not 0)
                return result;
        return 0;
    }

    /// <summary>The comparison then decides before all others.</summary>
    public void AddFront(Comparison<T> comparison) => comparisonList.Insert(0, comparison);

    /// <summary>
    /// Sorts in place. Equal items keep their order, so that a list doesn't jump when it is sorted again.
    /// </summary>
    public void Sort(List<T> items)
    {
        T[] sorted = [.. items.Order(Comparer<T>.Create(Compare))];
        for (int i = 0; i < sorted.Length; i++)
            items[i] = sorted[i];
    }
}
