using System.Text.Json;
using System.Text.Json.Serialization;
using Orrik.Host;

namespace Orrik.Foundation;

/// <summary>
/// Gives the members that this class declares JSON names in snake case: ItemId becomes "item_id". A
/// <see cref="JsonPropertyNameAttribute"/> on a member takes precedence.
/// </summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class SnakeCaseAttribute : Attribute;

/// <summary>Writes a flag as "Y" or "N" in JSON. All texts of a <see cref="CustomBoolean"/> are read.</summary>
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
/// Removes the markup from a text when it is read from JSON. Use it for names and messages of other players.
/// </summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class PlainTextAttribute : JsonConverterAttribute
{
    public override JsonConverter CreateConverter(Type typeToConvert) => new Converter();

    sealed class Converter : JsonConverter<string>
    {
        public override bool HandleNull => true;

        public override string Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            Markup.Strip(reader.GetString() ?? "");

        public override void Write(Utf8JsonWriter writer, string value, JsonSerializerOptions options) =>
            writer.WriteStringValue(value);
    }
}

/// <summary>
/// Reads and writes a date and time as 14 digits in JSON (yyyyMMddHHmmss), in the server's local time. Any other value
/// is read as <see cref="DateTime.MinValue"/>.
/// </summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class ServerDateAttribute : JsonConverterAttribute
{
    /// <summary>Whether <see cref="DateTime.MinValue"/> is written as an empty text.</summary>
    public bool IsOptional { get; init; }

    public override JsonConverter CreateConverter(Type typeToConvert) => new Converter(IsOptional);

    sealed class Converter(bool isOptional) : JsonConverter<DateTime>
    {
        public override DateTime Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            var text = reader.TokenType == JsonTokenType.String ? reader.GetString() : null;
            reader.Skip();
            return text.TryParseDateTime() ?? default;
        }

        public override void Write(Utf8JsonWriter writer, DateTime value, JsonSerializerOptions options) =>
            writer.WriteStringValue(isOptional && value == default ? "" : value.FormatDateTime());
    }
}
