namespace Orrik.Foundation;

/// <summary>Small additions to sequences.</summary>
public static class QueryExtension
{
    public static void ForEach<T>(this IEnumerable<T> collection, Action<T> action)
    {
        foreach (var item in collection)
            action(item);
    }

    /// <summary>Whether this very object is in it; an equal one doesn't count.</summary>
    public static bool Exists<T>(this IEnumerable<T> collection, T value)
        where T : class => collection.Any(item => ReferenceEquals(item, value));
}
