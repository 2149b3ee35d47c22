namespace Orrik.Foundation;

/// <summary>Compares by the first of several comparisons that tells two items apart.</summary>
public sealed class ComparisonList<T>(List<Comparison<T>?> comparisonList)
{
    /// <summary>Fits <see cref="List{T}.Sort(Comparison{T})"/>.</summary>
    public int Compare(T lhs, T rhs)
    {
        foreach (var comparison in comparisonList)
            if (comparison?.Invoke(lhs, rhs) is { } result and not 0)
                return result;
        return 0;
    }

    /// <summary>The comparison then decides before all others.</summary>
    public void AddFront(Comparison<T> comparison) => comparisonList.Insert(0, comparison);
}
