using System.ComponentModel;
using System.Globalization;

namespace Orrik.Foundation;

/// <summary>
/// Base class of the converters from texts in tables and replies to values. Readers find the converter by the
/// <see cref="TypeConverterAttribute"/> on the type of the value.
/// </summary>
public abstract class TypeConverterBase<T> : TypeConverter
{
    public override bool CanConvertFrom(ITypeDescriptorContext? context, Type sourceType) =>
        sourceType == typeof(string) || base.CanConvertFrom(context, sourceType);

    public override object? ConvertFrom(ITypeDescriptorContext? context, CultureInfo? culture, object value) =>
        value is string text ? DoConvertFrom(text) : base.ConvertFrom(context, culture, value);

    public override object? ConvertTo(
        ITypeDescriptorContext? context,
        CultureInfo? culture,
        object? value,
        Type destinationType
    ) =>
        destinationType == typeof(string)
            ? DoConvertTo((T)value!)
            : base.ConvertTo(context, culture, value, destinationType);

    public virtual T DoConvertFrom(string? text) => throw new NotImplementedException();

    public virtual string DoConvertTo(T value) => throw new NotImplementedException();
}
