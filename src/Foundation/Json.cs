using System.Collections;
using System.ComponentModel;
using System.Reflection;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Orrik.Foundation;

/// <summary>
/// JSON as replies and saved states use it: public members under their own name or their
/// <see cref="JsonPropertyNameAttribute"/>. Only members with a public setter are read. Unknown ones are ignored,
/// missing ones and numbers that are null keep their value, and text that does not fit is a
/// <see cref="JsonException"/>.
/// </summary>
public static class Json
{
    static readonly JsonSerializerOptions options = new()
    {
        IncludeFields = true,
        Encoder = new AsciiJsonEncoder(),
        Converters = { new UntypedConverter(), new ConverterFactory() },
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { ApplySnakeCase, IgnoreNulls } },
    };

    public static T? Read<T>(string text) => JsonSerializer.Deserialize<T>(text, options);

    public static object? Read(Type type, string text) => JsonSerializer.Deserialize(text, type, options);

    public static T? Read<T>(JsonElement value) => value.Deserialize<T>(options);

    public static object? Read(Type type, JsonElement value) => value.Deserialize(type, options);

    public static string Write(object? value) => JsonSerializer.Serialize(value, options);

    /// <summary>A member that JSON ignores keeps its name, or it would stand in the way of another.</summary>
    static void ApplySnakeCase(JsonTypeInfo info)
    {
        foreach (var property in info.Properties)
            if (
                property.AttributeProvider is MemberInfo { DeclaringType: { } declaringType } member
                && declaringType.IsDefined(typeof(SnakeCaseAttribute), false)
                && !member.IsDefined(typeof(JsonPropertyNameAttribute))
                && member.GetCustomAttribute<JsonIgnoreAttribute>() is not { Condition: JsonIgnoreCondition.Always }
            )
                property.Name = JsonNamingPolicy.SnakeCaseLower.ConvertName(member.Name);
    }

    /// <summary>Reads plain values as if they could be null, and then leaves them as they are.</summary>
    static void IgnoreNulls(JsonTypeInfo info)
    {
        if (info.CreateObject == null)
            return; // made from its values, so none can be missing
        for (int i = 0; i < info.Properties.Count; i++)
        {
            var property = info.Properties[i];
            if (
                !property.PropertyType.IsPrimitive
                || property.CustomConverter != null
                || property.Set is not { } setValue
            )
                continue;
            var nullableProperty = info.CreateJsonPropertyInfo(
                typeof(Nullable<>).MakeGenericType(property.PropertyType),
                property.Name
            );
            (nullableProperty.Get, nullableProperty.ShouldSerialize, nullableProperty.AttributeProvider) = (
                property.Get,
                property.ShouldSerialize,
                property.AttributeProvider
            );
            nullableProperty.Set = (owner, value) =>
            {
                if (value != null)
                    setValue(owner, value);
            };
            info.Properties[i] = nullableProperty;
        }
    }

    /// <summary>Chooses how the types are read that JSON itself does not know.</summary>
    sealed class ConverterFactory : JsonConverterFactory
    {
        public override bool CanConvert(Type type) => FindConverterType(type) != null;

        public override JsonConverter CreateConverter(Type type, JsonSerializerOptions options) =>
            (JsonConverter)Activator.CreateInstance(FindConverterType(type)!.MakeGenericType(type))!;

        static Type? FindConverterType(Type type) =>
            type.IsEnum || type.IsDefined(typeof(TypeConverterAttribute), true) ? typeof(TextConverter<>)
            : type.IsAssignableTo(typeof(IUntypedMap)) ? typeof(MapConverter<>)
            : null;
    }

    /// <summary>Reads texts by the type's registered converter, and enumerations by name or number.</summary>
    sealed class TextConverter<T> : JsonConverter<T>
    {
        static readonly TypeConverter converter = TypeDescriptor.GetConverter(typeof(T));

        public override T? Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            if (reader.TokenType is JsonTokenType.StartObject or JsonTokenType.StartArray)
                throw new JsonException();
            if (reader.TokenType == JsonTokenType.Null)
                return default;
            try
            {
                if (type.IsEnum && reader.TokenType == JsonTokenType.Number)
                    return (T)Enum.ToObject(type, reader.GetInt64());
                // A flag may also come as 1 or true.
                var text =
                    reader.TokenType == JsonTokenType.String
                        ? reader.GetString()!
                        : Encoding.UTF8.GetString(reader.ValueSpan);
                return (T?)converter.ConvertFromInvariantString(text);
            }
            catch (FormatException error)
            {
                throw new JsonException(null, error);
            }
        }

        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options)
        {
            if (value is Enum)
                writer.WriteNumberValue(Convert.ToInt64(value));
            else
                writer.WriteStringValue(converter.ConvertToInvariantString(value));
        }
    }

    sealed class MapConverter<T> : JsonConverter<T>
        where T : IUntypedMap, new()
    {
        public override T Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            var map = new T();
            foreach (
                var (entries, value) in JsonSerializer.Deserialize<OrderedDictionary<string, object?>>(
                    ref reader,
                    options
                )!
            )
                map.Set(entries, value);
            return map;
        }

        public override void Write(Utf8JsonWriter writer, T map, JsonSerializerOptions options) =>
            JsonSerializer.Serialize(writer, map.Entries, options);
    }

    /// <summary>Reads values of which only the text tells the type.</summary>
    sealed class UntypedConverter : JsonConverter<object>
    {
        public override object? Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            // csharpier-ignore
            switch (reader.TokenType)
            {
                case JsonTokenType.True or JsonTokenType.False: return reader.GetBoolean();
                case JsonTokenType.String: return reader.GetString();
                case JsonTokenType.StartObject: return JsonSerializer.Deserialize<Dictionary<string, object?>>(ref reader, options);
                case JsonTokenType.StartArray: return CreateArray(JsonSerializer.Deserialize<List<object?>>(ref reader, options)!);
                case JsonTokenType.Number when reader.TryGetInt32(out var small): return small;
                case JsonTokenType.Number when reader.TryGetInt64(out var large): return large;
                default: return reader.GetDouble();
            }
        }

        public override void Write(Utf8JsonWriter writer, object value, JsonSerializerOptions options) =>
            JsonSerializer.Serialize(writer, value, value.GetType(), options);

        /// <summary>An array of the elements' own type, if all have the same.</summary>
        static Array CreateArray(List<object?> items)
        {
            var types = items.Select(item => item?.GetType()).Distinct().ToList();
            var array = Array.CreateInstance(types is [{ } type] ? type : typeof(object), items.Count);
            ((ICollection)items).CopyTo(array, 0);
            return array;
        }
    }
}
