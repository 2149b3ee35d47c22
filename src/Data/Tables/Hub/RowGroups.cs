namespace Velmora.Data;

/// <summary>
/// Groups values by key. The values of a key are in the order of their table; a key without values has an empty list.
/// </summary>
sealed class RowGroups<TKey, TValue>(IEnumerable<(TKey Key, TValue Value)> items)
    where TKey : notnull
{
    readonly Dictionary<TKey, TValue[]> groups = items
        .GroupBy(static item => item.Key, static item => item.Value)
        .ToDictionary(static group => group.Key, static group => group.ToArray());

    public IReadOnlyList<TValue> this[TKey key] => groups.GetValueOrDefault(key) ?? [];
}
