using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Orrik.Foundation;

/// <summary>A dictionary that <see cref="Json"/> writes as a JSON object and fills without knowing its types.</summary>
public interface IUntypedMap
{
    IReadOnlyDictionary<string, object?> Entries { get; }
    void Set(string key, object? value);
}

/// <summary>A typed dictionary for saved states. It stores its keys as strings, as in the saved JSON object.</summary>
public sealed class SerializableDictionary<TKey, TValue> : IReadOnlyCollection<KeyValuePair<TKey, TValue>>, IUntypedMap
    where TKey : notnull
{
    readonly OrderedDictionary<string, object?> entries = [];

    public int Count => entries.Count;
    public IReadOnlyCollection<TKey> Keys => [.. entries.Keys.Select(ToKey)];
    public IReadOnlyCollection<TValue> Values => [.. entries.Values.Select(ToValue)];

    IReadOnlyDictionary<string, object?> IUntypedMap.Entries => entries;

    public TValue this[TKey key]
    {
        get => ToValue(entries[ToText(key)]);
        set => entries[ToText(key)] = value;
    }

    public void Add(TKey key, TValue value) => entries.Add(ToText(key), value);

    public bool ContainsKey(TKey key) => entries.ContainsKey(ToText(key));

    public bool Remove(TKey key) => entries.Remove(ToText(key));

    public void Clear() => entries.Clear();

    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue value)
    {
        var found = entries.TryGetValue(ToText(key), out var stored);
        value = found ? ToValue(stored) : default;
        return found;
    }

    public void CopyFrom(IEnumerable<KeyValuePair<TKey, TValue>> source)
    {
        Clear();
        foreach (var (key, value) in source)
            Add(key, value);
    }

    public IEnumerator<KeyValuePair<TKey, TValue>> GetEnumerator() =>
        entries.Select(entry => KeyValuePair.Create(ToKey(entry.Key), ToValue(entry.Value))).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    void IUntypedMap.Set(string key, object? value) => entries[key] = value;

    static string ToText(TKey key) => Convert.ToString(key, CultureInfo.InvariantCulture)!;

    static TKey ToKey(string text) => (TKey)Convert.ChangeType(text, typeof(TKey), CultureInfo.InvariantCulture);

    // JSON doesn't distinguish a small 64-bit number from a 32-bit one, and an empty array has no element type.
    static TValue ToValue(object? stored) =>
        stored switch
        {
            TValue value => value,
            null when default(TValue) == null => default!,
            int number when typeof(TValue) == typeof(long) => (TValue)(object)(long)number,
            Array { Length: 0 } when typeof(TValue).IsArray => (TValue)
                (object)Array.CreateInstance(typeof(TValue).GetElementType()!, 0),
            _ => throw new InvalidCastException(
                $"The entry contains {stored?.GetType().Name ?? "null"} instead of {typeof(TValue).Name}."
            ),
        };
}
