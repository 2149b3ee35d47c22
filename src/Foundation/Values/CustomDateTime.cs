using System.ComponentModel;

namespace Orrik.Foundation;

/// <summary>A date and time that may be missing.</summary>
[TypeConverter(typeof(CustomDateTimeConverter))]
public sealed class CustomDateTime(bool useDateTime, DateTime dateTime)
{
    /// <summary>Whether there is a date.</summary>
    public bool UseDateTime { get; set; } = useDateTime;
    public DateTime DateTime { get; set; } = dateTime;

    public override string ToString() => DateTime.ToString();
}

/// <summary>
/// Reads a date and time from 14 digits (yyyyMMddHHmmss). A text of any other length means that there is none.
/// </summary>
public sealed class CustomDateTimeConverter : TypeConverterBase<CustomDateTime>
{
    const int DigitCount = 14;

    public override CustomDateTime DoConvertFrom(string? text) =>
        text?.Length == DigitCount ? new(true, text.ParseDateTime()) : new(false, DateTime.MinValue);
}
