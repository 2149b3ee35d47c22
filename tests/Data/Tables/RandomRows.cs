using System.Reflection;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Creates rows of any record type. Each column has a random value that its table can contain.</summary>
static class RandomRows
{
    static readonly string[] texts = ["", "plain", "a,b", "she said \"hi\"", "two\nlines", "\"", "한국어 中文", "-1"];

    /// <summary>All record types of tables.</summary>
    public static IEnumerable<Type> Records =>
        from type in typeof(RecordFormat<>).Assembly.GetTypes()
        where type is { IsClass: true, IsAbstract: false } && type.GetProperties().Any(IsColumn)
        orderby type.Name
        select type;

    public static List<T> Create<T>(int count)
        where T : new()
    {
        var random = new Random(count);
        return [.. Enumerable.Range(0, count).Select(_ => (T)CreateRecord(typeof(T), random))];
    }

    static bool IsColumn(PropertyInfo property) => property.IsDefined(typeof(CsvColumnAttribute));

    static object CreateRecord(Type type, Random random)
    {
        var record = Activator.CreateInstance(type)!;
        foreach (var property in type.GetProperties().Where(IsColumn))
            property.SetValue(record, CreateValue(property, random));
        return record;
    }

    static object CreateValue(PropertyInfo property, Random random)
    {
        int count = property.GetCustomAttribute<CsvColumnAttribute>() switch
        {
            CsvListAttribute list => list.ElementCount,
            CsvCompoundListAttribute list => list.ElementCount,
            _ => 0,
        };
        if (count == 0)
            return CreateValue(property.PropertyType, random);
        var items = Array.CreateInstance(property.PropertyType.GetElementType()!, count);
        for (int i = 0; i < count; i++)
            items.SetValue(CreateValue(property.PropertyType.GetElementType()!, random), i);
        return items;
    }

    static object CreateValue(Type type, Random random)
    {
        if (type == typeof(int))
            return random.Next(int.MinValue, int.MaxValue);
        if (type == typeof(float))
            return random.NextSingle() * 100;
        if (type == typeof(bool))
            return random.Next(2) == 1;
        if (type == typeof(string))
            return texts[random.Next(texts.Length)];
        if (type == typeof(CustomBoolean))
            return new CustomBoolean(random.Next(2) == 1);
        if (type == typeof(CustomDateTime))
            return random.Next(2) == 1
                ? new CustomDateTime(true, new(2026, 2, random.Next(1, 28), 23, 59, 58))
                : new CustomDateTime(false, default);
        if (type == typeof(CustomVector3))
            return new CustomVector3(random.Next(9), 0.5f, -random.Next(9));
        return type.IsEnum ? SelectMember(type, random) : CreateRecord(type, random);
    }

    /// <summary>Selects a random enum member. If any members have a text for tables, selects one of these.</summary>
    static object SelectMember(Type type, Random random)
    {
        var members = type.GetFields(BindingFlags.Public | BindingFlags.Static);
        var membersWithText = members.Where(member => member.IsDefined(typeof(TextAttribute))).ToArray();
        var candidates = membersWithText.Length == 0 ? members : membersWithText;
        return candidates[random.Next(candidates.Length)].GetValue(null)!;
    }
}
