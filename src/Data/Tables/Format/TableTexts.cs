using System.Reflection;
using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>How tables write a member of an enumeration.</summary>
[AttributeUsage(AttributeTargets.Field, AllowMultiple = true)]
public sealed class TextAttribute(string text) : Attribute
{
    public string Text => text;
}

public enum LetterCase
{
    Exact,
    Upper,
    Lower,
}

/// <summary>How the texts of an enumeration are read.</summary>
/// <param name="unknownValue">The answer to a text that no member has.</param>
[AttributeUsage(AttributeTargets.Enum)]
public sealed class TableTextsAttribute(object unknownValue) : Attribute
{
    public object UnknownValue { get; } = unknownValue;

    /// <summary>What a text is changed to before it is compared.</summary>
    public LetterCase Case { get; init; }

    /// <summary>The answer where there is no text at all, if it is another one.</summary>
    public object NullValue { get; init; } = unknownValue;

    /// <summary>Values are never written back.</summary>
    public bool IsReadOnly { get; init; }
}

/// <summary>The texts of one enumeration, as its members tell them.</summary>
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

    /// <summary>A value without a text is written like one that was not understood.</summary>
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

static class TableTexts
{
    /// <summary>
    /// The text of a value of which only the enumeration's type is known; for one without texts, its name.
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

/// <summary>Turns the texts of an enumeration into values and back.</summary>
public abstract class TableTextConverter<T> : TypeConverterBase<T>
    where T : struct, Enum
{
    public override T DoConvertFrom(string? text) => TableTexts<T>.Parse(text);

    public override string DoConvertTo(T value) =>
        TableTexts<T>.CanWrite ? TableTexts<T>.Format(value) : base.DoConvertTo(value);
}
