namespace Velmora.Data;

/// <summary>Thrown if a table can't be loaded. Names the table and the reason.</summary>
public sealed class TableException(string table, string message, Exception? innerException = null)
    : Exception($"{table}, {message}", innerException)
{
    public string Table => table;
}
