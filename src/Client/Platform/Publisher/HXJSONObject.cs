using System.Globalization;

namespace Velmora;

/// <summary>
/// The publisher's own kind of JSON object: its values are quoted texts and further objects. What can't be read leaves
/// it empty.
/// </summary>
public sealed class HXJSONObject
{
    readonly Dictionary<string, object?> values = [];

    public HXJSONObject() { }

    public HXJSONObject(string json)
    {
        if (new HXJSONTokener(json).NextValue() is HXJSONObject parsed)
            values = parsed.values;
    }

    public object? Get(string name) => values.GetValueOrDefault(name);

    public HXJSONObject Put(string name, object? value)
    {
        values.Add(name, value);
        return this;
    }

    internal bool TryPut(string name, object? value) => values.TryAdd(name, value);

    public override string ToString() => Write("\"");

    /// <summary>The same with its quotes escaped, to stand inside another quoted text.</summary>
    public string ToInlineString() => Write("\\\"");

    // The publisher reads the values as they stand: nothing in them is escaped.
    string Write(string quote) =>
        $"{{{string.Join(',', values.Select(value => $"{quote}{value.Key}{quote}:{quote}{Convert.ToString(value.Value, CultureInfo.InvariantCulture)}{quote}"))}}}";
}
