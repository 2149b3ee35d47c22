using System.Text.Json.Serialization.Metadata;
using Orrik.Foundation;
using Velmora.Server;

namespace Velmora.Tests;

public sealed class SavedDataTests
{
    const string List = "tests/Client/saved-data.txt";

    readonly SortedDictionary<string, IEnumerable<string>> names = new(StringComparer.Ordinal);

    /// <summary>
    /// Accounts and the states on the device are saved with the names of members and the numbers of enumerations. If
    /// one of them changed, players would lose the saved values without a message. Therefore, a file lists them all.
    /// </summary>
    [Fact]
    public void Names_in_saved_data_never_change()
    {
        foreach (var (kind, type) in RecordCheck.Types)
            Add($"account/{kind}", type);
        foreach (var type in typeof(SceneVL2).Assembly.GetTypes())
            if (!type.IsAbstract && type.IsAssignableTo(typeof(PersistentState)))
                Add($"device/{type.Name}", type);

        string[] current = [.. names.Select(static entry => $"{entry.Key}: {string.Join(", ", entry.Value)}")];
        File.WriteAllLines(Repository.File("artifacts/saved-data.txt"), current);
        string[] listed = File.ReadAllLines(Repository.File(List));
        string[] missing = [.. Split(listed).Except(Split(current))];
        Assert.True(
            missing.Length == 0,
            $"Saved data contains these names. Restore them:\n{string.Join('\n', missing)}"
        );
        Assert.True(current.SequenceEqual(listed), $"New names are saved. Copy artifacts/saved-data.txt to {List}.");
    }

    /// <summary>Returns each name of the lines, together with the type that it belongs to.</summary>
    static IEnumerable<string> Split(string[] lines) =>
        from line in lines
        let parts = line.Split(": ")
        from name in parts[1].Split(", ")
        select $"{parts[0]}: {name}";

    /// <summary>Adds the names of a type and of all types inside.</summary>
    /// <param name="path">Where the saved data contains the type.</param>
    void Add(string path, Type type)
    {
        if (type.IsEnum)
        {
            names[type.Name] = Enum.GetNames(type).Select(name => $"{name} {Enum.Parse(type, name):D}");
            return;
        }
        foreach (var part in type.GetGenericArguments()) // Of lists, dictionaries and optional values.
            Add(path, part);
        var info = Json.GetTypeInfo(type);
        if (info.Kind != JsonTypeInfoKind.Object)
            return;
        var members = info.Properties.Where(static member => member is { Get: not null, Set: not null });
        names[path] = members.Select(static member => member.Name);
        foreach (var member in members)
            Add($"{path}/{member.Name}", member.PropertyType);
    }
}
