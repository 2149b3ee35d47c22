namespace Velmora.Data;

/// <summary>Says which table can't be used, and why.</summary>
public sealed class TableException(string table, string message, Exception? innerException = null)
    : Exception($"{table}, {message}", innerException)
{
    public string Table => table;
}
