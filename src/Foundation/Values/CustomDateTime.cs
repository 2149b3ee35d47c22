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

public sealed class CustomDateTimeConverter : TypeConverterBase<CustomDateTime>
{
    const int Digits = 14;

    public override CustomDateTime DoConvertFrom(string? text) =>
        text?.Length == Digits ? new(true, text.ParseDateTime()) : new(false, DateTime.MinValue);
}
