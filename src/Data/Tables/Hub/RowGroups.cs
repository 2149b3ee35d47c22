namespace Velmora.Data;

/// <summary>
/// What belongs together under one key, in the order of its table. A key that nothing has gives an empty list.
/// </summary>
sealed class RowGroups<TKey, TValue>(IEnumerable<(TKey Key, TValue Value)> items)
    where TKey : notnull
{
    readonly Dictionary<TKey, TValue[]> groups = items
        .GroupBy(static item => item.Key, static item => item.Value)
        .ToDictionary(static group => group.Key, static group => group.ToArray());

    public IReadOnlyList<TValue> this[TKey key] => groups.GetValueOrDefault(key) ?? [];
}
