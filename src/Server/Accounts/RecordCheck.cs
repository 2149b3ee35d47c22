using System.Reflection;
using System.Text.Json;
using Orrik.Foundation;

namespace Velmora.Server;

/// <summary>
/// Checks whether the records of all accounts can be read. Damage that SQLite doesn't notice often makes a value
/// invalid.
/// </summary>
public static class RecordCheck
{
    /// <summary>All types of records, by their names in the database.</summary>
    public static readonly IReadOnlyDictionary<string, Type> Types = typeof(IAccountRecord)
        .Assembly.GetTypes()
        .Where(static type => type.IsClass && type.IsAssignableTo(typeof(IAccountRecord)))
        .ToDictionary(GetKind);

    /// <summary>Whether a record can be read. Former types of records only have to be valid JSON.</summary>
    public static bool IsReadable(string kind, string value)
    {
        try
        {
            return Json.Read(Types.GetValueOrDefault(kind, typeof(JsonElement)), value) != null;
        }
        catch (JsonException)
        {
            return false;
        }
    }

    static string GetKind(Type type) =>
        (string)
            typeof(IAccountRecord)
                .GetMethod(nameof(IAccountRecord.GetKind), BindingFlags.Static | BindingFlags.Public)!
                .MakeGenericMethod(type)
                .Invoke(null, null)!;
}
