namespace Orrik.Foundation;

/// <summary>Extension methods for sequences.</summary>
public static class QueryExtension
{
    public static void ForEach<T>(this IEnumerable<T> collection, Action<T> action)
    {
        foreach (var item in collection)
            action(item);
    }

    /// <summary>Returns whether the sequence contains this very instance. Equal objects don't count.</summary>
    public static bool Exists<T>(this IEnumerable<T> collection, T value)
        where T : class => collection.Any(item => ReferenceEquals(item, value));
}
