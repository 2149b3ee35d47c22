using System.Reflection;
using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>
/// The text that stands for an enum value in tables. A value with several texts is written with the first one.
/// </summary>
[AttributeUsage(AttributeTargets.Field, AllowMultiple = true)]
public sealed class TextAttribute(string text) : Attribute
{
    public string Text => text;
}

/// <summary>The letter case to which a text is converted before it is looked up.</summary>
public enum LetterCase
{
    Exact,
    Upper,
    Lower,
}

/// <summary>
/// Defines how table texts are converted to an enum. Its values have a <see cref="TextAttribute"/> each.
/// </summary>
/// <param name="unknownValue">The value for an unknown text. It need not be a member of the enum.</param>
[AttributeUsage(AttributeTargets.Enum)]
public sealed class TableTextsAttribute(object unknownValue) : Attribute
{
    public object UnknownValue { get; } = unknownValue;

    /// <summary>The letter case to which a text is converted before it is looked up.</summary>
    public LetterCase Case { get; init; }

    /// <summary>The value for a null text. By default, that for an unknown text.</summary>
    public object NullValue { get; init; } = unknownValue;

    /// <summary>Whether the type converter only converts texts to values, and not back.</summary>
    public bool IsReadOnly { get; init; }
}

/// <summary>Converts between the values of an enum and their table texts.</summary>
public static class TableTexts<T>
    where T : struct, Enum
{
    static readonly TableTextsAttribute definition =
        typeof(T).GetCustomAttribute<TableTextsAttribute>()
        ?? throw new InvalidOperationException($"Tables have no texts for {typeof(T).Name}.");

    static readonly T unknownValue = ToEnum(definition.UnknownValue);
    static readonly T nullValue = ToEnum(definition.NullValue);
    static readonly Dictionary<string, T> values = new(StringComparer.Ordinal);
    static readonly Dictionary<T, string> texts = [];

    static TableTexts()
    {
        foreach (var member in typeof(T).GetFields(BindingFlags.Public | BindingFlags.Static))
        {
            var value = (T)member.GetValue(null)!;
            foreach (var attribute in member.GetCustomAttributes<TextAttribute>())
            {
                values.Add(attribute.Text, value);
                texts.TryAdd(value, attribute.Text);
            }
        }
    }

    public static bool CanWrite => !definition.IsReadOnly;

    public static bool IsDefined(string? text) => text != null && values.ContainsKey(ConvertCase(text));

    public static T Parse(string? text) =>
        text == null ? nullValue : values.GetValueOrDefault(ConvertCase(text), unknownValue);

    /// <summary>
    /// Returns the text of a value. If it has none, returns the text of <see cref="TableTextsAttribute.UnknownValue"/>.
    /// </summary>
    public static string Format(T value) => texts.GetValueOrDefault(value) ?? texts.GetValueOrDefault(unknownValue, "");

    static T ToEnum(object value) => (T)Enum.ToObject(typeof(T), value);

    static string ConvertCase(string text) =>
        definition.Case switch
        {
            LetterCase.Upper => text.ToUpperInvariant(),
            LetterCase.Lower => text.ToLowerInvariant(),
            _ => text,
        };
}

/// <summary>Converts enum values whose type is only known at run time.</summary>
static class TableTexts
{
    /// <summary>
    /// Returns the table text of an enum value whose type is only known at run time, or its name if the enum has no
    /// table texts.
    /// </summary>
    public static string Format(Type type, int value) =>
        type.IsDefined(typeof(TableTextsAttribute))
            ? typeof(TableTexts<>)
                .MakeGenericType(type)
                .GetMethod(nameof(TableTexts<>.Format))!
                .Invoke(null, [Enum.ToObject(type, value)])!
                .ToString()!
            : Enum.GetName(type, value) ?? "";
}

/// <summary>The type converter of an enum with table texts.</summary>
public abstract class TableTextConverter<T> : TypeConverterBase<T>
    where T : struct, Enum
{
    public override T DoConvertFrom(string? text) => TableTexts<T>.Parse(text);

    public override string DoConvertTo(T value) =>
        TableTexts<T>.CanWrite ? TableTexts<T>.Format(value) : base.DoConvertTo(value);
}
