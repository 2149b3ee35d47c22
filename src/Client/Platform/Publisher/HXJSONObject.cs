using System.Globalization;

namespace Velmora;

/// <summary>
/// A JSON object in the publisher's own dialect. Its values are strings and nested objects.
/// </summary>
public sealed class HXJSONObject
{
    readonly Dictionary<string, object?> values = [];

    public HXJSONObject() { }

    /// <summary>Parses an object. Stays empty if the text is invalid.</summary>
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

    /// <summary>Returns the JSON text with escaped quotation marks, for use inside another JSON string.</summary>
    public string ToInlineString() => Write("\\\"");

    // Characters in the values are not escaped, because the publisher doesn't unescape them.
    string Write(string quote)
    {
        var members = values.Select(member =>
        {
            string? value = Convert.ToString(member.Value, CultureInfo.InvariantCulture);
            return $"{quote}{member.Key}{quote}:{quote}{value}{quote}";
        });
        return $"{{{string.Join(',', members)}}}";
    }
}
