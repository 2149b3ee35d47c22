namespace Velmora.Data;

/// <summary>Thrown if the CSV form of a table is invalid, or if a property can't be stored in a table.</summary>
public sealed class InvalidCsvFormatException(string message, Exception? innerException = null)
    : Exception(message, innerException);
