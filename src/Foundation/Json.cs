using System.Collections;
using System.ComponentModel;
using System.Reflection;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Orrik.Foundation;

/// <summary>
/// Reads and writes the JSON of replies and saved states. Only public members take part, under their own name or that
/// of a <see cref="JsonPropertyNameAttribute"/>, and only those with a public setter are read. Unknown members are
/// ignored. Missing members keep their value, as do numbers, flags, texts and lists that are null although their type
/// doesn't allow it. Invalid text causes a <see cref="JsonException"/>.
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

    /// <summary>Returns the members that take part in the JSON of a type.</summary>
    public static JsonTypeInfo GetTypeInfo(Type type) => options.GetTypeInfo(type);

    /// <summary>
    /// Applies <see cref="SnakeCaseAttribute"/>. Members that JSON ignores keep their name, because the new one might
    /// equal the name of another member.
    /// </summary>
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

    /// <summary>
    /// Lets numbers, flags, texts and lists be null in JSON, even if their type doesn't allow it. They then keep their
    /// current value.
    /// </summary>
    static void IgnoreNulls(JsonTypeInfo info)
    {
        if (info.CreateObject == null)
            return; // Instances are created from their values, so there are no current ones to keep.
        for (int i = 0; i < info.Properties.Count; i++)
        {
            var property = info.Properties[i];
            if (property.Set is not { } setValue)
                continue;
            if (property.PropertyType.IsPrimitive && property.CustomConverter == null)
                info.Properties[i] = property = CreateNullableProperty(property, info);
            else if (!IsTextOrList(property.PropertyType) || property.IsSetNullable)
                continue;
            property.Set = (owner, value) =>
            {
                if (value != null)
                    setValue(owner, value);
            };
        }
    }

    static JsonPropertyInfo CreateNullableProperty(JsonPropertyInfo property, JsonTypeInfo info)
    {
        var nullableProperty = info.CreateJsonPropertyInfo(
            typeof(Nullable<>).MakeGenericType(property.PropertyType),
            property.Name
        );
        nullableProperty.Get = property.Get;
        nullableProperty.ShouldSerialize = property.ShouldSerialize;
        nullableProperty.AttributeProvider = property.AttributeProvider;
        return nullableProperty;
    }

    static bool IsTextOrList(Type type) =>
        type == typeof(string) || type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>);

    /// <summary>
    /// Provides the converters for enumerations, types with a <see cref="TypeConverter"/>, and dictionaries.
    /// </summary>
    sealed class ConverterFactory : JsonConverterFactory
    {
        public override bool CanConvert(Type type) => FindConverterType(type) != null;

        public override JsonConverter CreateConverter(Type type, JsonSerializerOptions options) =>
            (JsonConverter)Activator.CreateInstance(FindConverterType(type)!.MakeGenericType(type))!;

        static Type? FindConverterType(Type type)
        {
            if (type.IsEnum || type.IsDefined(typeof(TypeConverterAttribute), true))
                return typeof(TextConverter<>);
            return type.IsAssignableTo(typeof(IUntypedMap)) ? typeof(MapConverter<>) : null;
        }
    }

    /// <summary>
    /// Converts strings with the type's <see cref="TypeConverter"/>. Enumerations are read by name or number.
    /// </summary>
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
                // Flags may also be numbers or true and false: pass their JSON text to the converter.
                var text =
                    reader.TokenType == JsonTokenType.String
                        ? reader.GetString()!
                        : Encoding.UTF8.GetString(reader.ValueSpan);
                // The converters of some enumerations only know the texts of the tables.
                if (type.IsEnum && Enum.IsDefined(type, text))
                    return (T)Enum.Parse(type, text);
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

    /// <summary>Converts dictionaries that implement <see cref="IUntypedMap"/>.</summary>
    sealed class MapConverter<T> : JsonConverter<T>
        where T : IUntypedMap, new()
    {
        public override T Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            var map = new T();
            var entries = JsonSerializer.Deserialize<OrderedDictionary<string, object?>>(ref reader, options)!;
            foreach (var (key, value) in entries)
                map.Set(key, value);
            return map;
        }

        public override void Write(Utf8JsonWriter writer, T map, JsonSerializerOptions options) =>
            JsonSerializer.Serialize(writer, map.Entries, options);
    }

    /// <summary>Reads values of type object: the JSON text determines the type of the value.</summary>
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

        /// <summary>Creates an array of the type that all items have in common, or else an array of objects.</summary>
        static Array CreateArray(List<object?> items)
        {
            var types = items.Select(item => item?.GetType()).Distinct().ToList();
            var array = Array.CreateInstance(types is [{ } type] ? type : typeof(object), items.Count);
            ((ICollection)items).CopyTo(array, 0);
            return array;
        }
    }
}
