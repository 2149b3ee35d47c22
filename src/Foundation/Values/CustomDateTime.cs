using System.ComponentModel;
using System.Globalization;

namespace Orrik.Foundation;

/// <summary>A date that may be missing.</summary>
[TypeConverter(typeof(CustomDateTimeConverter))]
public sealed class CustomDateTime(bool useDateTime, DateTime dateTime)
{
    public bool UseDateTime { get; set; } = useDateTime;
    public DateTime DateTime { get; set; } = dateTime;

    public override string ToString() => DateTime.ToString();
}

public sealed class CustomDateTimeConverter : TypeConverterBase<CustomDateTime>
{
    const string Pattern = "yyyyMMddHHmmss";

    public override CustomDateTime DoConvertFrom(string? text) =>
        text?.Length == Pattern.Length
            ? new(true, DateTime.ParseExact(text, Pattern, CultureInfo.InvariantCulture))
            : new(false, DateTime.MinValue);
}
