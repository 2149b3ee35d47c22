namespace Velmora;

/// <summary>Fills records of tables by the names of their properties, also those that only a table may set.</summary>
public static class Mocker
{
    /// <summary>A name that the record doesn't have changes nothing.</summary>
    public static void MockField<T>(T record, string name, object? value)
        where T : class
    {
        if (typeof(T).GetProperty(name) is { CanWrite: true } property)
            property.SetValue(record, value);
    }
}
