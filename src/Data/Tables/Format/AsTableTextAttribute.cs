using System.Text.Json;
using System.Text.Json.Serialization;

namespace Velmora.Data;

/// <summary>
/// Writes the value of an enumeration as its table text in JSON, and not as a number. Both are read.
/// </summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class AsTableTextAttribute : JsonConverterAttribute
{
    public override JsonConverter CreateConverter(Type typeToConvert) =>
        (JsonConverter)Activator.CreateInstance(typeof(Converter<>).MakeGenericType(typeToConvert))!;

    sealed class Converter<T> : JsonConverter<T>
        where T : struct, Enum
    {
        public override T Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            JsonSerializer.Deserialize<T>(ref reader, options);

        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) =>
            writer.WriteStringValue(TableTexts<T>.Format(value));
    }
}
