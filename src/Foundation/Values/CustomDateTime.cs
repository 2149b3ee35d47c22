using System.ComponentModel;

namespace Orrik.Foundation;

/// <summary>A date that may be missing.</summary>
[TypeConverter(typeof(CustomDateTimeConverter))]
public sealed class CustomDateTime(bool useDateTime, DateTime dateTime)
{
    public bool UseDateTime { get; set; } = useDateTime;
    public DateTime DateTime { get; set; } = dateTime;

    public override string ToString() => DateTime.ToString();
}

/// <summary>Reads 14 digits as a date; any other length means that there is none.</summary>
public sealed class CustomDateTimeConverter : TypeConverterBase<CustomDateTime>
{
    const int DigitCount = 14;

    public override CustomDateTime DoConvertFrom(string? text) =>
        text?.Length == DigitCount ? new(true, text.ParseDateTime()) : new(false, DateTime.MinValue);
}
