using System.Globalization;

namespace Velmora;

/// <summary>The publisher's own kind of JSON object: its values are quoted texts and further objects. What can't be read leaves it empty.</summary>
public sealed class HXJSONObject
{
    readonly Dictionary<string, object?> values = [];

    public HXJSONObject() { }

    public HXJSONObject(string json)
    {
        if (new HXJSONTokener(json).NextValue() is HXJSONObject read) values = read.values;
    }

    public object? Get(string name) => values.GetValueOrDefault(name);

    public HXJSONObject Put(string name, object? value)
    {
        values.Add(name, value);
        return this;
    }

    internal bool TryPut(string name, object? value) => values.TryAdd(name, value);

    /// <summary>The publisher reads the values as they stand: nothing in them is escaped.</summary>
    public override string ToString() => $"{{{string.Join(',', values.Select(static value => $"\"{value.Key}\":\"{Convert.ToString(value.Value, CultureInfo.InvariantCulture)}\""))}}}";
}
