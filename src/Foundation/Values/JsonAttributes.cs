using System.Text.Json;
using System.Text.Json.Serialization;

namespace Orrik.Foundation;

/// <summary>
/// Members that this class declares stand in JSON under their names in small letters: ItemId is "item_id". A name of
/// their own goes before.
/// </summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class SnakeCaseAttribute : Attribute;

/// <summary>A flag that replies write as a word, such as "Y".</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class YesNoAttribute : JsonConverterAttribute
{
    public override JsonConverter CreateConverter(Type typeToConvert) => new Converter();

    sealed class Converter : JsonConverter<bool>
    {
        public override bool Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            JsonSerializer.Deserialize<CustomBoolean>(ref reader, options);

        public override void Write(Utf8JsonWriter writer, bool value, JsonSerializerOptions options) =>
            writer.WriteStringValue(value ? "Y" : "N");
    }
}

/// <summary>
/// A moment that replies write as 14 digits, in the server's local time. What is no such text counts as missing: the
/// earliest moment.
/// </summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class ServerDateAttribute : JsonConverterAttribute
{
    public override JsonConverter CreateConverter(Type typeToConvert) => new Converter();

    sealed class Converter : JsonConverter<DateTime>
    {
        public override DateTime Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            var text = reader.TokenType == JsonTokenType.String ? reader.GetString() : null;
            reader.Skip();
            return text.TryParseDateTime() ?? default;
        }

        public override void Write(Utf8JsonWriter writer, DateTime value, JsonSerializerOptions options) =>
            writer.WriteStringValue(value.FormatDateTime());
    }
}
