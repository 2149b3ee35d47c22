/*
 * Defines how a value of each supported type is stored in binary and as CSV text. Get is the entry
 * point: it returns a shared format from a dictionary, or builds a new one for an enum by
 * combining the binary half of the int format with text conversion through the enum's type
 * converter. The custom types also parse through their converters, while the simple ones parse
 * directly and report bad cells with a FormatException.
 */
using System.ComponentModel;
using System.Globalization;
using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>Parses a cell of the CSV form.</summary>
delegate T CellParser<out T>(ReadOnlySpan<char> cell);

/// <summary>Reads and writes values of one type, both in the binary form and as cells of the CSV form.</summary>
sealed record ValueFormat<T>(
    int MinSize,
    Func<BufferStream, T> Read,
    Action<BufferStream, T> Write,
    CellParser<T> Parse,
    Func<T, string> Format
);

/// <summary>Provides the formats of all types that tables can contain.</summary>
static class ValueFormat
{
    /// <summary>
    /// Keeps the text independent of the machine's regional settings. With a decimal comma, 1.5
    /// would become "1,5", which couldn't be told from the commas between the parts of a vector.
    /// </summary>
    static readonly CultureInfo invariant = CultureInfo.InvariantCulture;

    /// <summary>
    /// Static fields are initialized from top to bottom, so this one must precede the dictionary
    /// that stores it. Otherwise the entry for int would be null.
    /// </summary>
    static readonly ValueFormat<int> intFormat = new(
        MinSize: 4,
        stream => stream.ReadS32(),
        (stream, value) => stream.WriteS32(value),
        ParseInt,
        value => value.ToString(invariant)
    );

    /// <summary>
    /// Floats must be finite: "NaN" parses but is rejected, and so is an empty cell, unlike for
    /// int. A date is written as 14 digits without separators, or as an empty cell if UseDateTime
    /// is false.
    /// </summary>
    static readonly Dictionary<Type, object> formats = new()
    {
        [typeof(int)] = intFormat,
        [typeof(float)] = new ValueFormat<float>(
            MinSize: 4,
            stream => stream.ReadF32(),
            (stream, value) => stream.WriteF32(value),
            cell =>
                float.TryParse(cell, NumberStyles.Float, invariant, out float value) && float.IsFinite(value)
                    ? value
                    : throw CreateError(cell, "number"),
            value => value.ToString(invariant)
        ),
        [typeof(bool)] = new ValueFormat<bool>(
            MinSize: 1,
            stream => stream.ReadBool(),
            (stream, value) => stream.WriteBool(value),
            cell => bool.TryParse(cell, out bool value) ? value : throw CreateError(cell, "boolean"),
            value => value ? "true" : "false"
        ),
        [typeof(string)] = new ValueFormat<string>(
            MinSize: 2,
            stream => stream.ReadStr(),
            (stream, value) => stream.WriteStr(value),
            cell => cell.ToString(),
            value => value
        ),
        [typeof(CustomBoolean)] = new ValueFormat<CustomBoolean>(
            MinSize: 1,
            stream => stream.ReadCB(),
            (stream, value) => stream.WriteCB(value),
            CreateParser<CustomBoolean>(),
            value => value ? "1" : "0"
        ),
        [typeof(CustomDateTime)] = new ValueFormat<CustomDateTime>(
            MinSize: 9,
            stream => stream.ReadCDT(),
            (stream, value) => stream.WriteCDT(value),
            CreateParser<CustomDateTime>(),
            value => value.UseDateTime ? value.DateTime.ToString("yyyyMMddHHmmss", invariant) : ""
        ),
        [typeof(CustomVector3)] = new ValueFormat<CustomVector3>(
            MinSize: 12,
            stream => stream.ReadCV3(),
            (stream, value) => stream.WriteCV3(value),
            CreateParser<CustomVector3>(),
            value => string.Create(invariant, $"{value.x},{value.y},{value.z}")
        ),
    };

    /// <summary>
    /// Returns the format of a type. For an enum, <typeparamref name="T"/> has to be int: the binary form stores its
    /// values as integers, and the CSV form as texts.
    /// </summary>
    public static ValueFormat<T> Get<T>(Type type)
    {
        if (type.IsEnum)
            return (ValueFormat<T>)(object)CreateEnumFormat(type);
        // The cast requires T to be the type itself, so asking for a float format with typeof(int)
        // throws an InvalidCastException.
        return formats.TryGetValue(type, out var format)
            ? (ValueFormat<T>)format
            : throw new InvalidCsvFormatException($"Values of the type {type.Name} can't be stored in tables.");
    }

    static ValueFormat<int> CreateEnumFormat(Type type)
    {
        // The converter is looked up once per format and captured by Parse. If it is a
        // TableTextConverter, an unknown text gives the enum's UnknownValue instead of an error.
        // ToInt32 unboxes the enum and throws if its value doesn't fit an int.
        var converter = TypeDescriptor.GetConverter(type);
        return intFormat with
        {
            Parse = cell => Convert.ToInt32(converter.ConvertFromInvariantString(cell.ToString())),
            Format = value => TableTexts.Format(type, value),
        };
    }

    /// <summary>An empty cell is 0.</summary>
    static int ParseInt(ReadOnlySpan<char> cell)
    {
        if (cell.IsEmpty)
            return 0;
        // Accepts a sign and surrounding spaces, so " -7 " gives -7, but no thousands separators
        // or decimals: "1,000" and "1.0" both fail.
        return int.TryParse(cell, NumberStyles.Integer, invariant, out int value)
            ? value
            : throw CreateError(cell, "number");
    }

    static CellParser<T> CreateParser<T>()
    {
        var converter = (TypeConverterBase<T>)TypeDescriptor.GetConverter(typeof(T));
        return cell => converter.DoConvertFrom(cell.ToString());
    }

    /// <summary>
    /// Returns the exception instead of throwing it, so that callers can use it in a throw
    /// expression within a conditional.
    /// </summary>
    static FormatException CreateError(ReadOnlySpan<char> cell, string expected) =>
        new($"'{cell}' is not a valid {expected}");
}
