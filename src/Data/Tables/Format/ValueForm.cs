/*
 * Pairs, for each supported type, the delegates that move a value through a BufferStream with
 * those that turn it into cell text and back. Of takes a type known at run time and picks a shared
 * entry from a dictionary, or derives one from the int entry if the type is an enum. The entries
 * are built once, when the static fields are initialized, and hold no state of a table.
 */
using System.ComponentModel;
using System.Globalization;
using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>
/// A span can't be captured or kept, so readers that pass the text on to a type converter copy it
/// into a string first.
/// </summary>
delegate T CellReader<out T>(ReadOnlySpan<char> cell);

/// <summary>How a kind of value stands in both forms of a table.</summary>
sealed record ValueForm<T>(
    int MinSize,
    Func<BufferStream, T> Read,
    Action<BufferStream, T> Write,
    CellReader<T> Parse,
    Func<T, string> Text
);

static class ValueForm
{
    static readonly CultureInfo invariant = CultureInfo.InvariantCulture;

    /// <summary>
    /// An empty cell counts as 0, but a cell of spaces fails, as does 2147483648, which is one too
    /// large. This field has to stay above the dictionary, whose initializer copies the reference.
    /// </summary>
    static readonly ValueForm<int> wholeNumber = new(
        4,
        stream => stream.ReadS32(),
        (stream, value) => stream.WriteS32(value),
        cell =>
            cell.IsEmpty ? 0
            : int.TryParse(cell, NumberStyles.Integer, invariant, out int value) ? value
            : throw Wrong(cell, "number"),
        value => value.ToString(invariant)
    );

    /// <summary>
    /// Each value is boxed as object and must be a ValueForm of exactly its key's type, or the cast
    /// in Of fails.
    /// </summary>
    static readonly Dictionary<Type, object> forms = new()
    {
        [typeof(int)] = wholeNumber,
        [typeof(float)] = new ValueForm<float>(
            4,
            stream => stream.ReadF32(),
            (stream, value) => stream.WriteF32(value),
            cell =>
                float.TryParse(cell, NumberStyles.Float, invariant, out float value) && float.IsFinite(value)
                    ? value
                    : throw Wrong(cell, "number"),
            value => value.ToString(invariant)
        ),
        [typeof(bool)] = new ValueForm<bool>(
            1,
            stream => stream.ReadBool(),
            (stream, value) => stream.WriteBool(value),
            cell => bool.TryParse(cell, out bool value) ? value : throw Wrong(cell, "true or false"),
            value => value ? "true" : "false"
        ),
        [typeof(string)] = new ValueForm<string>(
            2,
            stream => stream.ReadStr(),
            (stream, value) => stream.WriteStr(value),
            cell => cell.ToString(),
            value => value
        ),
        [typeof(CustomBoolean)] = new ValueForm<CustomBoolean>(
            1,
            stream => stream.ReadCB(),
            (stream, value) => stream.WriteCB(value),
            Converted<CustomBoolean>(),
            value => value ? "1" : "0"
        ),
        [typeof(CustomDateTime)] = new ValueForm<CustomDateTime>(
            9,
            stream => stream.ReadCDT(),
            (stream, value) => stream.WriteCDT(value),
            Converted<CustomDateTime>(),
            value => value.UseDateTime ? value.DateTime.ToString("yyyyMMddHHmmss", invariant) : ""
        ),
        [typeof(CustomVector3)] = new ValueForm<CustomVector3>(
            12,
            stream => stream.ReadCV3(),
            (stream, value) => stream.WriteCV3(value),
            Converted<CustomVector3>(),
            value => string.Create(invariant, $"{value.x},{value.y},{value.z}")
        ),
    };

    /// <summary>Members of an enumeration are numbers that tables write as texts.</summary>
    public static ValueForm<T> Of<T>(Type type)
    {
        if (!type.IsEnum)
            return forms.TryGetValue(type, out var form)
                ? (ValueForm<T>)form
                : throw new InvalidCsvFormatException($"Tables hold no {type.Name}.");
        // The binary form keeps the four bytes of an int, and only the two text delegates are
        // replaced. The cast through object compiles for any T but succeeds only if T is int.
        var converter = TypeDescriptor.GetConverter(type);
        return (ValueForm<T>)
            (object)(
                wholeNumber with
                {
                    Parse = cell => Convert.ToInt32(converter.ConvertFromInvariantString(cell.ToString())),
                    Text = value => TableTexts.TextOf(type, value),
                }
            );
    }

    static CellReader<T> Converted<T>()
    {
        // Runs while the dictionary is being filled, so a type without a suitable converter fails
        // there and not at its first cell.
        var converter = (TypeConverterBase<T>)TypeDescriptor.GetConverter(typeof(T));
        return cell => converter.DoConvertFrom(cell.ToString());
    }

    static FormatException Wrong(ReadOnlySpan<char> cell, string what) => new($"'{cell}' is no {what}");
}
