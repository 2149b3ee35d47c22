namespace Velmora;

/// <summary>Sets properties of table records by name, even if their setter isn't public.</summary>
public static class Mocker
{
    /// <summary>Sets a property. Does nothing if the record has no such property.</summary>
    public static void MockField<T>(T record, string name, object? value)
        where T : class
    {
        if (typeof(T).GetProperty(name) is { CanWrite: true } property)
            property.SetValue(record, value);
    }
}
