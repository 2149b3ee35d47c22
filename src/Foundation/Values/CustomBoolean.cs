using System.ComponentModel;

namespace Orrik.Foundation;

/// <summary>A flag that is written as a word in tables and replies, such as "Y" or "true".</summary>
[TypeConverter(typeof(CustomBooleanTypeConverter))]
public readonly struct CustomBoolean(bool value)
{
    public static readonly CustomBoolean False = new(false);
    public static readonly CustomBoolean True = new(true);

    readonly bool value = value;

    public static implicit operator CustomBoolean(bool value) => value ? True : False;

    public static implicit operator bool(CustomBoolean flag) => flag.value;

    public override string ToString() => value.ToString();
}

/// <summary>Reads a flag from a word. Unknown words are false.</summary>
public sealed class CustomBooleanTypeConverter : TypeConverterBase<CustomBoolean>
{
    public override CustomBoolean DoConvertFrom(string? text) =>
        text?.Trim().ToUpperInvariant() is "TRUE" or "YES" or "Y" or "1" or "-1";
}
